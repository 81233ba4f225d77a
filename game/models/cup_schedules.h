#pragma once
// When cups take place, and by which rules. There are three kinds: cups of some rounds, which lead from the country to the
// continent and the world; the beginners', every day; and challenges, which last for months. Guilds have their own:
// guild_cups.h. What a cup brings stands in cup_awards.h.
//
//   if (auto cup = CupScheduleDataManager::GetHeldPeriodData(club->division_id)) OfferEntry(cup->name);
#include "game/data/game_time.h"
#include "game/data/manager_base.h"

namespace game {

struct CupScheAward {
  int rank_group = 0, cup_award_group = 0;
  FIELDS(rank_group, cup_award_group)
};

struct CupPhaseData;

struct CupScheduleData : DataBasisRegionGroup {
  int id = 0, division_id = 0;         // 0: for every division
  int world_cup_group = 0;             // those that lead from one step to the next
  int cup_schedule_group = 0;
  std::string name, description;
  int world_cup_type = 0;              // the step: CUP_STEP
  int required_user_count = 0, regulation_id = 0;
  std::string cup_award_groups;        // CupScheAward, as JSON
  int cup_entry_campaign_award_group = 0, cup_games_campaign_award_group = 0, cup_wins_campaign_award_group = 0;
  std::string have_limit_footballer_ids;
  int have_limit_rarity_5 = 0, have_limit_rarity_6 = 0, have_limit_rarity_7 = 0;
  GameTime::TimeZoneType time_zone_type{};
  std::string entry_start_at, entry_end_at, middle_entry_start_at, middle_entry_end_at;
  FIELDS_AFTER(DataBasisRegionGroup, id, division_id, world_cup_group, cup_schedule_group, name, description,
               world_cup_type, required_user_count, regulation_id, cup_award_groups, cup_entry_campaign_award_group,
               cup_games_campaign_award_group, cup_wins_campaign_award_group, have_limit_footballer_ids,
               have_limit_rarity_5, have_limit_rarity_6, have_limit_rarity_7, time_zone_type, entry_start_at,
               entry_end_at, middle_entry_start_at, middle_entry_end_at)
  void AfterSetup();

  const std::string& GetCupName() const { return name; }
  bool IsInCountry() const { return world_cup_type == 1; }
  int GetPhaseMax() const { return IsInCountry() ? 4 : 2; }
  int GetAwardGroupId(int grade) const;   // -1: there are no prizes for it
  int GetMainAwardGroupId() const { return GetAwardGroupId(IsInCountry() ? 0 : 1); }
  int GetDispAwardGroupId(int grade, int phase_number) const;
  int LowestGrade() const;                // beyond the country
  int GradeAfter(const CupPhaseData& phase, int grade, int ranking) const;   // CUP_GRADE: the better ones come first
  bool IsMiddleEntry() const;             // it has begun, and takes clubs all the same
  bool IsEntry() const;                   // now, one way or the other
  // UTC. Without a row for its last phase, it is over when the entry ends.
  double EntryStartTime() const;
  double EntryEndTime() const;
  double EndTime() const;
};
class CupScheduleDataManager : public ManagerBase<CupScheduleDataManager, CupScheduleData> {
 public:
  using Row = MasterRow<CupScheduleData>;
  CupScheduleDataManager();

  static std::vector<Row> GetListBeforeCup(const CupScheduleData* current);   // the steps that led to it, the last first
  static Row GetNextCup(const CupScheduleData* current);                      // none: it is the last step

  // Of a club's division and region.
  static bool IsEntryCup(int division) { return GetHeldPeriodData(division) != nullptr; }
  static Row GetHeldPeriodData(int division);                                 // that can be entered now
  static std::vector<Row> GetNextCupEntryStartList(int division);             // whose entry opens next, within ten days
  static std::vector<Row> GetNextCupEntryEndBeforeList(int division, int minutes_before);
  static std::vector<Row> AllDataToArrayCheckRegion();
};

struct CupPhaseData : DataBasis {
  int id = 0, cup_schedule_id = 0, phase_number = 0;
  std::string name;
  int max_games = 0;
  std::string group_user_counts;       // JSON: how many clubs are in a group, by rank group
  int stadium_type = 0;
  int upper_user_count = 0, lower_user_count = 0;   // the last place that rises, and the first that falls
  std::string cup_phase_award_groups;  // JSON
  int cup_all_games_campaign_award_group = 0, match_point_cost = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS(id, cup_schedule_id, phase_number, name, max_games, group_user_counts, stadium_type, upper_user_count,
         lower_user_count, cup_phase_award_groups, cup_all_games_campaign_award_group, match_point_cost,
         award_win_footballer_exp, award_lose_footballer_exp, award_draw_footballer_exp, time_zone_type, start_at, end_at)
  std::string GetPhaseName() const;
};
class CupPhaseDataManager : public ManagerBase<CupPhaseDataManager, CupPhaseData> {
 public:
  CupPhaseDataManager();
  static MasterRow<CupPhaseData> GetData(int cup, int phase) {
    return First([=](auto& row) { return row.cup_schedule_id == cup && row.phase_number == phase; });
  }
  static int GetPhaseNumber(int id);   // 1 for one that the table lacks
};

// ---- beginners'

struct BeginnerCupScheduleData : DataBasisRegionGroup {
  int id = 0, division_id = 0;
  std::string name, description;
  int beginner_cup_award_group = 0;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS_AFTER(DataBasisRegionGroup, id, division_id, name, description, beginner_cup_award_group, time_zone_type,
               start_at, end_at)
  void AfterSetup();
  const std::string& GetCupName() const { return name; }
};
class BeginnerCupScheduleDataManager : public ManagerBase<BeginnerCupScheduleDataManager, BeginnerCupScheduleData> {
 public:
  BeginnerCupScheduleDataManager();
  static MasterRow<BeginnerCupScheduleData> GetHeldPeriodData(int division);
};

struct BeginnerCupPhaseData : DataBasis {
  int id = 0, beginner_cup_schedule_id = 0, phase_number = 0;
  std::string name;
  int max_games = 0, group_user_count = 0, stadium_type = 0, upper_user_count = 0, beginner_cup_phase_award_group = 0;
  int match_point_cost = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_time, end_time;    // of each day
  FIELDS(id, beginner_cup_schedule_id, phase_number, name, max_games, group_user_count, stadium_type, upper_user_count,
         beginner_cup_phase_award_group, match_point_cost, award_win_footballer_exp, award_lose_footballer_exp,
         award_draw_footballer_exp, time_zone_type, start_time, end_time)
  std::string GetPhaseName() const;

  // The window that is open, also when it began yesterday, or else today's. `now` and both texts are by the zone's clock.
  void GetBeginnerCupStartEndTime(int64_t now, std::string& start, std::string& end) const;
  void GetBeginnerCupStartEndTime(std::string& start, std::string& end) const;
};
class BeginnerCupPhaseDataManager : public ManagerBase<BeginnerCupPhaseDataManager, BeginnerCupPhaseData> {
 public:
  BeginnerCupPhaseDataManager();
  static MasterRow<BeginnerCupPhaseData> GetData(int cup, int phase) {
    return First([=](auto& row) { return row.beginner_cup_schedule_id == cup && row.phase_number == phase; });
  }
  static MasterRow<BeginnerCupPhaseData> GetDataFromPhaseNumber(int phase) {   // of any cup
    return First([=](auto& row) { return row.phase_number == phase; });
  }
  static int GetPhaseNumber(int id);
};

// ---- challenges

struct ChallengeCupScheduleData : DataBasisRegionGroup {
  int id = 0, division_id = 0, cup_schedule_group = 0;
  std::string name, description;
  int max_games = 0, group_user_count = 0, stadium_type = 0;
  int challenge_cup_award_group = 0, challenge_cup_base_award_group = 0;
  int cup_games_campaign_award_group = 0, cup_wins_campaign_award_group = 0, cup_all_games_campaign_award_group = 0;
  int match_point_cost = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS_AFTER(DataBasisRegionGroup, id, division_id, cup_schedule_group, name, description, max_games, group_user_count,
               stadium_type, challenge_cup_award_group, challenge_cup_base_award_group, cup_games_campaign_award_group,
               cup_wins_campaign_award_group, cup_all_games_campaign_award_group, match_point_cost,
               award_win_footballer_exp, award_lose_footballer_exp, award_draw_footballer_exp, time_zone_type, start_at,
               end_at)
  void AfterSetup();
  const std::string& GetCupName() const { return name; }
};
class ChallengeCupScheduleDataManager : public ManagerBase<ChallengeCupScheduleDataManager, ChallengeCupScheduleData> {
 public:
  ChallengeCupScheduleDataManager();
  static MasterRow<ChallengeCupScheduleData> GetHeldPeriodData(int division);
  static MasterRow<ChallengeCupScheduleData> GetNextOpeningData(double date, int division);   // within a year
};

// ---- a new club's first cup

struct TutorialCupOpponentData : DataBasis {
  int id = 0, phase_number = 0;
  std::string npc_club_ids;   // JSON
  int stadium_type = 0;
  FIELDS(id, phase_number, npc_club_ids, stadium_type)
  std::vector<int> GetListNpcClubId() const;
};
class TutorialCupOpponentDataManager : public ManagerBase<TutorialCupOpponentDataManager, TutorialCupOpponentData> {
 public:
  TutorialCupOpponentDataManager();
};

}  // namespace game

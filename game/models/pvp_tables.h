#pragma once
// Tournaments against other players' clubs: some days to enter, and then some to play.
//
//   for (auto& tournament : PvpScheduleDataManager::GetHeldPeriodDataList()) Offer(tournament->name);
#include <map>

#include "game/data/manager_base.h"

namespace game {

struct FieldEffectsData;
struct ItemData;

struct PvpScheduleData : DataBasis {
  int id = 0;
  std::string name, description;
  int badge_type = 0;
  int entry_token_cost = 0;
  std::string entry_start_at, entry_end_at, start_at, end_at;   // UTC: the days to enter, and those to play
  int required_user_count = 0, group_user_count = 0;
  int regulation_id = 0;         // 0: any deck may play
  int field_effect_group = 0;    // the schedule of field effects decides: see GetFieldEffectGroup
  int have_limit_rarity_5 = 0, have_limit_rarity_6 = 0, have_limit_rarity_7 = 0;
  int gm_token_rate = 0, pvp_award_pattern_id = 0;
  FIELDS(id, name, description, badge_type, entry_token_cost, entry_start_at, entry_end_at, start_at, end_at,
         required_user_count, group_user_count, regulation_id, field_effect_group, have_limit_rarity_5,
         have_limit_rarity_6, have_limit_rarity_7, gm_token_rate, pvp_award_pattern_id)

  const std::string& GetPvpTournamentName() const { return name; }
  int GetFieldEffectGroup() const;   // the one in force when entering begins; 0: none
  // Seconds since 1970; kNoDateTime for what is no time.
  int64_t EntryStartAt() const { return entry_start_; }
  int64_t EntryEndAt() const { return entry_end_; }
  void AfterSetup();

 private:
  int64_t entry_start_ = 0, entry_end_ = 0;
};

class PvpScheduleDataManager : public ManagerBase<PvpScheduleDataManager, PvpScheduleData> {
 public:
  using Row = MasterRow<PvpScheduleData>;
  PvpScheduleDataManager();

  // Whether one can enter or play now, and for how many seconds yet. Nobody can in a tournament that doesn't exist.
  static bool GetEntryLimitTime(double& remaining, int id);
  static bool GetPlayLimitTime(double& remaining, int id);

  static Row GetHeldPeriodData();                       // the first that one can enter now
  static std::vector<Row> GetHeldPeriodDataList();      // all of them
  static std::vector<Row> GetPvpScheduleDatas();        // those to be played within PVP_SCHEDULE_RANGE_HOURS
  static Row GetNextPvpTournamentEntryStartList();      // the next that one will be able to enter, within ten days
  // Those whose entry ends soonest, so many minutes ahead of that, within ten days.
  static std::vector<Row> GetNextCupEntryEndBeforeList(int minutes_before);
  static bool IsEntryPvpTournament();
};

struct PvpAwardsData : DataBasis {   // a prize of one place; most places have several
  int id = 0, pattern_id = 0, pvp_schedule_id = 0, rank = 0, token_rate = 0, item_id = 0, cnt = 0;
  FIELDS(id, pattern_id, pvp_schedule_id, rank, token_rate, item_id, cnt)
};
class PvpAwardsDataManager : public ManagerBase<PvpAwardsDataManager, PvpAwardsData> {
 public:
  using Rows = std::vector<MasterRow<PvpAwardsData>>;
  PvpAwardsDataManager();
  static Rows GetPvpAwardsDataByPatternId(int pattern_id, int rank);
  static Rows GetPvpAwardByPatternId(int pattern_id);   // of all places
};

// What a match brings to club and footballers. The constant PVP_EXP_TABLE_ID names the row that counts.
struct PvpExpData : DataBasis {
  int id = 0, award_win_club_exp = 0, award_lose_club_exp = 0, award_draw_club_exp = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  FIELDS(id, award_win_club_exp, award_lose_club_exp, award_draw_club_exp, award_win_footballer_exp,
         award_lose_footballer_exp, award_draw_footballer_exp)
};
class PvpExpDataManager : public ManagerBase<PvpExpDataManager, PvpExpData> {
 public:
  PvpExpDataManager();
};

// ---- tournaments of one day: so many matches for everybody, one after the other

enum class ETargetItemType { None, Footballer, Item, Goal = 6, PurchasedGachaTicket };

// What ranks from `upper_rank` down to `lower_rank` get.
struct BigPvpAwardData : DataBasis {
  int id = 0, pattern_id = 0, upper_rank = 0, lower_rank = 0, item_type = 0, item_id = 0, item_count = 0;
  FIELDS(id, pattern_id, upper_rank, lower_rank, item_type, item_id, item_count)
  ETargetItemType TargetItemType() const { return ETargetItemType(item_type); }
  MasterRow<ItemData> Item() const;
  std::string GroupKey() const { return std::to_string(upper_rank) + "-" + std::to_string(lower_rank); }
};
class BigPvpAwardDataManager : public ManagerBase<BigPvpAwardDataManager, BigPvpAwardData> {
 public:
  BigPvpAwardDataManager();
  static std::vector<MasterRow<BigPvpAwardData>> GetPattern(int pattern_id);
};

struct BigPvpEntryPresentData : DataBasis {   // for entering
  int id = 0, pattern_id = 0, item_type = 0, item_id = 0, item_count = 0;
  FIELDS(id, pattern_id, item_type, item_id, item_count)
  ETargetItemType ItemType() const { return ETargetItemType(item_type); }
  MasterRow<ItemData> GetItem() const;
};
class BigPvpEntryPresentDataManager : public ManagerBase<BigPvpEntryPresentDataManager, BigPvpEntryPresentData> {
 public:
  BigPvpEntryPresentDataManager();
  static std::vector<MasterRow<BigPvpEntryPresentData>> GetPattern(int pattern_id);
};

struct BigPvpScheduleData : DataBasis {
  enum class EStatus { None, InEntry, InProgress, Interval };
  using Bands = std::map<int, std::map<int, std::vector<MasterRow<BigPvpAwardData>>>>;   // by best and by worst rank

  int id = 0, big_pvp_award_pattern_id = 0, big_pvp_present_pattern_id = 0;
  std::string name, description;
  int badge_type = 0, entry_token_cost = 0;
  std::string entry_start_at, entry_end_at, start_at, end_at;   // UTC
  int required_user_count = 0;   // the matches of each player
  int regulation_id = 0, field_effect_group = 0;
  FIELDS(id, big_pvp_award_pattern_id, big_pvp_present_pattern_id, name, description, badge_type, entry_token_cost,
         entry_start_at, entry_end_at, start_at, end_at, required_user_count, regulation_id, field_effect_group)

  // Seconds since 1970; kNoDateTime for what is no time.
  int64_t EntryStartAt() const { return entry_start_; }
  int64_t EntryEndAt() const { return entry_end_; }
  int64_t PlayStartAt() const { return play_start_; }
  int64_t PlayEndAt() const { return play_end_; }
  bool InEntry(double time) const { return EntryStartAt() <= time && time <= EntryEndAt(); }
  bool InProgress(double time) const { return PlayStartAt() <= time && time <= PlayEndAt(); }
  EStatus GetStatus(double time) const;   // whoever can both enter and play is still entering
  std::vector<MasterRow<FieldEffectsData>> FieldEffects() const;
  Bands Awards() const;
  std::vector<MasterRow<BigPvpEntryPresentData>> GetEntryPresents() const;
  void AfterSetup();

 private:
  int64_t entry_start_ = 0, entry_end_ = 0, play_start_ = 0, play_end_ = 0;
};
class BigPvpScheduleDataManager : public ManagerBase<BigPvpScheduleDataManager, BigPvpScheduleData> {
 public:
  using Row = MasterRow<BigPvpScheduleData>;
  BigPvpScheduleDataManager();
  static Row GetCurrent();                    // the one to show now, or the last that is over; none before the first
  static Row GetPrevious(const Row& base);    // the last that began before it
  static Row GetNext();                       // whose entries open next, within ten days

 private:
  template <class F> static Row LastThat(F fits);
};

}  // namespace game

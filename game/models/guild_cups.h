#pragma once
// The guilds' cup: a week in which the members of a division's guilds play for points, day by day.
//
//   int day;
//   if (auto cup = GuildCupSchedulesDataManager::GetOpeningData(club->division_id, day)) ShowDay(day);
#include "game/data/game_time.h"
#include "game/data/manager_base.h"
#include "game/models/guild.h"

namespace game {

struct GuildDropMedalData {
  int cnt = 0, weight = 0;
  FIELDS(cnt, weight)
};

struct GuildCupSchedulesData : DataBasis {
  int id = 0, division_id = 0;   // of that division alone
  std::string name;
  int guild_cup_ranking_award_group = 0, guild_cup_individual_award_group = 0;   // of CupAwardDataManager
  int condition_join_award = 0;  // so many matches earn `join_awards`
  std::string join_awards;
  int stadium_type = 0;
  std::string drop_medal_list;
  int drop_medal_rate = 0;
  std::string drop_campaign_items;
  int drop_campaign_rate = 0;    // how many matches of a hundred bring one of them
  std::string week_total_point_award_items;
  int guild_point_cost = 0;      // of a match
  int award_win_club_exp = 0, award_lose_club_exp = 0, award_draw_club_exp = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  int award_win_club_money = 0, award_lose_club_money = 0, award_draw_club_money = 0;
  std::string ranking_corrections;
  GameTime::TimeZoneType time_zone_type{};
  std::string day_1_start_at, day_1_end_at, day_2_start_at, day_2_end_at, day_3_start_at, day_3_end_at, day_4_start_at;
  std::string day_4_end_at, day_5_start_at, day_5_end_at, day_6_start_at, day_6_end_at, day_7_start_at, day_7_end_at;
  FIELDS(id, division_id, name, guild_cup_ranking_award_group, guild_cup_individual_award_group, condition_join_award,
         join_awards, stadium_type, drop_medal_list, drop_medal_rate, drop_campaign_items, drop_campaign_rate,
         week_total_point_award_items, guild_point_cost, award_win_club_exp, award_lose_club_exp, award_draw_club_exp,
         award_win_footballer_exp, award_lose_footballer_exp, award_draw_footballer_exp, award_win_club_money,
         award_lose_club_money, award_draw_club_money, ranking_corrections, time_zone_type, day_1_start_at, day_1_end_at,
         day_2_start_at, day_2_end_at, day_3_start_at, day_3_end_at, day_4_start_at, day_4_end_at, day_5_start_at,
         day_5_end_at, day_6_start_at, day_6_end_at, day_7_start_at, day_7_end_at)
  void AfterSetup();

  // Those lists.
  std::vector<AwardItem> mJoinAwads, mDropCampaignItems;
  std::vector<GuildDropMedalData> mDropMedalList;
  std::vector<WeekTotalPointAward> mWeekTotalPointAwardItems;

  static constexpr int kDays = 7;
  std::pair<const std::string&, const std::string&> Window(int day) const;   // as written; the nearest of 1 to 7
  // When a day begins or ends: as written, or as this phone's clock shows it. Throws for what is no time.
  double GetDateTime(int day, bool is_start, bool is_local) const;
  int GetDay(int64_t date) const;         // on which day a time falls, as the table writes it; 0: on none
  int GetCorrection(int rank) const;      // what a place within the guild adds, in percent; 0: nothing
};

class GuildCupSchedulesDataManager : public ManagerBase<GuildCupSchedulesDataManager, GuildCupSchedulesData> {
 public:
  using Row = MasterRow<GuildCupSchedulesData>;
  GuildCupSchedulesDataManager();

  static std::vector<Row> MakeList() { return AllDataToArray(); }
  static Row GetOpeningData(int division, int& day);   // now; none, and 0: none is on
  static Row GetHeldPeriodData(int division);          // whose week is running, by day and night
  static Row GetBeforeScheduleData(int division, int days_from, int days_to);   // that begins in so many days
  static Row GetBefore_0_Data(int division, int days) { return GetBeforeScheduleData(division, days, 0); }
  static Row GetBefore_7_2_Data(int division) { return GetBeforeScheduleData(division, 7, 2); }
  static Row GetLastTimeData(int division);            // that ended last
  static Row GetBeforeLastData(int division);          // and the one before it
};

struct GuildCupPraiseTextsData : DataBasis {
  int id = 0;
  uint32_t rank_min = 0, rank_max = 0;
  std::string text_key;
  FIELDS(id, rank_min, rank_max, text_key)
};
class GuildCupPraiseTextsDataManager : public ManagerBase<GuildCupPraiseTextsDataManager, GuildCupPraiseTextsData> {
 public:
  GuildCupPraiseTextsDataManager();
  static MasterRow<GuildCupPraiseTextsData> GetRankData(int rank) {
    return First([=](auto& praise) { return int64_t(praise.rank_min) == rank; });
  }
};

// Orders for lists: below 0 when the first comes first. None comes last.
struct GuildCupMemberToSortAtInGuildRanking {
  static int Compare(const GuildCupMember* a, const GuildCupMember* b);   // who has no place yet follows those who do
};
struct GuildCupMemberToSortAtPlayed {
  static int Compare(const GuildCupMember* a, const GuildCupMember* b);   // who played last comes first
};

}  // namespace game

#pragma once
// Guilds, as the server tells of them: who leads and belongs to them, what they own, and how their cups went.
#include <optional>
#include <string>
#include <vector>

#include "game/data/award_item.h"
#include "game/models/guild_uniform.h"
#include "game/models/other_user.h"

namespace game {

// ---- a guild and its people

struct Guild {
  int guild_id = 0, master_user_id = 0;
  std::string master_club_name, master_short_club_name;
  int sub_master1_user_id = 0;
  std::string sub_master1_club_name, sub_master1_short_club_name;
  int sub_master2_user_id = 0;
  std::string sub_master2_club_name, sub_master2_short_club_name;
  int nationality_id = 0, language_id = 0, division_id = 0;
  std::optional<FieldGuildUniformItems> field_guild_uniform_items;
  std::optional<KeeperGuildUniformItems> keeper_guild_uniform_items;
  int guild_member_count = 0, guild_emblem_guild_item_id = 0;
  std::string guild_name;
  int guild_stance_id = 0;
  std::string guild_comment;
  int64_t guild_search_no = 0;
  FIELDS(guild_id, master_user_id, master_club_name, master_short_club_name, sub_master1_user_id, sub_master1_club_name,
         sub_master1_short_club_name, sub_master2_user_id, sub_master2_club_name, sub_master2_short_club_name,
         nationality_id, language_id, division_id, field_guild_uniform_items, keeper_guild_uniform_items,
         guild_member_count, guild_emblem_guild_item_id, guild_name, guild_stance_id, guild_comment, guild_search_no)
};
struct GuildStatus {   // a guild that a club has asked, or that has asked it
  std::optional<Guild> guild;
  std::string comment, propose_time;
  FIELDS(guild, comment, propose_time)
};
struct GuildMember {   // a member, or a club that may become one
  std::optional<OtherUser> other_user;
  std::string comment, propose_time;
  FIELDS(other_user, comment, propose_time)
};
struct GuildScoutUser {   // a club that looks for a guild
  std::optional<OtherUser> other_user;
  int hope_stance = 0, hope_nationality_id = 0, hope_language_id = 0;
  std::string message, set_time;
  FIELDS(other_user, hope_stance, hope_nationality_id, hope_language_id, message, set_time)
};
// ---- what it owns and has done

struct GuildItemStack {
  int guild_item_id = 0, category = 0, cnt = 0;
  FIELDS(guild_item_id, category, cnt)
};
struct GuildBox {   // something that waits in the guild's box
  int id = 0, present_reason_id = 0, send_user_id = 0;
  std::string send_club_name;
  int target_type = 0, target_value = 0, cnt = 0;   // as AwardItem
  std::string stored_at, name;
  FIELDS(id, present_reason_id, send_user_id, send_club_name, target_type, target_value, cnt, stored_at, name)
};
struct GuildBoxSendHistory {
  int present_reason_id = 0, send_user_id = 0;
  std::string club_name;
  int target_type = 0, target_value = 0, cnt = 0;
  FIELDS(present_reason_id, send_user_id, club_name, target_type, target_value, cnt)
};
struct GuildBoxReceiveHistory {
  int present_reason_id = 0, receive_user_id = 0;
  std::string club_name;
  int target_type = 0, target_value = 0, cnt = 0;
  FIELDS(present_reason_id, receive_user_id, club_name, target_type, target_value, cnt)
};
enum class GuildAchievementType {
  MENBER_NUMBER = 1, ELAPSED_DAYS, EVENT_ENTRY_COUNT, GET_EMBLEM_COUNT, GET_UNIFORM_COUNT
};
struct GuildAchievementStatus {
  int guild_achievement_type = 0, value = 0;
  FIELDS(guild_achievement_type, value)
};
struct GuildGetAchievement {
  int guild_achievement_id = 0;
  std::string achievement_at;
  FIELDS(guild_achievement_id, achievement_at)
};
enum class GuildNoticeType {
  ADMISSION = 1, LEAVE, MASTER_APPOINTED, SUB_MASTER_APPOINTED, MASTER_DISMISSAL, SUB_MASTER_DISMISSAL, GUILD_CUP_RESULT,
  ACHIEVEMENT, MESSAGE_CHANGE, STANCE_CHANGE, UNIFORM_CHANGE, EMBLEM_CHANGE
};
struct GuildNotice {   // a line of its diary
  int guild_notice_type = 0, target_user_id = 0;
  std::string target_club_name;
  int guild_id = 0;
  std::string guild_name;
  std::optional<int> guild_target_value1, guild_target_value2, guild_target_value3;
  std::string display_date;
  FIELDS(guild_notice_type, target_user_id, target_club_name, guild_id, guild_name, guild_target_value1,
         guild_target_value2, guild_target_value3, display_date)
};

// ---- its cups

struct AwardGuildItem {
  int guild_item_id = 0, cnt = 0;
  FIELDS(guild_item_id, cnt)
};
struct DailyGetPoint {   // of each match of a day
  std::optional<int> get_point_1st, get_point_2nd, get_point_3rd, get_point_4th, get_point_5th;
  std::optional<int> get_point_6th, get_point_7th, get_point_8th, get_point_9th, get_point_10th;
  FIELDS(get_point_1st, get_point_2nd, get_point_3rd, get_point_4th, get_point_5th, get_point_6th, get_point_7th,
         get_point_8th, get_point_9th, get_point_10th)
};
struct UserGuildCupResult {
  std::optional<DailyGetPoint> day_1_get_points, day_2_get_points, day_3_get_points, day_4_get_points;
  std::optional<DailyGetPoint> day_5_get_points, day_6_get_points, day_7_get_points;
  std::optional<int> day_1_max_point, day_2_max_point, day_3_max_point, day_4_max_point, day_5_max_point;
  std::optional<int> day_6_max_point, day_7_max_point;
  std::optional<int> week_max_point, week_max_get_day, week_total_point, in_guild_ranking;
  FIELDS(day_1_get_points, day_1_max_point, day_2_get_points, day_2_max_point, day_3_get_points, day_3_max_point,
         day_4_get_points, day_4_max_point, day_5_get_points, day_5_max_point, day_6_get_points, day_6_max_point,
         day_7_get_points, day_7_max_point, week_max_point, week_max_get_day, week_total_point, in_guild_ranking)
};
inline constexpr std::optional<DailyGetPoint> UserGuildCupResult::*kGuildCupDays[] = {
    &UserGuildCupResult::day_1_get_points, &UserGuildCupResult::day_2_get_points, &UserGuildCupResult::day_3_get_points,
    &UserGuildCupResult::day_4_get_points, &UserGuildCupResult::day_5_get_points, &UserGuildCupResult::day_6_get_points,
    &UserGuildCupResult::day_7_get_points};
inline constexpr std::optional<int> DailyGetPoint::*kGuildCupMatches[] = {   // so many a day
    &DailyGetPoint::get_point_1st, &DailyGetPoint::get_point_2nd, &DailyGetPoint::get_point_3rd,
    &DailyGetPoint::get_point_4th, &DailyGetPoint::get_point_5th, &DailyGetPoint::get_point_6th,
    &DailyGetPoint::get_point_7th, &DailyGetPoint::get_point_8th, &DailyGetPoint::get_point_9th,
    &DailyGetPoint::get_point_10th};
std::vector<int> PointsOfDay(const UserGuildCupResult& result, int day);   // 1 to 7; of each match so far

struct GuildCupMember {
  std::optional<OtherUser> user;
  std::optional<int> week_max_point, week_max_get_day, total_max_get_point, in_guild_ranking;
  FIELDS(user, week_max_point, week_max_get_day, total_max_get_point, in_guild_ranking)
};
struct GuildCupResult {
  int master_user_id = 0;
  std::string master_club_name, master_short_club_name;
  int master_nationality_id = 0;
  std::optional<int> participants, guild_ranking, total_guild_get_point;
  std::vector<GuildCupMember> guild_cup_members;
  FIELDS(master_user_id, master_club_name, master_short_club_name, master_nationality_id, participants, guild_ranking,
         total_guild_get_point, guild_cup_members)
};
struct GuildRanking {
  std::optional<Guild> guild;
  int total_guild_get_point = 0, ranking = 0;
  FIELDS(guild, total_guild_get_point, ranking)
};
struct FinishedGuildCupResult {
  int guild_cup_schedule_id = 0, ranking_guild_id = 0, guild_ranking = 0, in_guild_ranking = 0;
  std::vector<AwardGuildItem> guild_award_items;
  std::vector<AwardItem> individual_award_items, join_award_items;
  FIELDS(guild_cup_schedule_id, ranking_guild_id, guild_ranking, in_guild_ranking, guild_award_items,
         individual_award_items, join_award_items)
};
struct ResultGetPoint {   // what a match earned, step by step
  int match_join = 0, match_result = 0, match_score = 0, match_goal_diff = 0, match_possession = 0;
  int match_consecutive_victory = 0, match_consecutive_defeats = 0, match_consecutive_score = 0;
  int match_consecutive_scoreless = 0, match_level_diff = 0;
  FIELDS(match_join, match_result, match_score, match_goal_diff, match_possession, match_consecutive_victory,
         match_consecutive_defeats, match_consecutive_score, match_consecutive_scoreless, match_level_diff)
};
struct WeekTotalPointAward : AwardItem {
  int week_total_point = 0;
  int number = 0;   // by which the server knows it until the player has heard of it
  FIELDS_AFTER(AwardItem, week_total_point, engine::MayLack(number))
};

}  // namespace game

// The guilds' cup, in the older way: a week in which each member plays for points, up to ten matches a day.
#include "game/net/legacy/requests/user_records.h"
#include "server/command.h"
#include "server/guilds.h"
#include "server/json_records.h"
#include "server/matches.h"
#include "server/opponents.h"
#include "server/progress.h"
#include "server/rewards.h"

namespace game::server {
namespace {

struct Week {
  int id = 0, award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  std::string day_1_start_at, day_1_end_at, day_2_start_at, day_2_end_at, day_3_start_at, day_3_end_at, day_4_start_at;
  std::string day_4_end_at, day_5_start_at, day_5_end_at, day_6_start_at, day_6_end_at, day_7_start_at, day_7_end_at;
  std::string week_total_point_award_items;
  FIELDS(id, week_total_point_award_items, award_win_footballer_exp, award_lose_footballer_exp,
         award_draw_footballer_exp, day_1_start_at, day_1_end_at, day_2_start_at, day_2_end_at, day_3_start_at, day_3_end_at, day_4_start_at, day_4_end_at,
         day_5_start_at, day_5_end_at, day_6_start_at, day_6_end_at, day_7_start_at, day_7_end_at)

  int DayAt(const std::string& now) const {   // 0: none
    const std::pair<const std::string&, const std::string&> days[] = {
        {day_1_start_at, day_1_end_at}, {day_2_start_at, day_2_end_at}, {day_3_start_at, day_3_end_at},
        {day_4_start_at, day_4_end_at}, {day_5_start_at, day_5_end_at}, {day_6_start_at, day_6_end_at},
        {day_7_start_at, day_7_end_at}};
    for (int day = 0; day < 7; ++day) if (days[day].first <= now && now <= days[day].second) return day + 1;
    return 0;
  }
};

struct Record {   // of one club in one week
  UserGuildCupResult result;
  int victories = 0, defeats = 0, with_goals = 0, clean = 0;   // in a row
  FIELDS(result, victories, defeats, with_goals, clean)
};
using Result = UserGuildCupResult;
constexpr std::optional<DailyGetPoint> Result::*kDays[] = {
    &Result::day_1_get_points, &Result::day_2_get_points, &Result::day_3_get_points, &Result::day_4_get_points,
    &Result::day_5_get_points, &Result::day_6_get_points, &Result::day_7_get_points};
constexpr std::optional<int> Result::*kBest[] = {
    &Result::day_1_max_point, &Result::day_2_max_point, &Result::day_3_max_point, &Result::day_4_max_point,
    &Result::day_5_max_point, &Result::day_6_max_point, &Result::day_7_max_point};
constexpr std::optional<int> DailyGetPoint::*kMatches[] = {
    &DailyGetPoint::get_point_1st, &DailyGetPoint::get_point_2nd, &DailyGetPoint::get_point_3rd,
    &DailyGetPoint::get_point_4th, &DailyGetPoint::get_point_5th, &DailyGetPoint::get_point_6th,
    &DailyGetPoint::get_point_7th, &DailyGetPoint::get_point_8th, &DailyGetPoint::get_point_9th,
    &DailyGetPoint::get_point_10th};

std::optional<Week> WeekNow(const Call& call) {
  const std::string now = TimeText(call.now);
  for (const Week& week : call.tables.All<Week>("guild_cup_schedules")) if (week.DayAt(now)) return week;
  return {};
}
Week ThisWeek(const Call& call) {
  OwnGuild(call);
  auto week = WeekNow(call);
  Require(week.has_value(), StatusCode::GUILD_CUP_NOT_OPEN, "no cup is played");
  return *week;
}

// The guild's standing is what its members have earned together.
GuildCupResult GuildResult(const Call& call, int guild, int week) {
  const Guild record = ReadGuild(call, guild);
  GuildCupResult result{record.master_user_id, record.master_club_name, record.master_short_club_name};
  result.participants = 0, result.total_guild_get_point = 0;
  for (int member : MembersOf(call, guild)) {
    Call club{call.state};
    club.user = member;
    const Result own = Load<Record>(club, Progress::GuildCup, week).result;
    if (!own.week_total_point) continue;
    ++*result.participants;
    *result.total_guild_get_point += *own.week_total_point;
    result.guild_cup_members.push_back({ReadOtherUser(call, member), own.week_max_point, own.week_max_get_day,
                                        own.week_total_point});
  }
  std::ranges::stable_sort(result.guild_cup_members, std::greater(), &GuildCupMember::total_max_get_point);
  for (size_t i = 0; i < result.guild_cup_members.size(); ++i)
    result.guild_cup_members[i].in_guild_ranking = static_cast<int>(i) + 1;
  return result;
}

struct Info {
  std::optional<Guild> guild;
  std::optional<UserGuildCupResult> current_user_guild_cup_result;
  std::optional<GuildCupResult> current_guild_cup_result;
  std::optional<FinishedGuildCupResult> finished_guild_cup_result;
  std::optional<int> current_guild_cup_schedule_id;
  FIELDS(guild, current_user_guild_cup_result, current_guild_cup_result, finished_guild_cup_result,
         current_guild_cup_schedule_id)
};
void GetGuildCupInfo(Call& call, const Nothing&, Info& reply) {
  const int guild = MembershipOf(call, call.user).guild;
  if (!guild) return Refuse(call, StatusCode::GUILD_NOT_BELONG);
  reply.guild = ReadGuild(call, guild);
  const auto week = WeekNow(call);
  if (!week) return;
  reply.current_guild_cup_schedule_id = week->id;
  reply.current_user_guild_cup_result = Load<Record>(call, Progress::GuildCup, week->id).result;
  reply.current_guild_cup_result = GuildResult(call, guild, week->id);
}

// ---- matches

struct Today {
  int now_play_day = 0;
  FIELDS(now_play_day)
};
struct Draw {
  std::optional<Opponent> opponent;
  std::optional<int> opponent_guild_ranking, opponent_week_max_point;
  std::string transaction_key;
  FIELDS(opponent, opponent_guild_ranking, opponent_week_max_point, transaction_key)
};
void CheckDay(const Call& call, const Week& week, int day) {
  Require(week.DayAt(TimeText(call.now)) == day, StatusCode::GUILD_CUP_DAY_NOT_MATCH, "another day");
  const auto& played = Load<Record>(call, Progress::GuildCup, week.id).result.*kDays[day - 1];
  Require(!played || !played->get_point_10th, StatusCode::GUILD_CUP_UPPER_LIMIT_TODAY_MATCH, "enough for today");
}
void GetOpponent(Call& call, const Today& ask, Draw& reply) {
  const Week week = ThisWeek(call);
  CheckDay(call, week, ask.now_play_day);
  const int64_t rival = call.db.Number("SELECT user_id FROM guild_members WHERE guild_id != ? ORDER BY random() LIMIT 1",
                                       OwnGuild(call));
  const std::optional<int> player = rival ? std::optional(static_cast<int>(rival)) : DrawPlayer(call);
  const int other = player ? *player : 1 + week.id % 50;
  reply.opponent = player ? OpponentOfPlayer(call, other) : OpponentOfTables(call, other);
  if (player) {
    Call club{call.state};
    club.user = other;
    reply.opponent_week_max_point = Load<Record>(club, Progress::GuildCup, week.id).result.week_max_point;
  }
  reply.transaction_key = Arrange(call, {Contest::GuildCup, week.id, player ? ClubOfPlayer : ClubOfTables, other});
}
void StartMatch(Call& call, const Told& told, Nothing&) { TellFirstHalf(call, Contest::GuildCup, told); }

// Each step of a match is worth what the tables say.
int PointsOf(const Call& call, const ResultGetPoint& steps) {
  constexpr const char* kResults[] = {"LOSE", "DRAW", "WIN"};
  auto worth = [&](const std::string& name, int step) {
    return call.tables.Constant("GUILD_CUP_MATCH_" + name + "_" + std::to_string(step));
  };
  const std::string result = kResults[steps.match_result];
  return worth("JOIN", 1) + call.tables.Constant("GUILD_CUP_MATCH_RESULT_" + result) + worth("SCORE", steps.match_score) +
         worth("GOAL_DIFF", steps.match_goal_diff) + worth("POSSESSION", steps.match_possession) +
         worth("CONSECUTIVE_VICTORY", steps.match_consecutive_victory) +
         worth("CONSECUTIVE_DEFEATS", steps.match_consecutive_defeats) +
         worth("CONSECUTIVE_SCORE", steps.match_consecutive_score) +
         worth("CONSECUTIVE_SCORELESS", steps.match_consecutive_scoreless) +
         worth("LEVEL_DIFF_" + result, steps.match_level_diff);
}
int LevelSteps(const Call& call, const Fixture& match) {
  if (match.opponent_type != ClubOfPlayer) return 0;
  const int64_t difference = call.db.Number("SELECT o.level - me.level FROM users o, users me WHERE o.id = ? AND me.id = ?",
                                            match.opponent_id, call.user);
  const int unit = call.tables.Constant("GUILD_CUP_MATCH_LEVEL_DIFF_UNIT");
  const int most = call.tables.Constant("GUILD_CUP_MATCH_LEVEL_DIFF_MAX");
  return static_cast<int>((std::clamp<int64_t>(difference, 0, most) + unit - 1) / unit);
}
ResultGetPoint StepsOf(const Call& call, const Told& told, const FinalScore& score, Record& record) {
  const int sign = score.Sign(), chances = std::max(1, told.user_possession + told.opponent_possession);
  const int ended = sign < 0 ? 0 : std::min(record.defeats, 9);
  record.victories = sign > 0 ? record.victories + 1 : 0;
  record.defeats = sign < 0 ? record.defeats + 1 : 0;
  record.with_goals = score.user_score ? record.with_goals + 1 : 0;
  record.clean = score.opponent_score ? 0 : record.clean + 1;
  auto step = [](int value) { return std::clamp(value, 0, 10); };
  return {.match_join = 1, .match_result = 1 + sign, .match_score = step(score.user_score),
          .match_goal_diff = step(score.user_score - score.opponent_score),
          .match_possession = step(10 * told.user_possession / chances),
          .match_consecutive_victory = step(record.victories), .match_consecutive_defeats = ended,
          .match_consecutive_score = step(record.with_goals), .match_consecutive_scoreless = step(record.clean),
          .match_level_diff = LevelSteps(call, score.fixture)};
}
void CountPoints(Result& result, int day, int points) {
  auto& today = result.*kDays[day - 1];
  if (!today) today.emplace();
  auto free = std::ranges::find_if(kMatches, [&](auto match) { return !((*today).*match); });
  Require(free != std::end(kMatches), StatusCode::GUILD_CUP_UPPER_LIMIT_TODAY_MATCH, "enough for today");
  (*today).*(*free) = points;
  auto& best = result.*kBest[day - 1];
  best = std::max(best.value_or(0), points);
  if (points > result.week_max_point.value_or(-1)) result.week_max_point = points, result.week_max_get_day = day;
  result.week_total_point = result.week_total_point.value_or(0) + points;
}

std::vector<WeekTotalPointAward> AwardsBetween(const Week& week, int before, int after) {
  auto awards = ReadList<WeekTotalPointAward>(week.week_total_point_award_items);
  std::erase_if(awards, [&](auto& award) { return award.week_total_point <= before || award.week_total_point > after; });
  return awards;
}

struct Saved {
  std::vector<OwnedFootballerData> user_footballers;
  std::vector<GetItem> get_items;
  std::vector<WeekTotalPointAward> week_total_point_awards;
  std::optional<ResultGetPoint> result_get_point;
  std::optional<UserGuildCupResult> current_user_guild_cup_result;
  std::optional<GuildCupResult> current_guild_cup_result;
  FIELDS(user_footballers, get_items, week_total_point_awards, result_get_point, current_user_guild_cup_result,
         current_guild_cup_result)
};
void SaveMatch(Call& call, const Told& told, Saved& reply) {
  const Week week = ThisWeek(call);
  TellWholeMatch(call, Contest::GuildCup, told, [&](const Fixture&) -> Lesson {
    return {week.award_win_footballer_exp, week.award_lose_footballer_exp, week.award_draw_footballer_exp};
  });
  const FinalScore score = Ready(call, Contest::GuildCup, told.transaction_key, {});
  Require(score.fixture.contest_id == week.id, StatusCode::GUILD_CUP_DAY_NOT_MATCH, "a match of another week");
  Settle(call, told.transaction_key, score);
  Record record = Load<Record>(call, Progress::GuildCup, week.id);
  reply.result_get_point = StepsOf(call, told, score, record);
  const int before = record.result.week_total_point.value_or(0);
  CountPoints(record.result, week.DayAt(TimeText(call.now)), PointsOf(call, *reply.result_get_point));
  Store(call, Progress::GuildCup, week.id, record);
  reply.week_total_point_awards = AwardsBetween(week, before, *record.result.week_total_point);
  for (auto& award : reply.week_total_point_awards) Give(call, award);
  reply.current_user_guild_cup_result = record.result;
  reply.current_guild_cup_result = GuildResult(call, OwnGuild(call), week.id);
  reply.user_footballers = SquadRecords(call);
}

const Commands commands{
    {Command::GetGuildCupInfo, GetGuildCupInfo},
    {Command::GetGuildCupMatchOpponent, GetOpponent},
    {Command::StartGuildCupMatch, StartMatch},
    {Command::SaveGuildCupMatch, SaveMatch},
};

}  // namespace
}  // namespace game::server

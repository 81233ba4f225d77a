// The guilds' cup, in the older way: a week in which each member plays for points, up to ten matches a day.
#include "game/models/cup_awards.h"
#include "game/models/guild_cups.h"
#include "game/models/lent_footballer.h"
#include "game/net/legacy/requests/user_records.h"
#include "proto/team.pb.h"
#include "server/clocks.h"
#include "server/command.h"
#include "server/cup_prizes.h"
#include "server/decks.h"
#include "server/draw.h"
#include "server/finds.h"
#include "server/guilds.h"
#include "server/json_records.h"
#include "server/opponents.h"
#include "server/played_halves.h"
#include "server/progress.h"
#include "server/rewards.h"
#include "server/road_records.h"
#include "server/rules.h"
#include "server/sides.h"
#include "server/untold.h"

namespace game::server {
namespace {

using Week = GuildCupSchedulesData;
int DayAt(const Call& call, const Week& week, int64_t time) { return week.GetDay(TimeIn(call, week.time_zone_type, time)); }
int DayNow(const Call& call, const Week& week) { return DayAt(call, week, call.now); }

struct Record {   // of one club in one week
  UserGuildCupResult result;
  int victories = 0, defeats = 0, with_goals = 0, clean = 0;   // in a row
  int is_rewarded = 0;   // has its prizes of the week
  std::optional<int> guild;   // for which it has played, once the week is over. 0: it had left
  FIELDS(result, victories, defeats, with_goals, clean, is_rewarded, engine::MayLack(guild))
};
using Result = UserGuildCupResult;
constexpr std::optional<int> Result::*kBest[] = {
    &Result::day_1_max_point, &Result::day_2_max_point, &Result::day_3_max_point, &Result::day_4_max_point,
    &Result::day_5_max_point, &Result::day_6_max_point, &Result::day_7_max_point};

// Also at night, between two days.
MasterRow<Week> WeekNow(const Call& call) {
  const int64_t division = call.db.Number("SELECT division_id FROM users WHERE id = ?", call.user);
  const auto weeks = call.tables.All<Week>("guild_cup_schedules");
  for (const Week& week : weeks)
    if (week.division_id == division && Holds(call, week.time_zone_type, week.day_1_start_at, week.day_7_end_at)) return weeks.Share(week);
  return nullptr;
}
MasterRow<Week> ThisWeek(const Call& call) {
  OwnGuild(call);
  auto week = WeekNow(call);
  Require(week && DayNow(call, *week), StatusCode::GUILD_CUP_NOT_OPEN, "no cup is played");
  return week;
}

// ---- standings

struct Team {
  int guild = 0, points = 0;
  std::vector<std::pair<int, Result>> members;   // the best first
};
// What its members have earned, the most from those who are its best.
int PointsOf(const Week& week, const Team& team) {
  int64_t points = 0;
  for (size_t i = 0; i < team.members.size(); ++i)
    points += int64_t(*team.members[i].second.week_total_point) * week.GetCorrection(int(i) + 1) / 100;
  return static_cast<int>(points);
}
std::vector<Team> Standings(const Call& call, const Week& week) {   // the best guild first
  std::map<int, Team> teams;
  Rows entries = call.db.Ask("SELECT coalesce(json_extract(record, '$.guild'), guild_id, 0) AS played_for, user_id, record FROM progress "
                             "LEFT JOIN guild_members USING(user_id) WHERE kind = ? AND id = ? AND played_for", int(Progress::GuildCup), week.id);
  while (entries.Next()) {
    const auto guild = static_cast<int>(entries.Int()), user = static_cast<int>(entries.Int(1));
    Record record;
    engine::FromJson(entries.Text(2), record);
    Team& team = teams[guild];
    team.guild = guild;
    if (record.result.week_total_point) team.members.push_back({user, record.result});
  }
  std::vector<Team> ranked;
  for (auto& [guild, team] : teams) {
    std::ranges::stable_sort(team.members, std::greater(), [](auto& member) { return *member.second.week_total_point; });
    team.points = PointsOf(week, team);
    if (!team.members.empty()) ranked.push_back(std::move(team));
  }
  std::ranges::stable_sort(ranked, std::greater(), &Team::points);
  return ranked;
}
struct Place {   // 0: none
  int guild = 0, in_guild = 0;
};
Place PlaceOf(const std::vector<Team>& ranked, int guild, int user) {
  const auto team = std::ranges::find(ranked, guild, &Team::guild);
  if (team == ranked.end()) return {};
  const auto member = std::ranges::find(team->members, user, [](auto& each) { return each.first; });
  return {int(team - ranked.begin()) + 1, member == team->members.end() ? 0 : int(member - team->members.begin()) + 1};
}

GuildCupResult GuildResult(const Call& call, int guild, const Week& week) {
  const Guild record = ReadGuild(call, guild);
  GuildCupResult result{record.master_user_id, record.master_club_name, record.master_short_club_name};
  result.participants = 0, result.total_guild_get_point = 0;
  const auto ranked = Standings(call, week);
  const int place = PlaceOf(ranked, guild, call.user).guild;
  if (!place) return result;
  const Team& team = ranked[place - 1];
  result.participants = int(team.members.size()), result.guild_ranking = place, result.total_guild_get_point = team.points;
  for (auto& [user, own] : team.members)
    result.guild_cup_members.push_back({ReadOtherUser(call, user), own.week_max_point, own.week_max_get_day, own.week_total_point,
                                        int(result.guild_cup_members.size()) + 1});
  return result;
}
UserGuildCupResult OwnResult(const Call& call, const Week& week) {
  UserGuildCupResult result = Load<Record>(call, Progress::GuildCup, week.id).result;
  if (int place = PlaceOf(Standings(call, week), OwnGuild(call), call.user).in_guild) result.in_guild_ranking = place;
  return result;
}

// ---- the end of a week

int MatchesOf(const Result& result) {
  int matches = 0;
  for (int day = 1; day <= Week::kDays; ++day) matches += int(PointsOfDay(result, day).size());
  return matches;
}
std::vector<AwardItem> PrizesFor(const Call& call, int group, int place) {
  return place ? AwardsFor(call, "cup_awards", group, place) : std::vector<AwardItem>();
}
// Whoever moves to another guild after the week changes no places in it.
void KeepGuilds(Call& call, const Week& week) {
  call.db.Run("UPDATE progress SET record = json_set(record, '$.guild', coalesce((SELECT guild_id FROM guild_members "
              "WHERE user_id = progress.user_id), 0)) WHERE kind = ? AND id = ? AND json_extract(record, '$.guild') IS NULL",
              int(Progress::GuildCup), week.id);
}
bool IsOver(const Call& call, const Week& week) { return TimeText(TimeIn(call, week.time_zone_type)) > week.day_7_end_at; }
void TellOfResults(const Call& call, int user, const Week& week) {   // once
  constexpr std::string_view kResults = "NOTICE_TYPE_GUILD_CUP_RESULT";
  const bool is_told = call.db.Number("SELECT count(*) FROM notices WHERE user_id = ? AND notice_type = ? AND notice_value1 = ?", user,
                                      call.tables.Constant(kResults), week.id);
  if (!is_told) Notify(call, user, {.type = kResults, .value = week.id});
}
// Whoever asks first after a week gets his prizes. To whoever leaves without having asked they come by post.
void FinishWeek(Call& call, int present_guild, const Week& week, bool is_leaving) {
  if (const auto record = Load<Record>(call, Progress::GuildCup, week.id); !record.result.week_total_point || record.is_rewarded) return;
  KeepGuilds(call, week);
  Record record = Load<Record>(call, Progress::GuildCup, week.id);
  const int guild = *record.guild;
  const Place place = PlaceOf(Standings(call, week), guild, call.user);
  if (guild && guild == present_guild && LogOnce(call, guild, GuildNoticeType::GUILD_CUP_RESULT, week.id, place.guild))
    for (int member : MembersOf(call, guild)) if (member != call.user) TellOfResults(call, member, week);   // he sees it now
  FinishedGuildCupResult finished{week.id, guild, place.guild, place.in_guild};
  finished.individual_award_items = PrizesFor(call, week.guild_cup_individual_award_group, place.in_guild);
  for (auto& item : PrizesFor(call, week.guild_cup_ranking_award_group, place.guild)) finished.individual_award_items.push_back(item);
  if (MatchesOf(record.result) >= week.condition_join_award) finished.join_award_items = week.mJoinAwads;
  for (auto* items : {&finished.individual_award_items, &finished.join_award_items})
    for (auto& item : *items) is_leaving ? SendCupPrize(call, item) : void(Give(call, item));
  record.is_rewarded = 1;
  Store(call, Progress::GuildCup, week.id, record);
  if (!is_leaving) KeepUntold(call, finished);
}
void FinishWeeks(Call& call, int guild, bool is_leaving = false) {
  const auto weeks = call.tables.All<Week>("guild_cup_schedules");
  for (auto& [id, record] : LoadAll<Record>(call, Progress::GuildCup))
    for (const Week& week : weeks)
      if (week.id == id && IsOver(call, week)) FinishWeek(call, guild, week, is_leaving);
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
void EndLeftMatch(Call& call);
void GetGuildCupInfo(Call& call, const Nothing&, Info& reply) {
  const int guild = MembershipOf(call, call.user).guild;
  if (!guild) return Refuse(call, StatusCode::GUILD_NOT_BELONG);
  EndLeftMatch(call);
  reply.guild = ReadGuild(call, guild);
  FinishWeeks(call, guild);
  reply.finished_guild_cup_result = UntoldWeek(call);
  const auto week = WeekNow(call);
  if (!week) return;
  reply.current_guild_cup_schedule_id = week->id;
  reply.current_user_guild_cup_result = OwnResult(call, *week);
  reply.current_guild_cup_result = GuildResult(call, guild, *week);
}

struct WhichWeek {
  std::optional<int> guild_id;
  int guild_cup_schedule_id = 0;
  FIELDS(engine::MayLack(guild_id), guild_cup_schedule_id)
};
MasterRow<Week> Find(const Call& call, const WhichWeek& ask) {
  auto week = call.tables.Get<Week>("guild_cup_schedules", ask.guild_cup_schedule_id);
  Require(week != nullptr, StatusCode::GUILD_CUP_SCHEDULE_NOT_FOUND, "no such week");
  return week;
}
bool HasMembers(const Call& call, int guild) { return !MembersOf(call, guild).empty(); }   // else it is gone
struct Ranks {
  std::vector<GuildRanking> guild_rankings;
  FIELDS(guild_rankings)
};
void GetGuildCupRanks(Call& call, const WhichWeek& ask, Ranks& reply) {
  int place = 0;
  for (const Team& team : Standings(call, *Find(call, ask))) {
    ++place;
    if (HasMembers(call, team.guild)) reply.guild_rankings.push_back({ReadGuild(call, team.guild), team.points, place});
  }
}
struct OfGuild {
  std::optional<GuildCupResult> guild_cup_result;
  FIELDS(guild_cup_result)
};
void GetGuildCupResults(Call& call, const WhichWeek& ask, OfGuild& reply) {
  const auto week = Find(call, ask);
  reply.guild_cup_result = GuildResult(call, ask.guild_id ? *ask.guild_id : OwnGuild(call), *week);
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
  int club_power = 0;   // how strong a club of the tables is to be
  FIELDS(opponent, opponent_guild_ranking, opponent_week_max_point, transaction_key, club_power)
};
struct WhoHelps {
  std::optional<int> limit;
  std::optional<std::string> transaction_key;
  FIELDS(limit, transaction_key)
};
void CheckDay(const Call& call, const Week& week, int day) {
  Require(DayNow(call, week) == day, StatusCode::GUILD_CUP_DAY_NOT_MATCH, "another day");
  const auto& played = Load<Record>(call, Progress::GuildCup, week.id).result.*kGuildCupDays[day - 1];
  Require(!played || !played->get_point_10th, StatusCode::GUILD_CUP_UPPER_LIMIT_TODAY_MATCH, "enough for today");
}
// With what the player is shown of them: so they play, whatever becomes of either club until kick-off.
Fixture MeetPlayer(const Call& call, const Week& week, int player, Draw& reply) {
  Call club{call.state};
  club.user = player;
  reply.opponent = OpponentOfPlayer(call, player);
  reply.opponent_week_max_point = Load<Record>(club, Progress::GuildCup, week.id).result.week_max_point;
  if (const int place = PlaceOf(Standings(call, week), MembershipOf(call, player).guild, player).guild) reply.opponent_guild_ranking = place;
  return {Contest::GuildCup, week.id, ClubOfPlayer, player, ReadMainSide(club).SerializeAsString()};
}
Fixture MeetRival(const Call& call, const Week& week, Draw& reply) {
  const int rival = DrawRivals(call, false, 1).front();
  reply.opponent = OpponentOfTables(call, rival);
  reply.club_power = PowerOf(call) * GameRandom().RandomInt(88, 106) / 100;
  team::UserTeamDummy shown;
  shown.set_team_strength(reply.club_power);
  return {Contest::GuildCup, week.id, ClubOfTables, rival, shown.SerializeAsString()};
}
// The first from some number on, or from the beginning; 0: there is nobody.
int DrawPlayer(const Call& call, int division) {
  const auto first_from = [&](int64_t number) {
    return static_cast<int>(call.db.Number("SELECT user_id FROM guild_members JOIN users ON users.id = user_id "
                                           "WHERE user_id >= ? AND guild_id != ? AND division_id = ? ORDER BY user_id LIMIT 1",
                                           number, OwnGuild(call), division));
  };
  const auto first = static_cast<int>(call.db.Number("SELECT min(user_id) FROM guild_members"));
  const auto last = static_cast<int>(call.db.Number("SELECT max(user_id) FROM guild_members"));
  const int drawn = first_from(GameRandom().RandomInt(first, last + 1));
  return drawn ? drawn : first_from(0);
}
// Somebody of another guild when there is one, or a club of the tables.
Fixture MeetSomebody(const Call& call, const Week& week, Draw& reply) {
  const int player = DrawPlayer(call, week.division_id);
  try {
    if (player) return MeetPlayer(call, week, player, reply);
  } catch (const Refusal&) {   // the tables no longer have somebody of his eleven
    reply = {};
  }
  return MeetRival(call, week, reply);
}
void GetOpponent(Call& call, const Today& ask, Draw& reply) {
  EndLeftMatch(call);
  const auto week = ThisWeek(call);
  CheckDay(call, *week, ask.now_play_day);
  Require(CountOf(call, call.tables.Constant("GUILD_POINT_ITEM_ID")) >= week->guild_point_cost, StatusCode::NOT_ENOUGH_GUILD_POINT,
          "too few guild points");
  reply.transaction_key = Arrange(call, MeetSomebody(call, *week, reply));
}

struct Helping {
  std::vector<LentFootballer> helpers;
  std::optional<FieldGuildUniformItems> opponent_field_guild_uniform_items, field_guild_uniform_items;
  std::optional<KeeperGuildUniformItems> opponent_keeper_guild_uniform_items, keeper_guild_uniform_items;
  FIELDS(helpers, opponent_field_guild_uniform_items, opponent_keeper_guild_uniform_items, field_guild_uniform_items,
         keeper_guild_uniform_items)
};
// The others of the guild help, in its colours.
void GetHelpers(Call& call, const WhoHelps& ask, Helping& reply) {
  const int own = OwnGuild(call);
  for (int member : MembersOf(call, own)) {
    if (member == call.user || int(reply.helpers.size()) >= ask.limit.value_or(20)) continue;
    if (auto lent = LentBy(call, member)) reply.helpers.push_back(std::move(*lent));
  }
  const Guild guild = ReadGuild(call, own);
  reply.field_guild_uniform_items = guild.field_guild_uniform_items, reply.keeper_guild_uniform_items = guild.keeper_guild_uniform_items;
  if (!ask.transaction_key) return;
  const Fixture match = FixtureOf(call, Contest::GuildCup, *ask.transaction_key);
  const int theirs = match.opponent_type == ClubOfPlayer ? MembershipOf(call, match.opponent_id).guild : 0;
  if (!theirs) return;
  const Guild opponents = ReadGuild(call, theirs);
  reply.opponent_field_guild_uniform_items = opponents.field_guild_uniform_items;
  reply.opponent_keeper_guild_uniform_items = opponents.keeper_guild_uniform_items;
}

// A match is paid with its first half, once.
void StartMatch(Call& call, const Told& told, Nothing&) {
  const bool is_paid = HasFirstHalf(call, Contest::GuildCup, told.transaction_key);
  TellFirstHalf(call, Contest::GuildCup, told);
  Require(is_paid || Pay(call, call.tables.Constant("GUILD_POINT_ITEM_ID"), ThisWeek(call)->guild_point_cost),
          StatusCode::NOT_ENOUGH_GUILD_POINT, "too few guild points");
}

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
  auto& today = result.*kGuildCupDays[day - 1];
  if (!today) today.emplace();
  auto free = std::ranges::find_if(kGuildCupMatches, [&](auto match) { return !((*today).*match); });
  Require(free != std::end(kGuildCupMatches), StatusCode::GUILD_CUP_UPPER_LIMIT_TODAY_MATCH, "enough for today");
  (*today).*(*free) = points;
  auto& best = result.*kBest[day - 1];
  best = std::max(best.value_or(0), points);
  if (points > result.week_max_point.value_or(-1)) result.week_max_point = points, result.week_max_get_day = day;
  result.week_total_point = result.week_total_point.value_or(0) + points;
}

std::vector<WeekTotalPointAward> AwardsBetween(const Week& week, int before, int after) {
  auto awards = week.mWeekTotalPointAwardItems;
  std::erase_if(awards, [&](auto& award) { return award.week_total_point <= before || award.week_total_point > after; });
  return awards;
}
int DrawMedals(const Week& week) {
  const auto* drop = GameRandom().RandomInt(0, 100) < week.drop_medal_rate ? DrawByWeight(week.mDropMedalList) : nullptr;
  return drop ? drop->cnt : 0;
}
std::optional<AwardItem> DrawCampaignItem(const Week& week) {
  const auto& items = week.mDropCampaignItems;
  if (items.empty() || GameRandom().RandomInt(0, 100) >= week.drop_campaign_rate) return {};
  return items[GameRandom().RandomInt(0, static_cast<int>(items.size()))];
}
// Money for the result, and sometimes medals, or a thing that only this week has.
std::vector<GetItem> Earn(Call& call, const Week& week, int sign) {
  const int money = sign > 0 ? week.award_win_club_money : sign < 0 ? week.award_lose_club_money : week.award_draw_club_money;
  std::vector<GetItem> items;
  for (auto [item, count] : {std::pair("GAME_POINT_ITEM_ID", money), {"MEDAL_ITEM_ID", DrawMedals(week)}}) {
    if (count <= 0) continue;
    items.push_back(Hand(call, {call.tables.Constant("TARGET_TYPE_ITEM"), call.tables.Constant(item), count}));
  }
  if (const auto found = DrawCampaignItem(week)) items.push_back(Hand(call, *found));
  return items;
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
Lesson WorthOf(const Week& week) {
  return {week.award_win_footballer_exp, week.award_lose_footballer_exp, week.award_draw_footballer_exp,
          week.award_win_club_exp, week.award_lose_club_exp, week.award_draw_club_exp};
}
FinalScore CountMatch(Call& call, const Week& week, int day, const Told& told, Saved& reply) {
  const FinalScore score = Ready(call, Contest::GuildCup, told.transaction_key, {told.HasGivenUp()});
  Require(score.fixture.contest_id == week.id && day, StatusCode::GUILD_CUP_DAY_NOT_MATCH, "a match of another week");
  Settle(call, told.transaction_key, score);
  Record record = Load<Record>(call, Progress::GuildCup, week.id);
  reply.result_get_point = StepsOf(call, told, score, record);
  const int before = record.result.week_total_point.value_or(0);
  CountPoints(record.result, day, PointsOf(call, *reply.result_get_point));
  Store(call, Progress::GuildCup, week.id, record);
  reply.get_items = Earn(call, week, score.Sign());
  reply.week_total_point_awards = AwardsBetween(week, before, *record.result.week_total_point);
  for (auto& award : reply.week_total_point_awards) {
    Give(call, award);
    award.number = KeepUntold(call, {.award_items = {award}});
  }
  return score;
}
// It counts for the day on which it began: that may be over by now, as may the week, and the club may have left its guild.
MasterRow<Week> WeekOf(Call& call, std::string_view key) {
  return Find(call, {.guild_cup_schedule_id = FixtureOf(call, Contest::GuildCup, key).contest_id});
}
void SaveMatch(Call& call, const Told& told, Saved& reply) {
  const auto week = WeekOf(call, told.transaction_key);
  const auto begun = FindLeft(call, Contest::GuildCup);
  if (!told.HasGivenUp()) TellWholeMatch(call, Contest::GuildCup, told, [&](auto&) { return WorthOf(*week); });
  CountMatch(call, *week, DayAt(call, *week, begun ? begun->arranged_at : call.now), told, reply);
  reply.user_footballers = SquadRecords(call);
  const int guild = MembershipOf(call, call.user).guild;
  if (!guild) return;
  reply.current_user_guild_cup_result = OwnResult(call, *week);
  reply.current_guild_cup_result = GuildResult(call, guild, *week);
}

MakeSides SidesOf(const Call& call, const Fixture& match) {
  team::UserTeamDummy shown;
  shown.ParseFromString(match.theirs);
  const int rival = match.opponent_type == ClubOfTables ? match.opponent_id : 0;
  Require(rival || shown.formation_id(), StatusCode::INVALID_TRANSACTION_STATE, "earlier builds kept no deck of the others");
  return [&state = call.state, rival, shown](auto& deck) {
    const RulesPtr rules = RulesOf(state);
    return Sides{MakeSide(rules, deck, 0), rival ? MakeRival(state.tables, rules, rival, {.club_power = shown.team_strength()}) : MakeSide(rules, shown, 0)};
  };
}
PlayedHalf Play(Call& call, const NamedSide& side, Half half) {
  const Fixture match = FixtureOf(call, Contest::GuildCup, side.transaction_key);
  return PlayHalf(call, match, side, half, SidesOf(call, match), WorthOf(*WeekOf(call, side.transaction_key)));
}
void StartMatchServer(Call& call, const NamedSide& side, WithHalf<Nothing>& reply) {
  reply.Tell(call, Play(call, side, Half::First), StartMatch);
}
void SaveMatchServer(Call& call, const NamedSide& side, WithHalf<Saved>& reply) {
  reply.Tell(call, Play(call, side, Half::Second), SaveMatch);
}

// For the day on which it began, also when the week is over: before another match, and before the week's prizes.
void EndLeftMatch(Call& call) {
  const auto left = FindLeft(call, Contest::GuildCup);
  const auto week = left ? call.tables.Get<Week>("guild_cup_schedules", left->contest_id) : nullptr;
  if (!week) return;
  try {
    const team::UserTeamDummy deck = ReadMainSide(call);
    const auto sides = [&, make = SidesOf(call, FixtureOf(call, Contest::GuildCup, left->key))] { return make(deck); };
    const auto told = PlayOn(call, Contest::GuildCup, left->key, sides, [&](auto&) { return WorthOf(*week); });
    if (!told) return;
    Saved untold;
    const FinalScore score = CountMatch(call, *week, DayAt(call, *week, left->arranged_at), *told, untold);
    TellOfLeftMatch(call, score, untold.get_items);   // the week's awards wait by themselves
  } catch (const Refusal&) {   // the day had its matches with another phone, say
    call.db.Undo();
    CallOff(call, Contest::GuildCup);
  }
  call.db.Keep();
}

const Commands commands{
    {Command::GetGuildCupInfo, GetGuildCupInfo},
    {Command::GetGuildCupRanks, GetGuildCupRanks},
    {Command::GetGuildCupResults, GetGuildCupResults},
    {Command::GetGuildCupMatchOpponent, GetOpponent},
    {Command::GetGuildCupHelpers, GetHelpers},
    {Command::StartGuildCupMatch, StartMatch},
    {Command::StartGuildCupMatchServer, StartMatchServer},
    {Command::SaveGuildCupMatch, SaveMatch},
    {Command::SaveGuildCupMatchServer, SaveMatchServer},
};

}  // namespace

void TellOfWeeks(const Call& call) {
  if (!MembershipOf(call, call.user).guild) return SendPrizesOfWeeks(call, call.user);   // no screen shows it any results
  const auto weeks = call.tables.All<Week>("guild_cup_schedules");
  for (auto& [id, record] : LoadAll<Record>(call, Progress::GuildCup))
    for (const Week& week : weeks)
      if (week.id == id && record.result.week_total_point && !record.is_rewarded && IsOver(call, week)) TellOfResults(call, call.user, week);
}
void SendPrizesOfWeeks(const Call& call, int user) {
  Call club{call.state};
  club.user = user;
  FinishWeeks(club, MembershipOf(club, user).guild, true);
}

}  // namespace game::server

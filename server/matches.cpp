#include "server/matches.h"

#include "engine/core/json.h"
#include "game/net/legacy/status_code.h"
#include "server/campaigns.h"
#include "server/command.h"
#include "server/growth.h"
#include "server/json_records.h"
#include "server/missions.h"
#include "server/rewards.h"

namespace game::server {
namespace {

enum Stage { Arranged, FirstHalf, Played, Settled, Off };

struct Entry {
  Fixture fixture;
  int stage = Arranged, user_score = 0, opponent_score = 0;
  bool is_played_here = false;   // its first half
};
Entry Find(Call& call, Contest contest, std::string_view key) {
  Rows rows = call.db.Ask("SELECT contest_id, opponent_type, opponent_id, stage, user_score, opponent_score, length(ours), theirs FROM matches "
                          "WHERE transaction_key = ? AND user_id = ? AND contest = ?", key, call.user, int(contest));
  Require(rows.Next(), StatusCode::TRANSACTION_NOT_FOUND, "no such match");
  auto number = [&](int column) { return static_cast<int>(rows.Int(column)); };
  return {{contest, number(0), number(1), number(2), rows.Text(7)}, number(3), number(4), number(5), number(6) != 0};
}
Entry FindAt(Call& call, Contest contest, std::string_view key, Stage stage) {
  Entry entry = Find(call, contest, key);
  Require(entry.stage != Settled, StatusCode::TRANSACTION_ALREADY_COMMITTED, "the match is settled");
  Require(entry.stage == stage, StatusCode::INVALID_TRANSACTION_STATE, "it isn't that far");
  return entry;
}

bool IsLeftToServer(const Call& call, Contest contest) {
  switch (contest) {
    case Contest::League: return call.tables.Constant("MATCH_TYPE_CAREER_ON_SERVER");
    case Contest::Raid: return call.tables.Constant("MATCH_TYPE_CAREER_RAID_ON_SERVER");
    case Contest::Cup: return call.tables.Constant("MATCH_TYPE_CUP_ON_SERVER");
    case Contest::GuildCup: return call.tables.Constant("MATCH_TYPE_GUILD_ON_SERVER");
    default: return false;
  }
}
void CheckWhoPlays(const Call& call, const Entry& match, const Told& told) {
  if (told.is_played_here) return;
  const bool is_refused = match.stage == Arranged && IsLeftToServer(call, match.fixture.contest);
  Require(!is_refused, StatusCode::MATCH_LOGIC_NOT_MATCH, "its halves are played here");   // then phones get newer tables
  Require(!match.is_played_here, StatusCode::INVALID_TRANSACTION_STATE, "its first half was played here");
}

std::string ReportOf(const KeptReport& told) {   // as it is kept
  constexpr size_t kLongest = 32 * 1024;   // several times what a phone has to tell
  std::string report = engine::ToJson(told);
  Require(report.size() <= kLongest, StatusCode::INVALID_TRANSACTION_PARAM, "a long report");
  return report;
}

}  // namespace

void CallOff(Call& call, Contest contest) {
  call.db.Run("UPDATE matches SET stage = ?, ours = '', theirs = '' WHERE user_id = ? AND contest = ? AND stage < ?", int(Off),
              call.user, int(contest), int(Settled));
}
std::string Arrange(Call& call, const Fixture& fixture) {
  CallOff(call, fixture.contest);
  const std::string key = RandomSecret();
  call.db.Run("INSERT INTO matches(transaction_key, user_id, contest, contest_id, opponent_type, opponent_id, theirs, created_at, seed) "
              "VALUES(?, ?, ?, ?, ?, ?, ?, ?, random() & 0xffffffff)", key, call.user, int(fixture.contest), fixture.contest_id,
              fixture.opponent_type, fixture.opponent_id, Blob{fixture.theirs}, call.now);
  return key;
}

Fixture TellFirstHalf(Call& call, Contest contest, const Told& told) {
  const Entry entry = FindAt(call, contest, told.transaction_key,
                             HasFirstHalf(call, contest, told.transaction_key) ? FirstHalf : Arranged);
  CheckWhoPlays(call, entry, told);
  CheckProof(told);
  CheckHalf({}, told);
  call.db.Run("UPDATE matches SET stage = ?, first_half = ?, user_score = ?, opponent_score = ? WHERE transaction_key = ?",
              int(FirstHalf), ReportOf(told), told.user_score, told.opponent_score, told.transaction_key);
  return entry.fixture;
}

static int Choose(const Told& told, int win, int draw, int lose) {
  return told.user_score > told.opponent_score ? win : told.user_score < told.opponent_score ? lose : draw;
}
bool IsKnown(const Call& call, const Told& told) {
  return call.db.Number("SELECT count(*) FROM matches WHERE transaction_key = ? AND user_id = ? AND "
                        "(whole_match = ? OR (? AND has_given_up))", told.transaction_key, call.user, ReportOf(told), told.HasGivenUp());
}
Fixture TellWholeMatch(Call& call, Contest contest, const Told& told, const LessonOf& lesson_of) {
  if (IsKnown(call, told)) return Find(call, contest, told.transaction_key).fixture;
  const Entry entry = FindAt(call, contest, told.transaction_key, FirstHalf);
  CheckWhoPlays(call, entry, told);
  CheckProof(told);
  CheckHalf(FirstHalfOf(call, told.transaction_key), told);
  const Lesson lesson = lesson_of(entry.fixture);
  CheckLessons(told, Choose(told, lesson.win, lesson.draw, lesson.lose));
  return KeepWholeMatch(call, contest, told, lesson_of);
}
Fixture KeepWholeMatch(Call& call, Contest contest, const Told& told, const LessonOf& lesson_of) {
  const Entry entry = FindAt(call, contest, told.transaction_key, FirstHalf);
  call.db.Run("UPDATE matches SET stage = ?, whole_match = ?, user_score = ?, opponent_score = ? WHERE transaction_key = ?",
              int(Played), ReportOf(told), told.user_score, told.opponent_score, told.transaction_key);
  const bool is_away = contest == Contest::League || contest == Contest::Raid;
  const int rate = is_away ? RateOf(call, "CAMPAIGN_TYPE_CAREER_FOOTBALLER_EXP_UP") : 1;
  for (auto& [footballer, experience] : told.experiences)
    Learn(call, footballer.userFootballerId, InLessons(call, footballer.userFootballerId, experience) * rate);
  const Lesson lesson = lesson_of(entry.fixture);
  WinSupporters(call, Choose(told, lesson.win_club, lesson.draw_club, lesson.lose_club));
  ReachStepAfter(call, "V260_TUTORIAL_STATUS_SAVE_USER_TEAM", "V260_TUTORIAL_STATUS_MATCH_END");
  return entry.fixture;
}

std::string PlayAgain(Call& call, Contest contest, std::string_view key) {
  const Entry entry = FindAt(call, contest, key, Played);
  const auto bag = ItemRecords(call);
  auto ticket = std::ranges::find(bag, call.tables.Constant("HEAL_ITEM_CATEGORY_REVENGE_TICKET"), &ItemStack::category);
  Require(ticket != bag.end(), StatusCode::NOT_ENOUGH_REVENGE_TICKET, "no ticket for another match");
  TakeItem(call, ticket->item_id, 1);
  return Arrange(call, entry.fixture);
}
Fixture FixtureOf(Call& call, Contest contest, std::string_view key) { return Find(call, contest, key).fixture; }
bool HasFirstHalf(Call& call, Contest contest, std::string_view key) {
  return Find(call, contest, key).stage == FirstHalf;
}
MatchFigures FirstHalfOf(const Call& call, std::string_view key) {
  MatchFigures figures;
  Rows rows = call.db.Ask("SELECT first_half FROM matches WHERE transaction_key = ? AND user_id = ?", key, call.user);
  if (rows.Next()) engine::FromJson(rows.Text(), figures);
  return figures;
}
bool IsSettled(Call& call, Contest contest, std::string_view key) { return Find(call, contest, key).stage == Settled; }
bool IsPlaying(const Call& call, Contest contest, int contest_id) {
  return call.db.Number("SELECT count(*) FROM matches WHERE user_id = ? AND contest = ? AND contest_id = ? AND stage < ?",
                        call.user, int(contest), contest_id, int(Settled));
}

static std::optional<Unsettled> FindUnsettled(const Call& call, Contest contest, Stage stage) {
  Rows rows = call.db.Ask("SELECT transaction_key, contest_id, created_at FROM matches WHERE user_id = ? AND contest = ? AND stage = ?",
                          call.user, int(contest), int(stage));
  if (!rows.Next()) return {};
  return Unsettled{rows.Text(0), static_cast<int>(rows.Int(1)), rows.Int(2)};
}
std::optional<Unsettled> FindPlayed(const Call& call, Contest contest) { return FindUnsettled(call, contest, Played); }
std::optional<Unsettled> FindLeft(const Call& call, Contest contest) { return FindUnsettled(call, contest, FirstHalf); }

FinalScore Ready(Call& call, Contest contest, std::string_view key, const GivenUp& given_up) {
  const Entry entry = Find(call, contest, key);
  Require(entry.stage != Settled, StatusCode::TRANSACTION_ALREADY_COMMITTED, "the match is settled");
  if (given_up.surrender_flag == 1 && (entry.stage == FirstHalf || entry.stage == Played))
    return {entry.fixture, entry.user_score, std::max(entry.user_score, entry.opponent_score) + 1, true};
  Require(entry.stage == Played, StatusCode::INVALID_TRANSACTION_STATE, "it isn't over");
  return {entry.fixture, entry.user_score, entry.opponent_score};
}
// In tournaments, even clubs of the tables are somebody's.
static bool IsPlayers(const Fixture& fixture) {
  return fixture.opponent_type == 2 || fixture.contest == Contest::Tournament || fixture.contest == Contest::OneDay;
}
// Reports are long, and of what was settled a week ago only the score at half time is read again.
static void ForgetReports(Call& call) {
  constexpr int kWeek = 7 * 86400;
  call.db.Run("UPDATE matches SET first_half = json_object('user_score', json_extract(first_half, '$.user_score'), "
              "'opponent_score', json_extract(first_half, '$.opponent_score')), whole_match = iif(whole_match = '', '', '{}'), ours = '', theirs = '' "
              "WHERE stage >= 3 AND length(first_half) > 99 AND created_at < ?", call.now - kWeek);
}
void Settle(Call& call, std::string_view key, const FinalScore& score) {
  ForgetReports(call);
  const int changed = call.db.Run("UPDATE matches SET stage = ?, user_score = ?, opponent_score = ?, has_given_up = ? "
                                  "WHERE transaction_key = ? AND stage < ?", int(Settled), score.user_score,
                                  score.opponent_score, score.has_given_up, key, int(Settled));
  Require(changed, StatusCode::TRANSACTION_ALREADY_COMMITTED, "the match is settled");
  if (!score.has_given_up) CountDeed(call, IsPlayers(score.fixture) ? Deed::RivalMatch : Deed::RoadMatch);
}

std::vector<PlayedMatch> SettledMatches(const Call& call, Contest contest, int contest_id) {
  std::vector<PlayedMatch> matches;
  Rows rows = call.db.Ask("SELECT opponent_type, opponent_id, user_score, opponent_score, has_given_up, "
                          "json_extract(first_half, '$.user_score'), json_extract(first_half, '$.opponent_score') FROM matches "
                          "WHERE user_id = ? AND contest = ? AND contest_id = ? AND stage = ? ORDER BY created_at",
                          call.user, int(contest), contest_id, int(Settled));
  while (rows.Next()) {
    auto number = [&](int column) { return static_cast<int>(rows.Int(column)); };
    matches.push_back({{{contest, contest_id, number(0), number(1)}, number(2), number(3), number(4) != 0}, number(5), number(6)});
  }
  return matches;
}

}  // namespace game::server

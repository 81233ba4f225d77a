#include "server/tournament_matches.h"

#include <google/protobuf/descriptor.h>

#include "proto/match.pb.h"
#include "proto/pvp.pb.h"
#include "proto/team.pb.h"
#include "proto/user.pb.h"
#include "server/left_matches.h"
#include "server/opponents.h"
#include "server/rules.h"
#include "server/schema_reports.h"
#include "server/sides.h"

namespace game::server {

static ResultCode OutOfPeriod(Contest contest) {
  return contest == Contest::OneDay ? ResultCode::BigPvpMatchOutOfPeriod : ResultCode::PvpMatchOutOfPeriod;
}
Playing FindPlaying(Call& call, Contest contest, int id) {
  const Tournament tournament = FindTournament(call, contest, id);
  Require(tournament.IsPlayed(call.now), OutOfPeriod(contest), "it isn't played now");
  CatchUp(call, tournament);
  const auto own = FindEntrant(call, tournament);
  Require(own.has_value(), ResultCode::NotEnoughPvpUserCount, "the club hasn't entered");
  return {tournament, *own};
}

// ---- the opponent

void Describe(const Call& call, const Entrant& entrant, user::OtherUser& club) {
  if (entrant.kind == ClubOfPlayer) return CopyFrom(club, ReadOtherUser(call, entrant.club));
  OtherUser rival = ReadRival(call, entrant.club);
  rival.level = static_cast<int>(call.db.Number("SELECT level FROM users WHERE id = ?", call.user));   // like the player's
  CopyFrom(club, rival);
}

// ---- what a match teaches

namespace {
struct Worth {
  int id = 0, award_win_club_exp = 0, award_lose_club_exp = 0, award_draw_club_exp = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  FIELDS(id, award_win_club_exp, award_lose_club_exp, award_draw_club_exp, award_win_footballer_exp,
         award_lose_footballer_exp, award_draw_footballer_exp)
};
}  // namespace
static Lesson LessonIn(const Call& call, Contest contest) {   // on a single day there are prizes, but no lessons
  const bool is_week = contest == Contest::Tournament;
  const auto row = is_week ? call.tables.Get<Worth>("pvp_exp", call.tables.Constant("PVP_EXP_TABLE_ID")) : nullptr;
  if (!row) return {};
  return {row->award_win_footballer_exp, row->award_lose_footballer_exp, row->award_draw_footballer_exp,
          row->award_win_club_exp, row->award_lose_club_exp, row->award_draw_club_exp};
}

// ---- a match that its player has left

// Also after the tournament's end, as long as it hasn't given its prizes.
void EndLeftMatch(Call& call, Contest contest) {
  const auto left = FindLeft(call, contest);
  const auto tournament = left ? LookUpTournament(call, contest, left->contest_id) : std::nullopt;
  const auto own = tournament ? FindEntrant(call, *tournament) : std::nullopt;
  if (!own || own->is_settled) return;
  const Fixture match = FixtureOf(call, contest, left->key);
  if (match.theirs.empty()) return;   // an earlier build's
  const std::string decks[] = {ReadDeck(call, *own), match.theirs};
  const auto side = [&](const std::string& bytes) {
    team::UserTeamDummy deck;
    deck.ParseFromString(bytes);
    return MakeSide(RulesOf(call.state), deck, tournament->field_effects);
  };
  const auto sides = [&] { return Sides{side(decks[0]), side(decks[1])}; };
  if (!PlayOn(call, contest, left->key, sides, [&](auto&) { return LessonIn(call, contest); })) return;
  const FinalScore score = Ready(call, contest, left->key, {});
  Settle(call, left->key, score);
  Count(call, *own, score.user_score, score.opponent_score);
  TellOfLeftMatch(call, score);
  call.db.Keep();
}
void EndLeftMatches(Call& call, const Tournament& tournament, int group) {
  std::vector<int> players;
  Rows rows = call.db.Ask("SELECT user_id FROM matches WHERE contest = ? AND contest_id = ? AND stage = 1", int(tournament.contest),
                          tournament.id);
  while (rows.Next()) players.push_back(static_cast<int>(rows.Int()));
  for (int player : players) {
    Call club{call.state};
    club.user = player;
    const auto entrant = FindEntrant(club, tournament);
    if (!entrant || entrant->group != group) continue;
    try {
      EndLeftMatch(club, tournament.contest);
    } catch (const Refusal&) {   // the tables no longer have somebody
      call.db.Undo();
    } catch (const ClubIsGone&) {
    }
  }
}

// ---- the next one

std::optional<Entrant> MeetNext(Call& call, const Tournament& tournament, match::PvPOpponent& opponent, std::string& key) {
  EndLeftMatch(call, tournament.contest);
  const Entrant own = *FindEntrant(call, tournament);
  const auto next = own.Played() < tournament.matches ? FindOpponent(call, tournament, own) : std::nullopt;
  if (!next) return {};
  const std::string deck = ReadDeck(call, *next);
  key = Arrange(call, {tournament.contest, tournament.id, next->kind, next->club, deck});   // against which it plays on, too
  Describe(call, *next, *opponent.mutable_other_user());
  opponent.mutable_user_team_dummy()->ParseFromString(deck);
  return next;
}

// ---- reports

bool CheckRules(Call& call, const Tournament& tournament, const Candidate& candidate, RegulationChecks& checks) {
  for (auto& broken : candidate.broken) {
    auto& check = *checks.Add();
    check.set_regulation_check_type(broken.regulationCheckType);
    check.set_data(broken.data);
  }
  if (candidate.broken.empty()) return true;
  call.result = tournament.contest == Contest::OneDay ? ResultCode::BigPvpRegulationViolation : ResultCode::PvpRegulationViolation;
  return false;
}

// The side that a report names; its places are called as in a deck.
static team::UserTeam LineUpOf(const google::protobuf::Message& report, int formation) {
  team::UserTeam deck;
  deck.set_formation_id(formation);
  auto* type = deck.GetDescriptor();
  for (int i = 0; i < type->field_count(); ++i) {
    auto* place = type->field(i);
    auto* told = report.GetDescriptor()->FindFieldByName(place->name());
    if (place->message_type() && told && report.GetReflection()->HasField(report, told))
      deck.GetReflection()->MutableMessage(&deck, place)->CopyFrom(report.GetReflection()->GetMessage(report, told));
  }
  return deck;
}
static void CheckFixture(const Fixture& fixture, const Tournament& tournament) {
  Require(fixture.contest_id == tournament.id, StatusCode::INVALID_TRANSACTION_PARAM, "a match of another tournament");
}

// A club may have grown since it entered; on a single day its level counts all the same.
void TellFirstHalf(Call& call, Contest contest, const pvp::StartPvpMatchRequest& ask, RegulationChecks& checks) {
  const Tournament tournament = FindTournament(call, contest, ask.target_schedule_value());
  Require(tournament.IsPlayed(call.now), OutOfPeriod(contest), "it isn't played now");
  const Candidate side = Examine(call, tournament, LineUpOf(ask, ask.user_formation()), contest == Contest::OneDay);
  if (CheckRules(call, tournament, side, checks)) CheckFixture(TellFirstHalf(call, contest, ReadFirstHalf(ask)), tournament);
}

// Whoever has heard no answer may ask again after the end.
Told TellWholeMatch(Call& call, Contest contest, const pvp::SavePvpMatchRequest& ask) {
  const Tournament tournament = FindTournament(call, contest, ask.target_schedule_value());
  const std::string& key = ask.transaction_key();
  CheckFixture(FixtureOf(call, contest, key), tournament);
  const bool has_given_up = ask.scene_results().empty();
  const Told told = has_given_up ? Told{{{}, key}} : ReadWholeMatch(call, ask);
  Require(tournament.IsPlayed(call.now) || IsKnown(call, told), OutOfPeriod(contest), "it isn't played now");
  if (!has_given_up) TellWholeMatch(call, contest, told, [&](auto&) { return LessonIn(call, contest); });
  if (IsSettled(call, contest, key)) return told;
  const FinalScore score = Ready(call, contest, key, {has_given_up});
  Settle(call, key, score);
  Count(call, *FindEntrant(call, tournament), score.user_score, score.opponent_score);
  return told;
}

}  // namespace game::server

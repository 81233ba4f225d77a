#include "server/sides.h"

#include "game/match/match.h"
#include "game/match/remembered_side.h"
#include "game/net/user_team.h"
#include "game/team/effects.h"
#include "game/team/line_up.h"
#include "proto/team.pb.h"

namespace game::server {

std::shared_ptr<Team> MakeSide(const RulesPtr& rules, const team::UserTeamDummy& deck, int field_effects) {
  OwnedFootballers squad;
  for (auto* record : FootballersIn(deck)) {
    auto footballer = std::make_shared<OwnedFootballerData>();
    CopyFrom(*footballer, *record);
    footballer->AfterSetup(rules->Growth());
    squad.emplace(footballer->OwnedFootballerInfo(), footballer);
  }
  TeamData places;
  CopyFrom(places, deck);
  places.AfterSetup();
  auto side = std::make_shared<Team>(rules);
  LineUp(*side, places, squad);
  ApplyFieldEffectToPlayers(*side, field_effects);
  ApplyPassiveSkill(*side, nullptr);
  side->SetupAll();
  return side;
}

static GameResult Play(const std::shared_ptr<Team>& home, const std::shared_ptr<Team>& away) {
  const RememberedSide before[] = {RememberedSide(*home), RememberedSide(*away)};
  ApplyPassiveSkill(*home, away.get());
  home->SetupAll();
  away->SetupAll();
  Match match(home, away, GameRandom());
  match.PlayHalf();
  match.mIsSecondHalf = true;
  match.PlayHalf();
  for (auto& side : before) side.PutBack();
  return match.mGameResult;
}
Score PlayMatch(const std::shared_ptr<Team>& home, const std::shared_ptr<Team>& away) {
  const GameResult result = Play(home, away);
  return {result.playerTeamScore, result.opposingTeamScore};
}
Score PlaySecondHalf(const std::shared_ptr<Team>& home, const std::shared_ptr<Team>& away) {
  const GameResult result = Play(home, away);
  return {result.playerTeamScore - result.playerTeamScoreFirstHalf, result.opposingTeamScore - result.opposingTeamScoreFirstHalf};
}

}  // namespace game::server

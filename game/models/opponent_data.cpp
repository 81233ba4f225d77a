#include "game/models/opponent_data.h"

namespace game {

static OwnedFootballers SetUp(const std::vector<OpponentData::Footballer>& footballers) {
  OwnedFootballers squad;
  for (auto& footballer : footballers) {
    footballer->SetupOtherTeam(0);
    if (!squad.emplace(footballer->OwnedFootballerInfo(), footballer).second)
      throw std::runtime_error("an opponent has a footballer twice: " + footballer->OwnedFootballerInfo().ToString());
  }
  return squad;
}
OpponentData::OpponentData(UserData user, TeamData deck, const std::vector<Footballer>& footballers)
    : OpponentData(std::move(user), std::move(deck), SetUp(footballers)) {}

}  // namespace game

/*
 * Holds the one set of hooks, made at first use, and sorts out the match saves after which the
 * menu isn't brought up to date.
 */
#include "game/net/surroundings.h"

namespace game {

Surroundings& Surroundings::Instance() {
  static Surroundings surroundings;
  return surroundings;
}

bool IsUpdateMenuUserParam(Network::Command command) {
  using Network::Command;
  switch (command) {
    case Command::SaveCupMatch:
    case Command::SaveFriendMatch:
    case Command::SaveDummyCareerMatch:
    case Command::SaveDummyRaidMatch:
    case Command::SaveGuildCupMatch: return false;
    default: return true;
  }
}

}  // namespace game

#pragma once
// For tests that need a winner: a footballer becomes so good that his side wins, whoever comes.
#include "game/models/owned_footballer_data.h"
#include "game/session/team_manager.h"
#include "game/team/player.h"

namespace game {

inline void Strengthen(Player& footballer) {
  OwnedFootballerData grown = *TeamManager::GetOwnedFootballer(footballer);
  grown.level = grown.levelMax;
  for (int* ability : {&grown.ability_finish, &grown.ability_control, &grown.ability_vision, &grown.ability_deffense,
                       &grown.ability_tackle, &grown.ability_kick_accuracy, &grown.ability_speed, &grown.ability_saving,
                       &grown.ability_reaction})
    *ability += 300;
  grown.AfterSetup();
  footballer.SetParameter(grown);
}

}  // namespace game

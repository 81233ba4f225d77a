#pragma once
// One number for each of a footballer's seventeen abilities, under the names that tables and servers give them.
#include <array>

#include "engine/core/field_list.h"

namespace game {

constexpr int kAbilities = 17;
using AbilityArray = std::array<int, kAbilities>;   // always in the order of the columns

struct AbilityColumns {
  int ability_finish = 0, ability_heading = 0, ability_control = 0, ability_assist = 0, ability_vision = 0;
  int ability_deffense = 0, ability_tackle = 0, ability_kick_power = 0, ability_kick_accuracy = 0, ability_speed = 0;
  int ability_toughness = 0, ability_stamina = 0, ability_saving = 0, ability_jump = 0, ability_positioning = 0;
  int ability_reaction = 0, ability_coaching = 0;
  FIELDS(ability_finish, ability_heading, ability_control, ability_assist, ability_vision, ability_deffense,
         ability_tackle, ability_kick_power, ability_kick_accuracy, ability_speed, ability_toughness, ability_stamina,
         ability_saving, ability_jump, ability_positioning, ability_reaction, ability_coaching)

  AbilityArray GetAbilityArray() const {
    return {ability_finish, ability_heading, ability_control, ability_assist, ability_vision, ability_deffense,
            ability_tackle, ability_kick_power, ability_kick_accuracy, ability_speed, ability_toughness,
            ability_stamina, ability_saving, ability_jump, ability_positioning, ability_reaction, ability_coaching};
  }
};

}  // namespace game

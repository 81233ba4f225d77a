/*
 * Adds up, for each ability, the allocated points and the value that the footballer's own function
 * returns, and keeps the sums as plain numbers. They are a snapshot: later changes to the
 * footballer show only after another Setup. GetAbilityArray then hands the same sums on by
 * position.
 */
#pragma once
// What a footballer can really do: the points that the player has allocated, and what the level makes of each ability.
#include "game/data/tables/ability_columns.h"
#include "game/save/utility.h"

namespace game {

struct DynamicFootballerData {
  int kick_power = 0, kick_accuracy = 0, heading = 0, speed = 0, toughness = 0, finish = 0, assist = 0, control = 0;
  int vision = 0, tackle = 0, defense = 0, stamina = 0, jump = 0, saving = 0, positioning = 0, reaction = 0;
  // Spelled this way here and in FIELDS, while the footballer's members say coaching; Setup joins
  // the two.
  int coarching = 0;
  FIELDS(kick_power, kick_accuracy, heading, speed, toughness, finish, assist, control, vision, tackle, defense,
         stamina, jump, saving, positioning, reaction, coarching)

  DynamicFootballerData() = default;
  template <class Owned> explicit DynamicFootballerData(const Owned* footballer) { Setup(footballer); }
  // An owned footballer has the points as fields and the leveled abilities as functions. None changes nothing.
  template <class Owned> void Setup(const Owned* footballer) {
    // On an object that was filled before, a null footballer leaves the old sums standing; a new
    // one keeps its zeros.
    if (!footballer) return;
    const Owned& f = *footballer;
    // With 5 allocated points and 70 from the function this becomes 75. Field and function must
    // belong to the same ability, since all are ints and a mix-up would still compile.
    kick_power = f.ability_kick_power + f.AbilityKickPower();
    kick_accuracy = f.ability_kick_accuracy + f.AbilityKickAccuracy();
    heading = f.ability_heading + f.AbilityHeading();
    speed = f.ability_speed + f.AbilitySpeed();
    toughness = f.ability_toughness + f.AbilityToughness();
    finish = f.ability_finish + f.AbilityFinish();
    assist = f.ability_assist + f.AbilityAssist();
    control = f.ability_control + f.AbilityControl();
    vision = f.ability_vision + f.AbilityVision();
    tackle = f.ability_tackle + f.AbilityTackle();
    defense = f.ability_deffense + f.AbilityDeffense();
    stamina = f.ability_stamina + f.AbilityStamina();
    jump = f.ability_jump + f.AbilityJump();
    saving = f.ability_saving + f.AbilitySaving();
    positioning = f.ability_positioning + f.AbilityPositioning();
    reaction = f.ability_reaction + f.AbilityReaction();
    coarching = f.ability_coaching + f.AbilityCoaching();
  }
  // The order isn't that of the fields: finish is at 0 and kick_power at 7. Nothing but position
  // tells the values apart, so a swap would go unnoticed by the compiler.
  AbilityArray GetAbilityArray() const {
    return {finish, heading, control, assist, vision, defense, tackle, kick_power, kick_accuracy, speed, toughness,
            stamina, saving, jump, positioning, reaction, coarching};
  }
  std::string ToString() const { return Utility::ToDefaultString(*this); }
};

}  // namespace game

#pragma once
// What makes footballers better or worse than they are: the field effects of where they play, their habits, and
// friendships between compatriots. All may be applied as often as one likes; SetupPosition and totals follow them.
#include <optional>

#include "game/team/team.h"

namespace game {

// A group of "field_effects"; 0 for none. Everybody in the side gets his rate anew.
void ApplyFieldEffectToPlayers(Team& team, int group);

// When formations change at half time.
struct HalfTime {
  std::vector<OwnedFootballerInfo> started, opponent_started;   // who was on the pitch at kick-off
  int my_goals = 0, opponent_goals = 0;
};
// For both sides: each one's habits may reach the other.
void ApplyPassiveSkill(Team& team, Team* opponent, const std::optional<HalfTime>& half_time = {});

}  // namespace game

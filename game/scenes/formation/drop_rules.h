#pragma once
// What happens when a footballer's panel is dropped on another one.
#include "game/team/team.h"
#include "game/ui/footballers/player_panel_base.h"

namespace game {

enum class Drop {
  None,        // that is no place for him
  Nothing,     // it would be one for somebody from the pitch
  Exchange,    // the two change places
  JoinBench,
  TakeRole,
  MoveOut,     // into the club house
};
// Field players and keepers never take each other's places on the pitch. `moves_out`: the club house is open, and takes
// reserves alone.
Drop FindDrop(const PlayerPanelBase& dragged, const PlayerPanelBase& target, bool moves_out);

// Whether an exchange would bring a footballer into the side who is there already, as he was in another season. He may
// take his own place.
bool IsSameFootballerCoreId(const Team& team, const PlayerPanelBase& dragged, const PlayerPanelBase& target);
bool HasSomebodyTwice(const Team& team);

}  // namespace game

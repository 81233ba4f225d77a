#pragma once
// Where the eleven stand on the board. Formations share their spots; lines are spread over the whole pitch, and no card
// covers another.
//
//   panel.SetPos(FormationPivots::GetFormationPosition(team.SelectedFormationIndex(), 3), true);
#include "engine/core/math.h"

namespace game {

struct FormationPivots {
  // Of a card's upper edge, from the middle of the board's. Nowhere for what is no formation, or no field slot.
  static engine::Vec2 GetFormationPosition(int formation_index, int slot);
  static engine::Vec2 GetGKPosition(int formation_index);
};

}  // namespace game

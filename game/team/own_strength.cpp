/*
 * Copies a side's players, formation and roles into a fresh Team, applies the passive skills there
 * without an opponent and returns the total, so the side that was passed in keeps its state.
 */
#include "game/team/own_strength.h"

#include "game/team/effects.h"

namespace game {

int StrengthByItself(const Team& side) {
  Team alone(side.shared_rules());
  const auto copy = [](auto& into, const auto& player) {
    if (player) into = std::static_pointer_cast<std::decay_t<decltype(*player)>>(player->Clone());
  };
  copy(alone.mGoalKeeper, side.mGoalKeeper);
  for (int slot = 0; slot < TeamDefine::FIELD_PLAYER_NUM; ++slot) copy(alone.mFieldPlayers[slot], side.mFieldPlayers[slot]);
  alone.mFormationID = side.mFormationID;
  alone.mRolePositions = side.mRolePositions;
  ApplyPassiveSkill(alone, nullptr);
  alone.SetupAll();
  return alone.mTotalParameter;
}

}  // namespace game

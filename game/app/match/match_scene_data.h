#pragma once
// Whom the player has chosen for a friendly match, or a club that the computer leads has. Set before SceneName::MATCH is
// entered; career and tournaments keep their opponents themselves.
#include <memory>

#include "game/team/opponent_data.h"

namespace game {

struct MatchSceneData {
  static inline std::shared_ptr<const OpponentData> m_FriendlyMatchOpponentData;
};

}  // namespace game

#include "game/features.h"
#include "game/session/game_state_manager.h"

namespace game {

static const UserData* Club() { return GameStateManager::mUserData.mValue().get(); }

void JoinSession() {
  ask::session.go_to_title = [] { GameStateManager::GotoTitle(false); };
  ask::session.hometown = [] { return Club() ? Club()->hometown_id : 0; };
  ask::session.club_level = [] { return Club() ? Club()->level : 0; };
  ask::session.language = [] { return Club() ? std::optional(Club()->language_id) : std::nullopt; };
}

}  // namespace game

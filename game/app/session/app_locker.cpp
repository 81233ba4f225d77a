#include "game/app/session/app_locker.h"

#include "game/app/session/session_state.h"
#include "game/data/constants.h"

namespace game {

int AppLocker::GetRequiredPvpLevel() {
  return GameConstantDataManager::GetOrDefault("LEVELS_REQUIRED_TO_PLAY_PVP", 10);
}
bool AppLocker::CanPlayPvp() {
  auto& user = SessionState::mUserData.mValue();
  return user && user->level >= GetRequiredPvpLevel();
}

}  // namespace game

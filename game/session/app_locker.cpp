/*
 * Compares the club's level with a limit from the game's constants, or 10 without one; reaching
 * the limit exactly is enough.
 */
#include "game/session/app_locker.h"

#include "game/data/constants.h"
#include "game/session/session_state.h"

namespace game {

int AppLocker::GetRequiredPvpLevel() {
  return GameConstantDataManager::GetOrDefault("LEVELS_REQUIRED_TO_PLAY_PVP", 10);
}
bool AppLocker::CanPlayPvp() {
  auto& user = SessionState::mUserData.mValue();
  return user && user->level >= GetRequiredPvpLevel();
}

}  // namespace game

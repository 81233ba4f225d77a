#include "game/save/models/match_rules.h"

#include "game/data/constants.h"
#include "game/save/models/user_data.h"

namespace game {

int AppLocker::GetRequiredPvpLevel() {
  return GameConstantDataManager::GetOrDefault("LEVELS_REQUIRED_TO_PLAY_PVP", 10);
}
bool AppLocker::CanPlayPvp(const UserData* user) { return user && user->level >= GetRequiredPvpLevel(); }

}  // namespace game

#include "game/session/app_locker.h"

#include <gtest/gtest.h>

#include "game/data/constants.h"
#include "game/session/session_state.h"

namespace game {

TEST(Tournaments, OpenAtALevelOfTheClub) {
  EXPECT_FALSE(AppLocker::CanPlayPvp()) << "nobody has logged in";
  const UserData nine{.level = 9};
  SessionState::mUserData.InitialData(std::make_shared<UserData>(nine));
  EXPECT_FALSE(AppLocker::CanPlayPvp());
  GameConstantDataManager::Instance().Setup("id,name,value\n1,LEVELS_REQUIRED_TO_PLAY_PVP,9\n", 1);
  EXPECT_TRUE(AppLocker::CanPlayPvp());
}

}  // namespace game

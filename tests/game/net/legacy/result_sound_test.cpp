/*
 * Pins the edges between silent and loud result codes: 222 is loud and 223 silent, 9999 is silent
 * and 10000 loud.
 */
#include "game/net/legacy/result_sound.h"

#include <gtest/gtest.h>

namespace game {

TEST(ErrorDialogs, SoundOnlyForWhatThePlayerShouldNotice) {
  struct Case {
    int code;
    bool loud;
  };
  for (auto [code, loud] : std::initializer_list<Case>{
           {-1, false}, {0, false}, {7, true}, {222, true}, {223, false}, {230, false}, {9999, false}, {10000, true}})
    EXPECT_EQ(ResultSoundManager::IsResultSound(static_cast<Network::StatusCode>(code)), loud) << code;
  // A plain 0 takes another overload than StatusCode 0, which is silent above.
  EXPECT_TRUE(ResultSoundManager::IsResultSound(0)) << "of the newer requests";
}

}  // namespace game

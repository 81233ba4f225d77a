#pragma once
// For tests that need a match played, but not watched.
#include "game/app/match/the_game.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/scene_skip_button.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct SkippedMatch : GrownClub {
  void TearDown() override { TheGame::End(); }
  void SkipHalf(SceneName next) {   // once it has begun
    ASSERT_TRUE(Comes([&] { return player.Sees("Skip Buttons/All"); })) << Told();
    ASSERT_TRUE(Comes([&] {
      if (player.Sees("Skip Buttons/All") && !SceneSkipButton::pushed) CutSceneChain::SkipRemainingScenes();
      return SceneChanger::Instance().GetNowScene() == next;
    })) << Told();
    ASSERT_TRUE(IsAt(next)) << Told();
  }
};

}  // namespace game

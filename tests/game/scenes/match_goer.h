#pragma once
// A club whose player goes to a match, and doesn't watch it to the end.
#include "game/app/match/the_game.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/scene_skip_button.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct MatchGoer : GrownClub {
  void TearDown() override { TheGame::End(); }   // whatever is on
  void SkipHalf(SceneName next) {
    ASSERT_TRUE(Comes([&] { return player.Sees("Skip Buttons/All"); })) << Told();
    ASSERT_TRUE(Comes([&] {
      if (player.Sees("Skip Buttons/All") && !SceneSkipButton::pushed) CutSceneChain::SkipRemainingScenes();
      return SceneChanger::Instance().GetNowScene() == next;
    })) << Told();
    ASSERT_TRUE(IsAt(next)) << Told();
  }
};

}  // namespace game

#pragma once
// Plays a match from the line-up to its result, without looking at it.
#include "game/app/match/the_game.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/scene_skip_button.h"
#include "tests/game/scenes/pvp/tournament_days.h"

namespace game {

struct TournamentMatches : TournamentDays {
  void TearDown() override {
    TheGame::End();
    TournamentDays::TearDown();
  }
  void PressStart() {
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    player.RunSeconds(1);
    player.Tap("Start/Button");
  }
  void SkipHalf(SceneName next) {
    ASSERT_TRUE(Comes([&] { return player.Sees("Skip Buttons/All"); })) << Told();
    ASSERT_TRUE(Comes([&] {
      if (player.Sees("Skip Buttons/All") && !SceneSkipButton::pushed) CutSceneChain::SkipRemainingScenes();
      return SceneChanger::Instance().GetNowScene() == next;
    })) << Told();
    ASSERT_TRUE(IsAt(next)) << Told();
  }
  void PlayToTheEnd() {   // once the first half has been started
    SkipHalf(SceneName::FORMATION);
    PressStart();
    SkipHalf(SceneName::MATCH);
    player.RunSeconds(1);
    if (player.Sees("LevelUpDialog/Frame/Ok")) player.Tap("LevelUpDialog/Frame/Ok"), player.RunSeconds(1);
    player.Tap("Result/Next");
  }
};

}  // namespace game

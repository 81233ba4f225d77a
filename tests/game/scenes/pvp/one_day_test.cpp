// A tournament of one day, as a player goes through it: the line-up goes in, each match is against somebody new, and in the
// end there is a place.
#include <set>

#include "game/app/match/the_game.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/scene_skip_button.h"
#include "tests/game/scenes/pvp/tournament_days.h"

namespace game {

struct OneDay : TournamentDays {
  void TearDown() override {
    TheGame::End();
    TournamentDays::TearDown();
  }
  void SkipHalf(SceneName next) {
    ASSERT_TRUE(Comes([&] { return player.Sees("Skip Buttons/All"); })) << Told();
    ASSERT_TRUE(Comes([&] {
      if (player.Sees("Skip Buttons/All") && !SceneSkipButton::pushed) CutSceneChain::SkipRemainingScenes();
      return SceneChanger::Instance().GetNowScene() == next;
    })) << Told();
    ASSERT_TRUE(IsAt(next)) << Told();
  }
  void PlayMatch() {
    player.Tap("Next/Play");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    player.RunSeconds(1);
    player.Tap("Start/Button");
    SkipHalf(SceneName::FORMATION);
    player.RunSeconds(1);
    player.Tap("Start/Button");
    SkipHalf(SceneName::MATCH);
    player.RunSeconds(1);
    player.Tap("Result/Next");
  }
};

TEST_F(OneDay, SignsUpALineUpAndPlaysEverybodyOnce) {
  GoHome();
  MoveTo("2026-01-07 12:00:00");
  Enter(SceneName::PVP_1DAY);
  Look("day_entry");
  player.Tap("EntryPage/Play");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  player.RunSeconds(1);
  player.Tap("Start/Button");
  Answer("Enter", "Yes");
  Answer("Sign up", "Yes");
  Answer("signed up", "Ok");
  Answer("for you", "Ok");
  ASSERT_TRUE(IsAt(SceneName::PVP_1DAY)) << Told();
  Look("day_entered");
  EXPECT_EQ(player.Read("EntryPage/Play"), "Signed up");

  Enter(SceneName::OTHERS);
  MoveTo("2026-01-10 13:00:00");
  Enter(SceneName::PVP_1DAY);
  Look("day_play");
  player.Tap("Page/Play");
  std::set<std::string> met;
  for (int i = 0; i < 5; ++i) {
    ASSERT_TRUE(IsAt(SceneName::PVP_1DAY_MATCH)) << i << Told();
    Look("day_match" + std::to_string(i));
    EXPECT_TRUE(met.insert(player.Read("Theirs/Name")).second) << "once more";
    PlayMatch();
  }
  ASSERT_TRUE(IsAt(SceneName::PVP_1DAY)) << Told();
  Look("day_all_played");
  EXPECT_EQ(player.Read("Page/Play"), "All played");
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game

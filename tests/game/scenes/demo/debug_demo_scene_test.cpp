#include "game/scenes/demo/debug_demo_scene.h"

#include "game/render/fader.h"
#include "game/stage/cut_scene.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct DemoAtHome : GrownClub {};

TEST_F(DemoAtHome, PlaysUntilATap) {
  GoHome();
  engine::Create("Debug/Demo", &CommonObject::Instance().object());
  ASSERT_TRUE(Comes([&] { return player.Sees("Demo/Tap"); }));
  player.RunSeconds(3);
  Look("demo_at_home");
  EXPECT_TRUE(engine::FindComponent<CutScene>());
  EXPECT_FALSE(engine::FindComponent<TopScene>());
  player.Tap("Demo/Tap");
  player.RunSeconds(0.5);
  EXPECT_FALSE(engine::FindComponent<CutScene>(true));
  EXPECT_TRUE(engine::FindComponent<TopScene>());
  Look("demo_home_again");
}

TEST_F(DemoAtHome, EndsAlsoWithATapBetweenTwoScenes) {
  GoHome();
  engine::Create("Debug/Demo", &CommonObject::Instance().object());
  ASSERT_TRUE(Comes([&] { return player.Sees("Demo/Tap"); }));
  player.RunSeconds(2);
  ASSERT_TRUE(Comes([] { return FaderGame::Instance().GetState() == FaderGame::State::FADE_OUT_END; }));
  player.Tap("Demo/Tap");
  player.RunSeconds(0.5);
  EXPECT_TRUE(engine::FindComponent<TopScene>());
  EXPECT_EQ(FaderGame::Instance().GetState(), FaderGame::State::FADE_NONE);
  Look("demo_home_between");
}

TEST_F(DemoAtHome, EndsWithTheSession) {
  GoHome();
  engine::Create("Debug/Demo", &CommonObject::Instance().object());
  ASSERT_TRUE(Comes([&] { return player.Sees("Demo/Tap"); }));
  player.RunSeconds(1);
  GameStateManager::GotoTitle(false);
  ASSERT_TRUE(IsAt(SceneName::TITLE));
  Look("demo_title");
  EXPECT_FALSE(player.Sees("Demo/Tap")) << "or the title couldn't be used";
  EXPECT_FALSE(engine::FindComponent<CutScene>(true));
}

}  // namespace game

// The demo as somebody sees it who only looks on. PICTURES=/some/folder keeps a moment of each scene.
#include "game/scenes/demo/advertise.h"

#include <set>

#include "engine/scene/scenes.h"
#include "game/render/fader.h"
#include "game/session/team_manager.h"
#include "game/stage/cut_scene.h"
#include "game/stage/player_body.h"
#include "game/stage/side_bodies.h"
#include "tests/game/stage/two_clubs.h"
#include "tests/game/team/sides.h"
#include "tests/support/pictures.h"
#include "tests/support/real_tables.h"

namespace game {

struct Demo : testing::Test {
  void SetUp() override {
    SetUpMatchTables();
    testing_support::SetUpTables({"advertise_demos"});
    player.frame_seconds = 0.04;
    engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
    TeamManager::GetInstance().mPlayerTeam = testing_team::MakeSide();
    TeamManager::GetInstance().mPlayerTeam->m_teamSetUp = true;
  }
  void TearDown() override {
    demo.Stop();
    TeamManager::DestroyManager();
  }
  bool Comes(const std::function<bool()>& condition) {
    return player.Until([&] { return demo.Update(), condition(); }, 2000);
  }
  void Begin() {
    demo.Load();
    ASSERT_TRUE(Comes([&] { return demo.Is1stLoaded(); }));
    demo.Start();
  }
  // Who plays in the next scene, once it is seen.
  std::set<std::string> Watch() {
    EXPECT_TRUE(Comes([&] { return demo.State() == Advertise::STATE::PLAYING; }));
    std::set<std::string> names;
    for (int frame = 0; frame < 90; ++frame) demo.Update(), player.Run();
    for (auto* body : engine::GameObject::Root().AllBelow<PlayerBody>(false))
      if (body->IsVisible()) names.insert(body->object().Children().front()->name);
    testing_support::SavePicture(player, "demo_" + std::to_string(10 + pictures++));
    return names;
  }
  void WatchToItsEnd() { EXPECT_TRUE(Comes([&] { return demo.State() == Advertise::STATE::NEXT_SCENE_LOAD; })); }

  engine::Player player{{.mode = testing_support::DrawnForPictures()}};
  Advertise demo;
  int pictures = 0;
};

TEST_F(Demo, LoopsThroughItsScenesWithOtherFootballersEachTime) {
  const auto rows = AdvertiseDemoDataManager::Instance().GetDataList(1);
  for (auto& row : rows) EXPECT_TRUE(demo.SceneObjectSettup(*row)) << row->demo_scene_name;
  Begin();
  std::vector<SceneName> order;
  std::vector<std::set<std::string>> casts;
  for (size_t i = 0; i <= rows.size(); ++i) {
    casts.push_back(Watch());
    order.push_back(demo.Shown());
    EXPECT_GE(casts.back().size(), 6u) << int(order.back());
    WatchToItsEnd();
  }
  EXPECT_EQ(order[0], SceneName::CTOC_THROUGH);
  EXPECT_EQ(order[1], SceneName::LTOC_VOLLEY);
  EXPECT_EQ(std::set(order.begin(), order.end()).size(), rows.size());
  EXPECT_EQ(order.back(), order.front());
  EXPECT_NE(casts.back(), casts.front());
}

TEST_F(Demo, ShowsOneSceneWithTheOwnSideOverAndOver) {
  auto& side = *TeamManager::GetInstance().mPlayerTeam;
  MakeBodies(side, engine::GameObject::Root().AddChild("Side"));
  for (const Player* footballer : side.PlayersOnThePitch()) PlayerBody::Of(footballer)->AvatarCtrl()->ForceBuiltModel();
  demo.SceneObjectListSettupForOneShot(SceneName::PERFORMANCE_VICTORY_POSE);
  Begin();
  Watch();
  WatchToItsEnd();
  Watch();
  EXPECT_EQ(demo.Shown(), SceneName::PERFORMANCE_VICTORY_POSE);
  demo.Stop();
  EXPECT_EQ(demo.Shown(), SceneName::INVALID);
  EXPECT_FALSE(engine::FindComponent<CutScene>(true));
}

TEST_F(Demo, HasNothingToShowWithoutScenes) {
  EXPECT_FALSE(demo.SceneObjectSettup({.demo_scene_name = "Top"}));
  demo.Load();
  demo.Update();
  EXPECT_EQ(demo.State(), Advertise::STATE::NONE);
}

}  // namespace game

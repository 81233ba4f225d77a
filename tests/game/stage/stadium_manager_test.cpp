#include "game/stage/stadium_manager.h"

#include <set>

#include <gtest/gtest.h>

#include "engine/render/mesh.h"
#include "engine/testing/player.h"
#include "game/stage/atmosphere.h"

namespace game {

using engine::Daylight;
using engine::Ref;

TEST(Stadiums, StandUntilAnotherIsAskedFor) {
  engine::Player player;
  int id = 4;
  StadiumManager::InstantiateStadium(id);
  Ref<engine::GameObject> first = StadiumManager::GetStadiumObj();
  first->SetPosition({1, 2, 3});
  StadiumManager::SetActive(false);
  StadiumManager::InstantiateStadium(id);
  EXPECT_EQ(StadiumManager::GetStadiumObj(), first.Get());
  EXPECT_TRUE(first->active());
  EXPECT_EQ(first->WorldPosition(), engine::Vec3());
  for (int any : {0, 99, -3}) {
    StadiumManager::InstantiateStadium(any);
    EXPECT_TRUE(any >= 1 && any <= 17 && StadiumManager::GetStadiumObj()) << any;
  }
  StadiumManager::DestroyStadium();
  player.Run();
  EXPECT_FALSE(StadiumManager::GetStadiumObj());
}

TEST(Stadiums, AreDrawnFromThoseThatFit) {
  std::set<int> career, crowded;
  for (int i = 0; i < 400; ++i) {
    career.insert(StadiumManager::GetRandomStadiumId(StadiumManager::STADIUM_RANDOM_SELECT_PVE));
    crowded.insert(StadiumManager::GetRandomStadiumId(true));
  }
  EXPECT_EQ(career, (std::set{3, 7, 8, 16}));
  EXPECT_FALSE(crowded.contains(1) || crowded.contains(12));
}

TEST(Stadiums, HaveFogAndShadeOfTheirOwn) {
  engine::Player player;
  auto& light = engine::GameObject::Root().AddChild("Sun").Add<Daylight>();
  FogManager::GetInstance().SetFogFromStadiumID(14);
  EXPECT_EQ(light.fog, Daylight::Fog::Thicker);
  for (int unknown : {0, -1, 18}) {
    FogManager::GetInstance().SetFogFromStadiumID(unknown);
    EXPECT_EQ(light.fog, Daylight::Fog::Linear) << unknown;
  }
  AmbientLightManager::SetAmbientLightSetting({.Color = {0.5f, 0.5f, 0.5f}, .ambientIntensity = 1.2f});
  EXPECT_FLOAT_EQ(light.shade.g, 0.6f);
}

}  // namespace game

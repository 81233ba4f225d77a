// Every screen and every template, as it stands in content/, at every shape of phone. A new one is in it by itself.
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"
#include "engine/testing/player.h"
#include "game/data/scene_name.h"
#include "game/net/network_define.h"
#include "tests/support/errors.h"

namespace game {

static constexpr engine::Vec2 kPhones[] = {{1334, 750}, {2400, 1080}, {1334, 1000}};

TEST(Content, EveryTemplateCanBeShownOnEveryPhone) {
  Network::NetworkDefine::Setup();   // some ask their server at once
  for (auto phone : kPhones) {
    for (auto& path : engine::AllTemplates()) {
      engine::Player player({.screen = phone});
      player.Show(path);
      player.RunSeconds(0.2);
      EXPECT_THAT(testing_support::TakeErrors(), testing::IsEmpty()) << path << " at " << phone.x << " x " << phone.y;
    }
  }
}

TEST(Content, EverySceneCanBeEnteredOnEveryPhone) {
  engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
  for (auto phone : kPhones) {
    for (auto& scene : SCENE_NAME_TBL) {
      engine::Player player({.screen = phone});
      player.Open(std::string(scene));
      player.RunSeconds(0.2);
      EXPECT_THAT(testing_support::TakeErrors(), testing::IsEmpty()) << scene << " at " << phone.x << " x " << phone.y;
    }
  }
}

}  // namespace game

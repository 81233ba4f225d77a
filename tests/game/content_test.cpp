// Every screen and every template, as it stands in content/, at every shape of phone. A new one is in it by itself.
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"
#include "engine/testing/player.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "game/data/scene_name.h"
#include "game/net/network_define.h"
#include "game/ui/widgets/scroll/scroll_grid_view_control_reuse_object.h"
#include "tests/support/errors.h"

namespace game {

static constexpr engine::Vec2 kPhones[] = {{1334, 750}, {2400, 1080}, {1334, 1000}};

// While a list scrolls, its first row of cells may lie wholly before the view. The others have to fill it.
static void ExpectFullLists(const std::string& where) {
  constexpr float kHeaderAndFooter = 80 + 96;
  for (const auto* list : engine::GameObject::Root().AllBelow<ScrollGridViewControlReuseObject>()) {
    const auto* grid = list->mLayout();
    if (!grid) continue;
    const float screen = list->object().GetAbove<engine::Canvas>()->object().RectSize().y - kHeaderAndFooter;
    const engine::Vec2 view = list->object().RectSize();
    const int rows = list->e_limitCount / std::max({1, grid->columns, grid->rows});
    EXPECT_GE((rows - 1) * list->mItemScale(), list->e_vertical ? std::min(view.y, screen) : view.x) << where << ": " << list->object().name;
  }
}

TEST(Content, EveryTemplateCanBeShownOnEveryPhone) {
  Network::NetworkDefine::Setup();   // some ask their server at once
  for (auto phone : kPhones) {
    for (auto& path : engine::AllTemplates()) {
      engine::Player player({.screen = phone});
      player.Show(path);
      player.RunSeconds(0.2);
      EXPECT_THAT(testing_support::TakeErrors(), testing::IsEmpty()) << path << " at " << phone.x << " x " << phone.y;
      ExpectFullLists(path);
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
      ExpectFullLists(std::string(scene));
    }
  }
}

}  // namespace game

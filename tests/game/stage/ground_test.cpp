#include "game/stage/ground.h"

#include <gtest/gtest.h>

#include "engine/motion/animator.h"
#include "engine/render/mesh.h"
#include "engine/render/texture.h"
#include "engine/scene/templates.h"
#include "engine/testing/player.h"

namespace game {

using engine::GameObject;

static double RedOf(const char* part) {   // of all that a part of the crowd wears, on average
  const engine::Pixels& picture = engine::FindObject(part)->Get<engine::MeshView>()->material->texture->Read();
  double sum = 0;
  for (size_t i = 0; i < picture.rgba.size(); i += 4) sum += picture.rgba[i] * (picture.rgba[i + 3] > 0);
  return sum / picture.rgba.size();
}

TEST(Ground, WearsTheClubsColorsAndCheers) {
  engine::Player player;
  engine::Create("Match/Ground", &GameObject::Root());
  auto& ground = *engine::FindComponent<Ground>();
  player.Run();
  const double before = RedOf("Crowd_A");
  ground.Dress({{1, 0, 0}, {1, 0.5f, 0}}, {{1, 0, 0.2f}, {1, 1, 1}});
  EXPECT_GT(RedOf("Crowd_A"), before + 1);
  const auto worn = [] { return engine::FindObject("Crowd_A")->Get<engine::MeshView>()->material->texture; };
  const auto red = worn();
  ground.Dress({{1, 0, 0}, {1, 0.5f, 0}}, {{1, 0, 0.2f}, {1, 1, 1}});
  EXPECT_EQ(worn(), red) << "nobody dresses twice for one match";

  ground.SetHour(Ground::Hour::Evening);
  EXPECT_TRUE(engine::FindObject("Evening"));
  EXPECT_FALSE(engine::FindObject("Afternoon"));

  auto highest = [&](const char* part) {
    float height = 0;
    for (int i = 0; i < 40; ++i) {
      player.Run();
      height = std::max(height, engine::FindObject(part)->placement().position.y);
    }
    return height;
  };
  ground.Cheer(Ground::Side::Guests);
  EXPECT_GT(highest("Guests_A"), 0.2f);
  EXPECT_LT(highest("Crowd_A"), 0.1f);
  ground.object().SetActive(false);   // joy ends even while nobody sees it
  player.RunSeconds(12);
  ground.object().SetActive(true);
  EXPECT_LT(highest("Guests_A"), 0.1f);
}

}  // namespace game

#include "game/render/avatar/kits.h"

#include <gtest/gtest.h>

#include "game/data/constants.h"
#include "game/session/game_state_manager.h"
#include "tests/support/real_tables.h"

namespace game {

using Session = GameStateManager;

TEST(Kits, OfOpponentsAreNeverThePlayersOwn) {
  engine::TemporaryFolder device;
  testing_support::SetUpTables({"items", "game_constants"});
  auto club = std::make_shared<UserData>();
  club->field_uniform_items = {51103, 52000, 53000, 54005, 55000};
  Session::mUserData.InitialData(club);
  Session::UpdateUserUniform();
  const int shirt = GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_SHIRT")->intValue;
  const int pants = GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_PANTS")->intValue;

  const UniformItemSet same{51103, 52003, 53005, 54001, 55000}, other{51207, 52003, 53005, 54001, 55000};
  EXPECT_EQ(Kit::LoadUniformTextureCommon(same, true)->rgba, Session::AtlasBodyTex({pants, shirt, 53005, 54001, -1}).rgba);
  EXPECT_EQ(Kit::LoadUniformTextureCommon(other, true)->rgba, Session::AtlasBodyTex({52003, 51207, 53005, 54001, -1}).rgba);
  EXPECT_EQ(Kit::LoadUniformTextureCommon(same, false)->rgba,
            Session::AtlasBodyTex({52003, 51103, 53005, 54001, 55000}).rgba) << "a keeper's stays";

  EXPECT_EQ(Kit::FastCreateUserUniformTexture(club->field_uniform_items, true)->rgba,
            Session::GetFeildPlayerBodyTexture(false)->rgba);
  EXPECT_NE(Kit::FastCreateUserUniformTexture(other, true)->rgba, Session::GetFeildPlayerBodyTexture(false)->rgba);
  Session::mUserData.ClearData();
}

}  // namespace game

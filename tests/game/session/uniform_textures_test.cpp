#include "game/session/uniform_textures.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "game/data/tables/item_tables.h"
#include "game/models/guild_item_tables.h"
#include "game/session/game_state_manager.h"
#include "tests/support/real_tables.h"

namespace game {

using engine::Pixels;
using Textures = UniformTextures;

static Pixels Plain(int width, int height, uint8_t shade) {
  Pixels picture(width, height);
  std::ranges::fill(picture.rgba, shade);
  return picture;
}
static int ShadeAt(const Pixels& picture, int x, int y) { return *picture.At(x, y); }

TEST(Uniforms, LieInTheirPlacesAndNowhereElse) {
  const Pixels atlas = Textures::AtlasBodyTex({Plain(128, 128, 1), Plain(400, 400, 2), Plain(64, 64, 3), Pixels(),
                                               Plain(64, 64, 5)}, Plain(256, 256, 9));
  EXPECT_EQ(ShadeAt(atlas, 0, 0), 1);
  EXPECT_EQ(ShadeAt(atlas, 127, 127), 1);
  EXPECT_EQ(ShadeAt(atlas, 0, 128), 2);
  EXPECT_EQ(ShadeAt(atlas, 255, 255), 2) << "what is too large is cut off";
  EXPECT_EQ(ShadeAt(atlas, 128, 0), 3);
  EXPECT_EQ(ShadeAt(atlas, 128, 64), 9) << "without shoes, the base is seen";
  EXPECT_EQ(ShadeAt(atlas, 192, 64), 5);
  EXPECT_EQ(Textures::AtlasBodyTex(Textures::PartIds{-1, -1, -1, -1, -1}).rgba, Plain(256, 256, 0).rgba);
}

static int Item(ItemAvatarPartType part) {
  for (const ItemData& item : ItemDataManager::AllData())
    if (item.avatar_part_type == part && item.avatar_player_type == PlayerAvatarType::FieldPlayer) return item.id;
  return -1;
}

TEST(Uniforms, OfAGuildKeepTheClubsOwnShoes) {
  engine::PrintFrom(engine::LogLevel::Error);
  testing_support::SetUpTables({"items", "guild_items"});
  auto club = std::make_shared<UserData>();
  club->field_uniform_items = {Item(ItemAvatarPartType::SHIRT), Item(ItemAvatarPartType::TROUSERS),
                               Item(ItemAvatarPartType::SOCKS), Item(ItemAvatarPartType::SHOES), 0};
  GameStateManager::mUserData.InitialData(club);
  GameStateManager::UpdateUserUniform();
  const Pixels own = *GameStateManager::GetFeildPlayerBodyTexture(false);
  EXPECT_NE(ShadeAt(own, 20, 200) + own.At(20, 200)[3], 0) << "a shirt";

  FieldGuildUniformItems guild;
  guild.shirt_guild_item_id = GuildItemsDataManager::MakeList({GuildItemsData::CLOTHING, 1})[0]->id;
  GameStateManager::UpdateGuildUniform(guild);
  const auto first = GameStateManager::GetFeildPlayerBodyTexture(true);
  GameStateManager::UpdateGuildUniform(guild);
  EXPECT_EQ(GameStateManager::GetFeildPlayerBodyTexture(true), first) << "it is worn already";
  const Pixels worn = *GameStateManager::GetFeildPlayerBodyTexture(true);
  EXPECT_TRUE(std::equal(worn.At(128, 80), worn.At(192, 80), own.At(128, 80))) << "the shoes";
  EXPECT_NE(worn.At(20, 200)[3], 0) << "the guild's shirt";
  EXPECT_EQ(worn.At(20, 20)[3], 0) << "it has no trousers of its own";

  club->field_uniform_items.shoes_item_id = 0;
  GameStateManager::UpdateUserUniform();
  GameStateManager::UpdateGuildUniform(guild);
  const Pixels barefoot = *GameStateManager::GetFeildPlayerBodyTexture(true);
  EXPECT_FALSE(std::equal(barefoot.At(128, 80), barefoot.At(192, 80), own.At(128, 80))) << "without shoes";
}

}  // namespace game

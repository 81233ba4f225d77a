// Questions about items that screens ask by their category.
#include "game/data/tables/item_tables.h"

#include <gtest/gtest.h>

#include "game/models/guild_item_tables.h"
#include "tests/support/real_tables.h"

namespace game {

using enum ItemCategoryId;

TEST(Items, AreFoundByTheirCategory) {
  testing_support::SetUpTables({"items", "item_efficacy", "limit_break_items"});
  const auto tickets = ItemDataManager::GetItemListFromCategoryID(EXP_UP_TICKET);
  ASSERT_GT(tickets.size(), 1u);
  // The index counts from 0 within the category, so 1 is the second ticket, and the size of the
  // list is already one too far.
  EXPECT_EQ(ItemDataManager::GetItemFromCategoryID(EXP_UP_TICKET, 1), tickets[1]);
  EXPECT_FALSE(ItemDataManager::GetItemFromCategoryID(EXP_UP_TICKET, int(tickets.size())));
  // A bool must reach an overload of its own: taken as the number 1 it would find tickets[1], as
  // above.
  EXPECT_FALSE(ItemDataManager::GetItemFromCategoryID(EXP_UP_TICKET, true)) << "no ticket of a scout";
  EXPECT_EQ(ItemDataManager::GetItemCountMaxFromCategoryID(BAZAAR), 0);
  EXPECT_GT(ItemEfficacyDataManager::GetItemEfficacyAmount(tickets[0]->id), 0);
  EXPECT_EQ(ItemEfficacyDataManager::GetItemEfficacyAmount(-1), 0);
  EXPECT_TRUE(LimitBreakItemDataManager::GetItem(1, 0));
}

TEST(Items, ThatBringExperienceSayHowMuch) {
  testing_support::SetUpTables({"items", "item_efficacy"});
  for (auto& effect : ItemEfficacyDataManager::AllDataToArray()) {
    if (effect->target != "experience") continue;
    std::string amount = std::to_string(effect->amount);
    // Descriptions write thousands with a comma, so 12000 is looked for as 12,000, and 500 as it
    // is. One comma is enough below a million.
    if (amount.size() > 3) amount.insert(amount.size() - 3, ",");
    EXPECT_NE(ItemDataManager::Get(effect->item_id)->description.find(amount), std::string::npos) << effect->item_id;
  }
}

TEST(Items, OfAGuildAreListedByPartAndPlayer) {
  testing_support::SetUpTables({"guild_items", "guild_initial_item_stacks"});
  const auto all = GuildItemsDataManager::MakeList({});
  // Items with the same seq may stand in either order; only a fall in seq fails.
  EXPECT_TRUE(std::ranges::is_sorted(all, {}, [](auto& item) { return item->seq; }));
  // The filter holds the category, the part and the player type, where 1 has to bring shirts for
  // goalkeepers alone.
  const GuildItemFilter keepers_shirts{GuildItemsData::CLOTHING, int(ItemAvatarPartType::SHIRT), 1};
  for (auto& shirt : GuildItemsDataManager::MakeList(keepers_shirts)) {
    EXPECT_EQ(shirt->avatar_player_type, PlayerAvatarType::GoalKeeper);
    EXPECT_FALSE(shirt->LoadTexture().empty());
  }
  // The same player type that narrows the shirts must not empty the list of emblems.
  const auto emblems = GuildItemsDataManager::MakeList({GuildItemsData::EMBLEM, 0, 1});
  ASSERT_FALSE(emblems.empty()) << "whoever plays";
  // Unlike the shirts, an emblem gives no texture names here.
  EXPECT_TRUE(emblems[0]->LoadTexture().empty());
  EXPECT_EQ(GuildInitialItemStacksDataManager::MakeListForGuildItemStack({GuildItemsData::CLOTHING})[0].category, 1);
}

}  // namespace game

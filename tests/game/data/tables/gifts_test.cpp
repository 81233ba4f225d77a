// Whatever is sold, swapped or won is of use to whoever gets it, and what pays for something can be got.
#include <gtest/gtest.h>

#include <regex>
#include <set>

#include "engine/device/files.h"
#include "game/data/tables/exchange_tables.h"
#include "game/data/tables/gacha_tables.h"
#include "game/data/tables/item_tables.h"
#include "server/tables.h"

namespace game {
namespace {

constexpr int kRematch = 31, kTrade = 71, kWhistle = 4;   // no screen asks for these

struct WithItem {
  int id = 0, item_id = 0;
  FIELDS(id, item_id)
};
// The items in a table's lists of awards, and in its column item_id.
std::set<int> ItemsIn(const std::string& table) {
  auto file = engine::ReadContent("tables/" + table + ".csv");
  const std::string text = file ? *file : engine::ReadContent("tables/" + table + ".en.csv").value();
  std::set<int> items;
  const std::regex award(R"re(""target_type"":2,""target_value"":(\d+))re");
  for (std::sregex_iterator each(text.begin(), text.end(), award), end; each != end; ++each) items.insert(std::stoi((*each)[1]));
  if (text.substr(0, text.find('\n')).find(",item_id,") == text.npos) return items;
  const server::Tables tables("content");
  for (const WithItem& row : tables.All<WithItem>(table)) items.insert(row.item_id);
  return items;
}

// All that clubs can come by.
std::set<int> Given() {
  std::set<int> given;
  for (const char* table : {"shop_items", "exchange_medals", "exchange_tickets", "missions", "jqx_login_bonus_items", "cup_awards",
                            "beginner_cup_awards", "challenge_cup_awards", "club_levels", "career_leagues", "career_areas",
                            "pvp_awards", "big_pvp_awards", "tutorials"}) {
    const std::set<int> items = ItemsIn(table);
    EXPECT_FALSE(items.empty()) << table;
    given.insert(items.begin(), items.end());
  }
  const server::Tables tables("content");
  const int item = tables.Constant("TARGET_TYPE_ITEM");
  for (const GachaUnitsData& lot : tables.All<GachaUnitsData>("kwt_gacha_units")) if (lot.target_type == item) given.insert(lot.target_value);
  return given;
}

TEST(Gifts, AreOfUse) {
  const std::set<int> given = Given();
  for (int useless : {kRematch, kTrade, kWhistle}) EXPECT_FALSE(given.contains(useless)) << useless;
  const server::Tables tables("content");
  for (const ExchangeTicketsData& swap : tables.All<ExchangeTicketsData>("exchange_tickets"))
    EXPECT_TRUE(given.contains(swap.exchange_ticket_item_id)) << "nobody ever has what pays for " << swap.name;
  for (const GachaSchedulesData& scout : tables.All<GachaSchedulesData>("kwt_gacha_schedules"))
    EXPECT_TRUE(!scout.ticket_item_category || given.contains(scout.view_have_ticket_type)) << "nobody ever has what pays for " << scout.name;
}

struct Wearer {
  int id = 0, emblem_item_id = 0;
  FIELDS(id, emblem_item_id)
};
TEST(Gifts, LeaveNothingThatNobodyGets) {
  constexpr int kPolished = 102, kBlueBoots = 132, kGoldenBoots = 133;   // sold elsewhere for money; worn by those whom scouts meet
  std::set<int> known = Given();
  known.insert({kRematch, kTrade, kWhistle, kPolished, kBlueBoots, kGoldenBoots});
  const server::Tables tables("content");
  for (const Wearer& club : tables.All<Wearer>("npc_clubs")) known.insert(club.emblem_item_id);
  for (const ItemData& item : tables.All<ItemData>("items")) known.insert(item.substitute_item_id);   // in some countries
  for (const ItemData& item : tables.All<ItemData>("items"))
    if (item.category != ItemCategoryId::COACH) EXPECT_TRUE(known.contains(item.id)) << item.id << ", " << item.name;   // nobody lends coaches
}

}  // namespace
}  // namespace game

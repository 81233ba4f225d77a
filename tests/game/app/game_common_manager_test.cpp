// What nearly every screen uses.
#include "game/app/game_common_manager.h"

#include <algorithm>

#include <gtest/gtest.h>

#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/ui/image.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/models/owned_footballer_data.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "tests/support/real_tables.h"

namespace game {

using Common = GameCommonManager;

struct ScreenHelpers : testing::Test {
  engine::TemporaryFolder device;
  engine::GameObject* object = nullptr;
  engine::Image* image = nullptr;
  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    engine::Device::Set({});
    SaveDataManager::SetData({.m_languageID = 2, .region_id = 1});
    testing_support::SetUpTables({"game_constants", "items", "nationalities", "pc_footballer_specialties",
                                  "pc_footballers", "max_footballers", "substitute_items", "substitute_footballers",
                                  "region_groups"});
    object = &engine::GameObject::Make("Picture");
    image = &object->Add<engine::Image>();
  }
  void TearDown() override { engine::World::Clear(); }
};

TEST_F(ScreenHelpers, CountPlaces) {
  for (auto [rank, told] : {std::pair{1, "1st"}, {2, "2nd"}, {3, "3rd"}, {21, "21st"}, {101, "101st"}, {11, "11th"},
                            {112, "112th"}, {0, "0th"}, {4, "4th"}})
    EXPECT_EQ(Common::GetRankString(rank), told);
}

TEST_F(ScreenHelpers, StopCountersAtWhatTheyHold) {
  using enum Common::CounterType;
  EXPECT_EQ(Common::GetCounterString(MONEY, 999'999), "999999");
  EXPECT_EQ(Common::GetCounterString(MONEY, 1'000'000'000), "999999999+");
  EXPECT_EQ(Common::GetCounterString(MEDAL, 1'000'000), "999999");
  EXPECT_EQ(Common::GetCommaString(1'234'567), "1,234,567");
  TextDataManager::Instance().Setup("id,text_key,text\n1,MSG_COMMON_T_COMMA_FORMAT,{0:N2}\n", 1);
  for (auto [number, told] : {std::pair{1234.5678, "1,234.56"}, {-1.239, "-1.23"}, {1.15, "1.15"},
                              {25e9, "25,000,000,000.00"}})
    EXPECT_EQ(Common::GetCommaString(number), told);
}

TEST_F(ScreenHelpers, TellTimesAsThePlayersClockDoes) {
  const std::string year = FormatDate(static_cast<int64_t>(GameTime::GetCurrentTime()), "yyyy");
  EXPECT_EQ(Common::GetPeriod(year + "-06-03 17:05:00"), "3 Jun 18:05");
  EXPECT_EQ(Common::GetPeriod("2019-06-03 17:05:00"), "3 Jun 2019 18:05") << "of another year";
  EXPECT_EQ(Common::GetPeriod("soon"), "");
  EXPECT_EQ(Common::GetYMDHMS(), "d MMM yyyy H:mm:ss");
  TextDataManager::Instance().Setup("id,text_key,text\n1,MSG_COMMON_DAYS_03,\n", 1);
  EXPECT_EQ(Common::GetYMD(Common::YMDType::ADD_DAY_OF_WEEK), "yyyy/MM/dd (ddd)");
}

TEST_F(ScreenHelpers, CleanWhatPlayersType) {
  for (const char* nothing : {"", "   ", "\uFF3F_", ",,,", "..", " \u3000"})
    EXPECT_FALSE(Common::IsStringWordCheck(nothing));
  for (const char* name : {"_a", "a b", "._"}) EXPECT_TRUE(Common::IsStringWordCheck(name));
  EXPECT_EQ(Common::ConvertFootballerNameString(std::string(30, 'a')), std::string(20, 'a'));
  EXPECT_EQ(Common::ConvertClubNameString(std::string(30, 'a')), std::string(24, 'a'));
  EXPECT_EQ(Common::ConvertNameString("\u7530\u4E2D\nA", 2, false), "\u7530\u4E2D");
  EXPECT_EQ(Common::ConvertChatNameString("ab-1cd"), "AB1");
  EXPECT_EQ(Common::ConvertChatNameString("\u7530\u4E2D"), "");
  EXPECT_EQ(Common::StringPageConcat({"a", "b"}), "a#%$p#b");
}

TEST_F(ScreenHelpers, PutPicturesOnObjects) {
  EXPECT_TRUE(Common::SetRankingIconImage(object, 1));
  EXPECT_EQ(image->sprite, "Common/Window/RankingIcon00");
  for (int ranking : {0, 4, 100}) {
    EXPECT_TRUE(Common::SetRankingIconImage(object, ranking));
    EXPECT_EQ(image->sprite, "Common/Window/RankingIconBase");
  }
  for (int rarity : {0, 8}) EXPECT_FALSE(Common::SetRarityImage(object, rarity));
  EXPECT_EQ(image->sprite, "Common/Window/RankingIconBase") << "nothing changes";
  EXPECT_TRUE(Common::SetRarityImage(object, 7));
  EXPECT_FALSE(Common::SetPositionImage(object, FootballerPositionType::Non));
  EXPECT_TRUE(Common::SetPositionImage(object, FootballerPositionType::GK));
  EXPECT_TRUE(Common::SetNationalityImage(object, 1));
  EXPECT_EQ(image->sprite, "bundles/flag1/flag_jp");
  EXPECT_FALSE(Common::SetItemImage(nullptr, 1));
  EXPECT_FALSE(Common::SetEmblemItemImage(object, -5));
  EXPECT_FALSE(image->enabled());
  EXPECT_FALSE(Common::SetRarityShortImage(object, -5));
  EXPECT_FALSE(object->active_self());
}

TEST_F(ScreenHelpers, FindThePictureOfEveryItem) {
  for (const ItemData& item : ItemDataManager::AllData())
    EXPECT_TRUE(Common::SetItemImage(object, item.id)) << item.id << " " << item.name << ": " << item.LoadIcon();
}

TEST_F(ScreenHelpers, AskATableOncePerPicture) {
  Common::TextureCache cache;
  int asked = 0;
  auto set = [&](engine::GameObject* on, int rarity) { return ++asked, Common::SetRarityImage(on, rarity); };
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(Common::SetImageByDict(cache, object, 2, set));
  EXPECT_FALSE(Common::SetImageByDict(cache, object, 9, set));
  EXPECT_EQ(asked, 2);

  engine::GameObject& cell = engine::GameObject::Make("Cell");
  auto& raw = cell.Add<engine::RawImage>();
  Common::TextureCache flags;
  ASSERT_TRUE(Common::SetNationalityImage(flags, &cell, 1));
  const auto flag = raw.texture;
  Common::ImageDestroy(&cell);
  EXPECT_FALSE(raw.texture);
  EXPECT_TRUE(Common::SetNationalityImage(flags, &cell, 1));
  EXPECT_EQ(raw.texture, flag);

  Common::TextureCache emblems;
  const auto items = ItemDataManager::AllData();
  const int emblem = std::ranges::find(items, ItemCategoryId::EMBLEM, &ItemData::category)->id;
  for (int i = 0; i < 2; ++i) {
    EXPECT_FALSE(Common::SetEmblemItemImage(emblems, &cell, -5));
    EXPECT_FALSE(raw.enabled()) << "a club without one";
    EXPECT_TRUE(Common::SetEmblemItemImage(emblems, &cell, emblem));
    EXPECT_TRUE(raw.enabled());
  }
}

TEST_F(ScreenHelpers, AllowTradesUpToARarity) {
  EXPECT_TRUE(Common::IsCanTrade(true, 6));
  EXPECT_FALSE(Common::IsCanTrade(true, 7));
  EXPECT_FALSE(Common::IsCanTrade(false, 1));
  EXPECT_FALSE(Common::IsCanTrade(nullptr));
}

TEST_F(ScreenHelpers, ShowWhatStandsInForAnAward) {
  SubstituteItemDataManager::Instance().Setup(
      "id,item_id,public_region_group,substitute_item_id,can_display\n1,31,99,1,0\n2,3,99,123456,0\n3,4,0,1,0\n", 1);
  for (auto [item, shown] : {std::pair{31, 1}, {3, 3}, {4, 4}, {1, 1}})
    EXPECT_EQ(Common::GetSubsutituteAwardItem({2, item, 5}).target_value, shown);
  EXPECT_EQ(Common::GetSubsutituteID(5, 31), 31) << "a formation";
}

TEST_F(ScreenHelpers, LeadToTheStore) {
  engine::Device::Set({.store_page = "https://store.example/scarf"});
  for (auto [told, opened] : {std::pair{"https://new.example/scarf", "https://new.example/scarf"},
                              {"file:///etc/passwd", "https://store.example/scarf"},
                              {"", "https://store.example/scarf"}}) {
    GameStateManager::mUpdateLocation(told);
    Common::OpenUpdateURL();
    EXPECT_NE(engine::Device::Asked().back().find(opened), std::string::npos) << engine::Device::Asked().back();
  }
}

}  // namespace game

/*
 * Tries out the small tables one by one: forbidden words, medal products, rewards for
 * advertisements, demos, texts on boards, stages and terms of use. Most tests load a few rows and
 * ask for what fits the club, the clock or the client; others read the real tables. The fixture
 * stops the clock at a fixed moment, and the dates in the rows are chosen around it. The tables
 * are shared, so rows have to be loaded before a question is asked.
 */
#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "engine/render/texture.h"
#include "game/data/tables/advertise_tables.h"
#include "game/data/tables/exchange_tables.h"
#include "game/data/tables/ng_word_data_manager.h"
#include "game/data/tables/small_tables.h"
#include "game/features.h"
#include "game/models/pc_footballer_data.h"
#include "game/save/save_data.h"
#include "tests/game/data/bundles/bundles_world.h"
#include "tests/support/real_tables.h"

using namespace game;

namespace {

struct SmallTables : testing::Test {
  engine::TemporaryFolder device;
  void SetUp() override { GameTime::device_clock = [] { return 1'000'000.0; }; }   // 12 January 1970, 13:46:40
};

TEST_F(SmallTables, ForbidWords) {
  ASSERT_TRUE(NgWordDataManager::Instance().Setup("word,ng_check_type\n@ mild ones\nbad,1\nrude,0\néel,0\n", 1));
  // A word of type 1 counts only when it stands alone, so "so bad" fails and "sobad" passes. A
  // word of type 0 counts anywhere, even with spaces or a soft hyphen inside. Capitals, accented
  // ones too, and full-width letters don't hide a word, and the wide space separates words like a
  // plain one.
  const std::pair<const char*, bool> cases[] = {
      {"", true},       {"so bad", false}, {"SO BAD", false}, {"sobad", true}, {"so\u3000bad", false},
      {"xrudex", false}, {"R u D e", false}, {"ru de\u3000", false}, {"rud", true}, {"ÉEL United", false},
      {"ＲＵＤＥ", false}, {"so ｂａｄ", false}, {"ru\u00adde", false}};
  for (auto [name, valid] : cases) EXPECT_EQ(NgWordDataManager::IsValid(name), valid) << name;
}

TEST_F(SmallTables, LeaveEveryFootballerHisName) {
  testing_support::SetUpTables({"ng_words"});
  for (auto [name, valid] : {std::pair{"Shit United", false}, {"F u c k ers", false}, {"official", false},
                             {"Yamashita", true}, {"Ignazio", true}, {"Scunthorpe", true}, {"Arsenio", true}})
    EXPECT_EQ(NgWordDataManager::IsValid(name), valid) << name;
  // The second table takes the place of the first, so the names are checked in one language at a
  // time.
  for (const std::string language : {"en", "ja"}) {
    const std::string table = *engine::ReadFile("content/tables/pc_footballers." + language + ".csv");
    ASSERT_TRUE(PcFootballerDataManager::Instance().Setup(table, 1));
    const auto footballers = PcFootballerDataManager::AllData();
    ASSERT_FALSE(footballers.empty());
    for (auto& one : footballers) EXPECT_TRUE(NgWordDataManager::IsValid(one.name)) << one.name;
  }
}

TEST_F(SmallTables, TellOfNewProducts) {
  auto is_new = [](std::string limit_level, std::string start, std::string end) {
    // The leading 1 of the row, its id, is at the end of the header string below. The arguments
    // fill limit_level, start_at and end_at.
    const std::string row = ",a,1,[],,1,,0," + limit_level + ",0,0,0," + start + "," + end + "\n";
    EXPECT_TRUE(ExchangeMedalDataManager::Instance().Setup(
        "id,name,exchange_num,exchange_items,description,seq,image,assetbundle_no,limit_level,limit_number,"
        "exchange_type,time_zone_type,start_at,end_at\n1" + row, 1));
    return ExchangeMedalDataManager::IsNewProductExists();
  };
  // This is midnight on 2 January 1970. A product that starts at that very second isn't new, but
  // one that starts a second later is.
  SaveDataManager::Data().m_MedalTradeLastOpenedUtcTimeStr.seconds = 86400;
  ask::session.club_level = [] { return 10; };
  EXPECT_FALSE(is_new("0", "1970-01-02 00:00:00", "1971-01-01"));
  EXPECT_TRUE(is_new("0", "1970-01-02 00:00:01", "1971-01-01"));
  // The club has level 10, so a limit of 10 lets it in and 9 doesn't; a limit of 0 is none at all.
  EXPECT_TRUE(is_new("10", "1970-01-02 00:00:01", "1971-01-01"));
  EXPECT_FALSE(is_new("9", "1970-01-02 00:00:01", "1971-01-01"));
  // The clock stands at 12 January, so this product is already over, and the next hasn't begun.
  EXPECT_FALSE(is_new("0", "1970-01-02 00:00:01", "1970-01-10"));
  EXPECT_FALSE(is_new("0", "1970-01-20", "1971-01-01"));
  // A product with an unreadable date isn't offered as new, whichever end is unreadable.
  EXPECT_FALSE(is_new("0", "soon", "1971-01-01"));
  EXPECT_FALSE(is_new("0", "1970-01-02 00:00:01", "never"));
}

TEST_F(SmallTables, KeepTheRewardsBeforeABrokenOne) {
  struct Case { const char* json; size_t count; };
  // The quotes are doubled because the list is one quoted cell of the CSV. The second reward lacks
  // its value, so the list ends with the first. A cell that can't be read gives an empty list, and
  // the row still loads.
  for (auto [json, count] : {Case{R"([{""target_type"":2,""target_value"":5,""cnt"":1},{""target_type"":2}])", 1},
                             Case{"[]", 0}, Case{"nonsense", 0}}) {
    ASSERT_TRUE(AdRewardsDataManager::Instance().Setup(
        "id,ad_type,rewards,reward_limit,interval,publisher_flag\n1,4,\"" + std::string(json) + "\",1,1,1\n", 1));
    EXPECT_EQ(AdRewardsDataManager::GetAdRewardData(4)->award_item_list.size(), count) << json;
  }
  EXPECT_FALSE(AdRewardsDataManager::GetAdRewardData(5));
}

TEST_F(SmallTables, TakeIconsFromTheirBundles) {
  // The number 3 in the file's name is the product's assetbundle_no, and its image names the
  // picture inside. A wrong name or a number without a file gives no icon.
  engine::WriteFile(Utility::GetCachePath() + "item_medal3.ast",
                    testing_bundles::MakeBundle("orange", testing_bundles::Picture(5)));
  ExchangeMedalData product;
  product.assetbundle_no = 3;
  product.image = "orange";
  ASSERT_TRUE(product.LoadIcon());
  EXPECT_EQ(product.LoadIcon()->width(), 5);
  product.image = "lemon";
  EXPECT_FALSE(product.LoadIcon());
  product.assetbundle_no = 4;
  EXPECT_FALSE(product.LoadIcon());
  engine::World::Clear();
}

TEST_F(SmallTables, ShowDemosInTheirKits) {
  GameTime::device_clock = [] { return 1'780'000'000.0; };   // May 2026
  testing_support::SetUpTables({"advertise_demos"});
  auto demos = AdvertiseDemoDataManager::Instance().GetDataList(1);
  ASSERT_FALSE(demos.empty());
  for (auto& demo : demos)
    for (auto& part : demo->pc_footballers) {
      ASSERT_FALSE(part.empty()) << demo->id;
      // The values 3 and 9 are there to show what the call changes: the shirt's colour goes to 0
      // and the shoes' to 5, while the number stays 9.
      UniformAvatarInfomation worn{.shirt_color_id = 3, .number_id = 9};
      AdvertiseDemoDataManager::SettingUniformAvatarInfomation(worn, part[0], PlayerAvatarType::GoalKeeper);
      EXPECT_EQ(worn.shirt_id, part[0].shirt_item_id);
      EXPECT_GT(part[0].pc_footballer_id, 0);
      EXPECT_EQ(std::tuple(worn.shirt_color_id, worn.shoes_color_id, worn.number_id), std::tuple(0, 5, 9));
    }
}

TEST_F(SmallTables, WriteOnTheBoardsWhatIsMeantForTheClub) {
  ASSERT_TRUE(AdvertiseTextDataManager::Instance().Setup(
      "id,region_group,division_id,seq,text,time_zone_type,start_at,end_at\n"
      "1,0,0,0,any,0,1970-01-01,1971-01-01\n2,0,1,2,first,0,1970-01-01,1971-01-01\n"
      "3,0,2,1,other,0,1970-01-01,1971-01-01\n4,0,0,1,over,0,1970-01-01,1970-01-02\n", 1));
  std::vector<std::string> any, ordered;
  // Row 1 has division 0 and goes to the first list, row 2 has the club's division and goes to the
  // second. Row 3 is for division 2, and row 4 ended on 2 January.
  AdvertiseTextDataManager::GetMessageDataList(1, &any, &ordered);
  EXPECT_EQ(any, std::vector<std::string>{"any"});
  EXPECT_EQ(ordered, std::vector<std::string>{"first"});
  // A caller may leave out either list.
  AdvertiseTextDataManager::GetMessageDataList(1, nullptr, nullptr);
}

TEST_F(SmallTables, ListStagesByTheirIds) {
  // The rows come as 3, 1, 2 and must be listed as 1, 2, 3.
  UnlockContentDataManager::Instance().Setup("id,club_level,total_team_power\n3,9,0\n1,1,0\n2,5,0\n", 1);
  std::string ids;
  for (auto& stage : UnlockContentDataManager::MakeList()) ids += std::to_string(stage->id);
  EXPECT_EQ(ids, "123");
}

TEST_F(SmallTables, BreakTheTermsIntoLines) {
  UseAgreementDataManager::Instance().Setup("id,region_group,client_type,text\n1,0,0,a\\nb\n2,0,1,other phones\n", 1);
  // Row 2 is for another client type. The written line break stays inside the one string and
  // doesn't split it in two.
  EXPECT_EQ(UseAgreementDataManager::GetStrList(), std::vector<std::string>{"a\nb"});
}

}  // namespace

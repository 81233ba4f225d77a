/*
 * Fills the tables of tips, help, tutorials and regions with rows written here or read from the
 * content folder, then asks what a player would be shown. The fixture first sets the player's
 * region, and rows for another region group or client must stay out of the answers. The tables are
 * shared instances, so a test loads its own rows before it asks.
 */
#include <algorithm>

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/data/tables/guide_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/save/save_data.h"
#include "tests/support/real_tables.h"

using namespace game;

namespace {

struct Guide : testing::Test {
  engine::TemporaryFolder device;
  void SetUp() override {
    SaveDataManager::Data().region_id = 81;
    // Region 81 is in group 3 and region 44 in group 4. So rows of group 3 or 0 fit the player in
    // the tests below, and rows of group 4 don't.
    ASSERT_TRUE(RegionGroupDataManager::Instance().Setup("id,region_group,region_id\n1,3,81\n2,4,44\n", 1));
  }
  static void SetTips(const std::string& rows) {
    ASSERT_TRUE(TipsDataManager::Instance().Setup(
        "id,region_group,client_type,tips_type,tips_qa_type,seq,text_key\n" + rows, 1));
  }
  // The ids that come up after `previous`, of many tries.
  static std::set<int> After(int previous) {
    std::set<int> seen;
    // The choice is random, so it is repeated until a possible tip is all but sure to come up. If
    // three tips were equally likely, 200 tries would miss one of them about once in 10^35 runs.
    for (int i = 0; i < 200; ++i) {
      int id = 0;
      std::string key = TipsDataManager::GetDataRandom(previous, id, 1);
      EXPECT_EQ(key, id < 0 ? "" : "T" + std::to_string(id));
      seen.insert(id);
    }
    return seen;
  }
};

TEST_F(Guide, TellsTheAnswerAfterItsQuestionAndThenSomethingElse) {
  // Columns five and four matter most: T2 is a question, T3 its answer, T4 has a type that isn't
  // asked for, T5 is for another region group. T6 has type 3 and still fits.
  SetTips("1,0,0,1,0,0,T1\n2,0,0,1,1,0,T2\n3,0,0,1,2,0,T3\n4,0,0,2,0,0,T4\n5,4,0,1,0,0,T5\n6,3,0,3,0,0,T6\n");
  EXPECT_EQ(After(-1), (std::set{1, 2, 6}));
  EXPECT_EQ(After(1), (std::set{2, 6}));
  EXPECT_EQ(After(2), std::set{3});
  // After the answer neither it nor its question, 2, comes again.
  EXPECT_EQ(After(3), (std::set{1, 6}));
}

TEST_F(Guide, HasNoTipWhenNoneFits) {
  SetTips("1,0,0,1,0,0,T1\n2,0,0,2,0,0,T2\n");
  EXPECT_EQ(After(1), std::set{-1});
  SetTips("1,0,0,1,2,0,T1\n2,0,0,1,1,0,T2\n");   // an answer first, a question last
  // The answer stands before the question here, and no row follows the question, so nothing can
  // come after 2.
  EXPECT_EQ(After(2), std::set{-1});
  EXPECT_EQ(After(1), std::set{2});
  SetTips("1,0,0,1,0,0,T1\n");
  EXPECT_EQ(After(-1), std::set{-1});
}

TEST_F(Guide, HelpsWithWhatThePlayerHas) {
  ASSERT_TRUE(HelpMenuDataManager::Instance().Setup(
      "id,region_group,client_type,help_scale_type,parent_help_menu_id,text,seq\n"
      "1,0,0,1,0,All,1\n2,3,2,3,1,Here,2\n3,4,0,3,1,Elsewhere,3\n4,0,1,3,1,Other phones,4\n", 1));
  // Row 3 is for region group 4 and row 4 for client type 1, which leaves rows 1 and 2.
  EXPECT_EQ(HelpMenuDataManager::AllDataToArray().size(), 2u);
  auto below = HelpMenuDataManager::GetSubMenuList(1);
  ASSERT_EQ(below.size(), 1u);
  EXPECT_EQ(below[0]->text, "Here");
  EXPECT_FALSE(HelpMenuDataManager::GetData(3));
}

TEST_F(Guide, HasSomethingToSayOnEveryPage) {
  auto read = [](IManagerBase& table, const char* file) {
    ASSERT_TRUE(table.Setup(*engine::ReadFile(std::string("content/tables/") + file + ".csv"), 1)) << file;
  };
  read(TipsDataManager::Instance(), "tips");
  read(HelpMenuDataManager::Instance(), "help_menus.en");
  read(HelpTextDataManager::Instance(), "help_texts.en");
  const auto tips = TipsDataManager::GetDataRandomList(1);
  ASSERT_FALSE(tips.empty());
  EXPECT_EQ(std::ranges::count(tips, TipsData::TipsType::Quation, [](auto& tip) { return tip->tips_qa_type; }),
            std::ranges::count(tips, TipsData::TipsType::Answer, [](auto& tip) { return tip->tips_qa_type; }));
  const auto menus = HelpMenuDataManager::AllDataToArray();
  ASSERT_FALSE(menus.empty());
  for (auto& menu : menus) {
    // A page needs texts of its own, and any other menu needs menus below it, or the player would
    // open something empty.
    const bool is_page = menu->help_scale_type == HelpDefine::SMALL_CATEGORY;
    EXPECT_FALSE(is_page ? HelpTextDataManager::GetHelpTextDataList(menu->id).empty()
                         : HelpMenuDataManager::GetSubMenuList(menu->id).empty()) << menu->text;
  }
}

TEST_F(Guide, ShowsItsPagesInOrder) {
  ASSERT_TRUE(SimpleTutorialsDataManager::Instance().Setup(
      "id,group,seq,image,assetbundle_no,text\n1,7,2,b,1,two\n2,6,1,x,1,x\n3,7,1,a,1,one\\nline\n", 1));
  auto pages = SimpleTutorialsDataManager::GetSimpleTutorialsDataGroup(
      SimpleTutorial::Define::SimpleTutorialGroup::UNION_CUP_GUIDE);
  ASSERT_EQ(pages.size(), 2u);
  // Rows 1 and 3 are of the group asked for. Row 3 comes first because its seq is 1, and the
  // backslash and n written in its text have become a line break.
  EXPECT_EQ(pages[0]->text, "one\nline");
}

// Screens compare the club's step with others by their ids.
TEST_F(Guide, LeadsThroughStepsThatRise) {
  testing_support::SetUpTables({"tutorials"});
  // Starting from 0 makes the first id positive. Two labels with the same id fail too.
  int last = 0;
  for (auto label : TutorialData::Define::EventFlagLabel) {
    int id = TutorialsDataManager::GetIdFromName(label);
    EXPECT_GT(id, last) << label;
    last = id;
  }
}

}  // namespace

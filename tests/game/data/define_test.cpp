#include <array>
#include <set>

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/data/asset_bundle_data_manager.h"
#include "game/data/constants.h"
#include "game/data/data_define.h"
#include "game/data/match_scene_define.h"
#include "game/data/packing/table_sources.h"
#include "game/data/string_format.h"
#include "game/data/tables/region_tables.h"
#include "game/data/tables/scene_tables.h"

using namespace game;

// Managers and list entries are paired by index alone, so a table added to one of them at another
// place than in the other shifts every later pair and fails here by name.
TEST(AllTables, HaveManagersThatAgreeWithTheList) {
  auto managers = DataDefine::AllManager();
  ASSERT_GE(managers.size(), 137u);   // new ones come last
  for (size_t i = 0; i < managers.size(); ++i) {
    auto& table = DataDefine::All()[i];
    EXPECT_EQ(managers[i]->DatabaseName(), table.name);
    EXPECT_EQ(managers[i]->IsDefineLanguage(), table.IsByLanguage()) << table.name;
  }
  // These positions are pinned: a table put in front or in the middle would move them, and with
  // them the numbers that IsBootDB and IsStayDB take.
  EXPECT_EQ(DataDefine::IndexOf("text_resources"), 0);
  EXPECT_EQ(DataDefine::IndexOf("big_pvp_entry_presents"), 132);
  EXPECT_TRUE(DataDefine::IsBootDB(100) && !DataDefine::IsStayDB(100)) << "tutorials";
}

// Reads the game's own tables. The path is relative, so the test has to run from the folder that
// holds "content".
TEST(AllTables, OfTheGameAreSound) {
  std::vector<std::string> complaints;
  auto sources = TableSources::Read("content", complaints);
  // Comparing with an empty list, rather than asking for its size, makes a failure print the
  // complaints themselves.
  EXPECT_EQ(complaints, std::vector<std::string>());
  // Having no complaints says little if hardly any links were read, hence the lower bound.
  EXPECT_GT(sources.links, 400);
}

TEST(AllTables, AreRefusedWithFileLineAndColumn) {
  engine::TemporaryFolder folder;
  engine::PrintFrom(engine::LogLevel::Error);
  auto write = [&](const std::string& file, const std::string& text) {
    engine::WriteFile(folder.path() + "/" + file, text);
  };
  write("tables/region_groups.csv", "id,region_group,region_id\n1,2,99\n@ no row\n3,x,1\n");
  write("tables/phase_groups.csv", "id,hometown_id\r\n1,\n");
  write("tables/regions.csv", "id\n1\n");
  write("tables/top_banners.en.csv", "id,end_at,seq\n1,2027-02-28 23:59:59,1\n2,2027-02-29 23:59:59,1\n3,,1\n");
  // The column takes a JSON list as well as the short form with bars: 7|8 is checked as two items,
  // and the complaint names the one that fails. Row 2 has no counterpart in the Japanese file
  // below, which is a complaint of its own.
  write("tables/leagues.en.csv", "id,rules\n1,\"[{\"\"item\"\":5}]\"\n2,7|8\n");
  write("tables/items.en.csv", "id,category\n7,2\n8,2\n9,3\n");
  write("tables/item_efficacy.csv", "id,item_id,target,category,amount\n1,7,match_point,2,1\n");
  write("tables/leagues.ja.csv", "id,rules\n1,2\n");
  // The third column holds the value that stands for "no link". For leagues it is 7, so of the
  // cell 7|8 only the 8 has to be found in region_groups. The last link names a column that
  // leagues doesn't have, and is reported at its own line, 4.
  write("tables/links.csv",
        "from_table,from_column,empty,to_table,to_column\nregion_groups,region_id,1,region_groups,id\n"
        "leagues,rules[].item,7,region_groups,id\nleagues,gone,,region_groups,id\n");
  write("texts/a.csv", "key,en,ja\nA,x,y\nA,x,y\nB,,y\n");
  write("texts/b.csv", "C,x,y\nD,x,y\n");
  std::vector<std::string> complaints;
  TableSources::Read(folder.path(), complaints);
  // Each entry is only the beginning of a complaint, and others may stand beside it: the faulty
  // files cause more complaints than are listed here.
  for (const char* expected : {
           "tables/region_groups.csv:4, column region_group: fail set source=[x]",
           "tables/region_groups.csv:2, column region_id: 99 is not in region_groups.id",
           "tables/phase_groups.csv:1: a carriage return",
           "tables/phase_groups.csv:2, column hometown_id",
           "tables/regions.csv: no table has this name",
           "tables/top_banners.en.csv:3, column end_at: 2027-02-29 23:59:59 is no time",
           "tables/leagues.en.csv:2, column rules: 5 is not in region_groups.id",
           "tables/leagues.en.csv:3, column rules: 8 is not in region_groups.id",
           "tables/leagues.en.csv:3, column id: 2 is missing in tables/leagues.ja.csv",
           "tables/links.csv:4, column from_column: no leagues.gone",
           "tables/items.ja.csv: this file is missing",
           "tables/items.en.csv:3, column id: item_efficacy doesn't say what 8 does",
           "texts/a.csv:3, column key: A stands twice",
           "texts/a.csv:4, column en: B has no text",
           "texts/b.csv:1: the first line must be key,en,ja"})
    EXPECT_TRUE(std::any_of(complaints.begin(), complaints.end(), [&](auto& c) { return c.starts_with(expected); }))
        << expected;
}

// Every club has somebody to play each day, and one number says who goes up.
TEST(AllTables, HaveLeaguesThatAddUp) {
  const engine::TemporaryFolder folder;
  // Builds the last cell of a row together with its line end. The cell holds JSON, so it is quoted
  // and the quotes inside are doubled, as CSV wants it.
  const auto star = [](int type, int value) {
    return ",\"[{\"\"league_evaluation_type\"\":1,\"\"condition_type\"\":" + std::to_string(type) + ",\"\"condition_value\"\":" + std::to_string(value) + "}]\"\n";
  };
  engine::WriteFile(folder.path() + "/tables/career_leagues.en.csv",
                    "id,unlock_league_id,official_game_num,league_awards\n1,0,7" + star(6, 12) + "2,1,6" + star(6, 12) +
                        "3,2,5" + star(1, 4) + "4,0,5" + star(2, 2));
  // League 2 breaks two rules here: its next_class is 0 although career league 3 is unlocked by
  // it, and its 10 points differ from the 12 its first star asks for. League 1 agrees in both,
  // with 2 and 12.
  engine::WriteFile(folder.path() + "/tables/leagues.en.csv", "id,next_class,promotion_point\n1,2,12\n2,0,10\n3,0,8\n4,0,0\n");
  std::vector<std::string> complaints;
  TableSources::Read(folder.path(), complaints);
  // Counts by prefix, so the argument starts with the line number and may stop anywhere in the
  // message. Complaints about other files, such as the missing languages, don't count.
  const auto count = [&](const std::string& line) {
    return std::ranges::count_if(complaints, [&](auto& each) { return each.starts_with("tables/career_leagues.en.csv:" + line); });
  };
  // Seven and five games pass; the six of league 2 don't.
  EXPECT_EQ(count("3, column official_game_num: an even number"), 1);
  EXPECT_EQ(count("3, column id: leagues.next_class"), 1) << "it leads to the third";
  EXPECT_EQ(count("3, column league_awards: the first star takes the points of leagues.promotion_point, 10"), 1);
  // League 3 needs 8 points, but its first star has condition type 1 instead of the 6 that goes
  // with points. League 4 has a promotion_point of 0, so its star of type 2 is accepted below.
  EXPECT_EQ(count("4, column league_awards"), 1);
  for (const char* sound : {"2, column official", "2, column league", "4, column official", "5, column official", "5, column league"})
    EXPECT_EQ(count(sound), 0) << sound;
}

TEST(AllTables, GiveWhatThereIsAndTheBestToTheFirst) {
  const engine::TemporaryFolder folder;
  const auto write = [&](const char* table, const std::string& text) {
    engine::WriteFile(folder.path() + "/tables/" + table + ".csv", text);
  };
  // Turns triples of kind, id and count into one quoted JSON cell that ends its row, with a comma
  // before each entry but the first.
  const auto things = [](std::vector<std::array<int, 3>> all) {
    std::string cell;
    for (auto [kind, id, count] : all)
      cell += (cell.empty() ? "" : ",") + ("{\"\"target_type\"\":" + std::to_string(kind)) + ",\"\"target_value\"\":" + std::to_string(id) + ",\"\"cnt\"\":" + std::to_string(count) + "}";
    return ",\"[" + cell + "]\"\n";
  };
  // These few rows are all that presents can point at: items 7 and 105, footballer 1 and nickname
  // 3. The constant makes 105 the goal token.
  write("items.en", "id,name\n7,Tea\n105,Token\n");
  write("pc_footballers.en", "id,name\n1,Akiba\n");
  write("nicknames.en", "id,name\n3,Heroes\n");
  write("game_constants", "id,name,value\n1,GOAL_TOKEN_ITEM_ID,105\n");
  // Only the first row is sound. Item 7 exists, yet it is no goal token for kind 6 and no
  // footballer for kind 1, so the kind decides in which table an id is looked up.
  write("big_pvp_entry_presents", "id,pattern_id,item_type,item_id,item_count\n1,1,6,105,2\n2,1,6,7,2\n3,1,1,7,1\n4,1,9,7,1\n");
  // In group 8 the second place gets 12 of item 105 and the first only 11, and the third row
  // starts at place 4 where 3 is due. Group 9 has a gap from 1 to 5 and gives more to the lower
  // place, but no complaint is expected for it, as cup_schedules names it as a campaign's group.
  write("cup_awards", "id,group,rank_min,rank_max,show_top,cup_award_items\n1,8,1,1,0" + things({{4, 3, 1}, {2, 105, 11}}) + "2,8,2,2,0" +
                          things({{2, 105, 12}}) + "3,8,4,8,0" + things({{4, 7, 1}}) + "4,9,1,1,0" + things({{2, 7, 1}}) + "5,9,5,5,0" + things({{2, 7, 3}}));
  write("cup_schedules.en", "id,cup_wins_campaign_award_group\n1,9\n");
  std::vector<std::string> complaints;
  TableSources::Read(folder.path(), complaints);
  // The other files cause complaints as well, for example for their missing languages. They are
  // dropped so that the rest can be compared as a whole.
  std::erase_if(complaints, [](auto& each) { return !each.starts_with("tables/big_pvp_entry_presents.csv:") && !each.starts_with("tables/cup_awards.csv:"); });
  EXPECT_EQ(complaints, (std::vector<std::string>{
                            "tables/big_pvp_entry_presents.csv:3, column item_id: kind 6 is goal tokens, and 7 isn't one",
                            "tables/big_pvp_entry_presents.csv:4, column item_id: 7 is not in pc_footballers, its kind",
                            "tables/big_pvp_entry_presents.csv:5, column item_id: there is no kind 9",
                            "tables/cup_awards.csv:4, column cup_award_items: 7 is not in nicknames, its kind",
                            "tables/cup_awards.csv:2, column cup_award_items: the place below gets more of 105: 12",
                            "tables/cup_awards.csv:4, column rank_min: it doesn't follow the place above, which ends with 2"}));
}

// Looks for a table without languages and without a manager class, since for such a table only the
// check of the sources can notice a repeated id.
TEST(AllTables, HaveEachIdOnceAlsoWhereOnlyTheServerReadsThem) {
  const auto& all = DataDefine::All();
  const auto table = std::ranges::find_if(
      all, [](auto& table) { return !table.IsByLanguage() && !ManagerClass::Find(table.manager); });
  // Skipping also leaves the test, so the lines below can rely on a table having been found.
  if (table == all.end()) GTEST_SKIP() << "the game reads them all";
  const std::string file = "tables/" + std::string(table->name) + ".csv";
  const engine::TemporaryFolder folder;
  engine::WriteFile(folder.path() + "/" + file, "id,number\n5,1\n6,1\n5,2\n");
  std::vector<std::string> complaints;
  TableSources::Read(folder.path(), complaints);
  EXPECT_EQ(std::ranges::count(complaints, file + ":4, column id: 5 stands twice"), 1);
}

TEST(AllTables, AreKnownThatAScreenNeeds) {
  // Pairs of a scene's number and how many different tables it needs.
  const std::pair<int, size_t> sizes[] = {{3, 75}, {4, 40}, {5, 57},  {6, 39}, {7, 42},
                                          {8, 39}, {9, 37}, {11, 62}, {53, 35}};
  for (auto [scene, size] : sizes) {
    auto& list = SceneDefine::m_MasterCheckList[scene];
    // A list may name a table twice; the set counts it once.
    EXPECT_EQ(std::set<std::string>(list.begin(), list.end()).size(), size) << scene;
    for (auto& name : list) EXPECT_TRUE(DataDefine::Find(name)) << name;
  }
  for (int scene : {1, 2, 10, 75}) EXPECT_TRUE(SceneDefine::m_MasterCheckList[scene].empty()) << scene;
  EXPECT_EQ(OtherMasterDefine::m_MasterCheckList[OtherMasterDefine::CLUB_INFORMATION].size(), 19u);
  EXPECT_EQ(OtherMasterDefine::GetClubInformationSceneMasterVersions().size(), 19u);
  // The position in this array is the type, so a new type needs its number at the same place.
  const size_t shown[] = {6, 5, 4, 4, 4, 7, 7, 11, 6, 7, 4, 4, 6, 6};   // by MatchSceneType
  for (size_t type = 0; type < std::size(shown); ++type)
    EXPECT_EQ(MatchSceneDefine::COMMON_OBJECT_TBL[type].size(), shown[type]) << type;
}

TEST(Constants, HaveEveryFormOfTheirValue) {
  // B isn't cut to 1 but is 0 as a whole number. C is beyond the 2147483647 that an int holds, so
  // only its int form is 0. D is no number and gives 0 in each form.
  GameConstantDataManager::Instance().Setup("id,name,value\n1,A,12\n2,B,1.5\n3,C,3000000000\n4,D,abc\n", 1);
  struct { const char* name; int whole; int64_t large; float real; } cases[] = {
      {"A", 12, 12, 12}, {"B", 0, 0, 1.5f}, {"C", 0, 3000000000, 3e9f}, {"D", 0, 0, 0}};
  for (auto& c : cases) {
    auto constant = GameConstantDataManager::Get(c.name);
    EXPECT_EQ(constant->intValue, c.whole) << c.name;
    EXPECT_EQ(constant->longValue, c.large) << c.name;
    EXPECT_EQ(constant->floatValue, c.real) << c.name;
  }
}

TEST(Regions, AreFoundByCountryAndPhase) {
  RegionDataManager::Instance().Setup("id,name,country_code,time_correction,publisher,language_id,assistant_item_id,"
      "use_agreement_version,time_zone_name,asset_quality,retry_count,timeout_read_write,timeout_open_stream\n"
      "1,a,jp,0,1,1,1,1,x,1,1,1,1\n2,b,JP,0,1,1,1,1,x,0,1,1,1\n3,c,jp,0,2,1,1,1,x,1,1,1,1\n", 1);
  // Upper and lower case don't matter, so "Jp" finds jp and JP. The third row differs from the
  // first only in id, name and its publisher 2, and is left out here and in the lookup below.
  EXPECT_EQ(RegionDataManager::GetArrayFromCountryCode("Jp")->size(), 2u);
  EXPECT_FALSE(RegionDataManager::GetArrayFromCountryCode(""));
  EXPECT_TRUE(RegionDataManager::IsHighSpecResolution(1));
  // Region 2 has an asset_quality of 0, region 3 belongs to the other publisher, and 0 and 4 have
  // no row.
  for (int none : {0, 2, 3, 4}) EXPECT_FALSE(RegionDataManager::IsHighSpecResolution(none)) << none;

  ClientEditionGroupsDataManager::Instance().Setup("id,publisher,client_edition\n1,1,5\n2,2,6\n3,2,5\n", 1);
  // Edition 5 stands under publisher 1 and later under 2. The later row wins, which puts it with
  // edition 6. Two unknown editions count as alike, a known and an unknown one don't.
  EXPECT_TRUE(ClientEditionGroupsDataManager::IsSamePublisher(5, 6)) << "the last row counts";
  EXPECT_TRUE(ClientEditionGroupsDataManager::IsSamePublisher(8, 9));
  EXPECT_FALSE(ClientEditionGroupsDataManager::IsSamePublisher(5, 9));

  PhaseGroupsDataManager::Instance().Setup(
      "id,hometown_id,phase_id1,phase_id2,phase_id3,phase_id4,phase_id5\n1,7,1,2,3,4,5\n2,7,11,12,13,14,15\n", 1);
  // The two lookups differ when a hometown has two rows: GetPhaseId answers from the last one, 14,
  // and GetData gives the first, with 4. Types outside 1 to 5 give -1.
  EXPECT_EQ(PhaseGroupsDataManager::GetPhaseId(4, 7), 14);
  EXPECT_EQ(PhaseGroupsDataManager::GetData(7)->phase_id4, 4);
  for (int type : {0, 6}) EXPECT_EQ(PhaseGroupsDataManager::GetPhaseId(type, 7), -1);
}

TEST(AssetBundles, AreFoundByTheirRangeOfNumbers) {
  engine::PrintFrom(engine::LogLevel::Error);
  // Rows may have fewer cells than the header. The first file's range starts with x instead of a
  // number; it mustn't keep the rows after it from being found.
  AssetBundleDataManager::Instance().Setup(
      "id,file_name,appli_version,download_file_common,download_file_ja,download_file_en,"
      "download_file_zh_hk,download_file_fr,download_file_de,download_file_it,download_file_es,download_file_pt,"
      "download_file_zh_cn\n"
      "1,broken,0,tex_hair_x_100_1,NULL\n2,hair_a,0,tex_hair_1_100_1,NULL\n3,hair_b,0,tex_hair_101_200_1,NULL\n"
      "4,cards,0,x,pc_footballers_cardimage_1_50_1,pc_footballers_cardimage_1_90_1\n",
      1);
  using enum AssetBundleData::MODEL_TYPE;
  // Both ends belong to a range: 100 is still in 1 to 100, and 101 begins the next. A number
  // beyond all ranges gives an empty name.
  EXPECT_EQ(AssetBundleDataManager::GetAssetModelName(HAIR_TEXTURE, 100), "hair_a");
  EXPECT_EQ(AssetBundleDataManager::GetAssetModelName(HAIR_TEXTURE, 101), "hair_b");
  EXPECT_EQ(AssetBundleDataManager::GetAssetModelName(HAIR_TEXTURE, 201), "");
  // GetData takes a position, not an id: 0 is the row with id 1, which is kept although its range
  // can't be read.
  EXPECT_EQ(AssetBundleDataManager::GetData(0)->id, 1);
  EXPECT_FALSE(AssetBundleDataManager::GetData(-1));
  EXPECT_EQ(Utility::StringFormat(AssetBundleDefine::BUNDLE_CARD_NAME, 7), "player007");
}

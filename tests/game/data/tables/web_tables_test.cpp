#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/data/constants.h"
#include "game/data/game_time.h"
#include "game/data/tables/web_tables.h"
#include "game/save/save_data.h"
#include "tests/game/data/tables_world.h"

using namespace game;

namespace {

constexpr char kSession[] = "key/1";

struct WebPages : testing::Test {
  engine::TemporaryFolder device;
  PageValues values{.club = PageValues::Club{81, 2, 7},
                    .base = "https://pages.example/",
                    .user_id = "Ab-c_d..",
                    .session_id = kSession,
                    .servers = {"https://pages.example/web/", "http://127.0.0.1:8460/", "http://far.example/", "api"}};
  void SetUp() override {
    PageValues::present = [this] { return values; };
    GameConstantDataManager::Instance().Setup("id,name,value\n1,URL_WEBVIEW_TYPE_SUPPORT,5\n", 1);
  }
  static WebViewUrlData Page(std::string url) {
    WebViewUrlData page;
    page.url = std::move(url);
    return page;
  }
};

TEST_F(WebPages, TellWhereTheClubIs) {
  WebViewUrlData page =
      Page("<url><region_id>/<language_id>/<region_id>?<hometown_id>&<client_type>&<arg_0>&<arg_1>&<x>");
  EXPECT_EQ(page.GetURL({"5"}), "https://pages.example/81/2/81?7&2&5&<arg_1>&<x>");
  values.club.reset();
  EXPECT_EQ(page.GetURL({std::nullopt, "<session_id>"}),
            "https://pages.example/null/null/null?null&2&null&<session_id>&<x>");
}

TEST_F(WebPages, FollowTheSaveBeforeTheFirstLogin) {
  WebViewUrlData page = Page("<region_id> <language_id> <hometown_id>");
  SaveData save;
  save.region_id = 3, save.m_languageID = 1, save.m_HometownId = 9;
  EXPECT_EQ(page.GetURLbyReferenceSaveData(&save, false), "3 1 9");
  save.region_id = 0;
  EXPECT_EQ(page.GetURLbyReferenceSaveData(&save, true), "-1 -1 9");
  EXPECT_EQ(page.GetURLbyReferenceSaveData(&save, false), "null null 9");
  EXPECT_EQ(page.GetURLbyReferenceSaveData(nullptr, true), "-1 -1 null");
}

TEST_F(WebPages, LearnWhoAsksOnlyAtOurServersAndUnseenOnTheWay) {
  const std::string known = "?u=Ab-c_d..&s=key%2F1", nobody = "?u=null&s=";
  const std::pair<std::string, std::string> cases[] = {
      {"<url>a", known},
      {"https://pages.example", known},
      {"http://127.0.0.1:8460/a", known},
      {"http://pages.example/a", nobody},
      {"http://far.example/a", nobody},
      {"https://elsewhere.example/a", nobody},
      {"https://pages.example.elsewhere.example/a", nobody},
      {"https://pages.example@elsewhere.example/a", nobody},
      {"https://elsewhere.example\\@pages.example/", nobody},
      {"https:///a", nobody},
  };
  for (auto& [address, end] : cases) {
    std::string filled = Page(address + "?u=<xxxasd>&s=<session_id>").GetURL();
    EXPECT_TRUE(filled.ends_with(end)) << filled;
    ExternalSiteUrlData site;
    site.url = address + "?u=<xxxasd>&s=<session_id>";
    EXPECT_EQ(site.GetURL(), filled);
  }
}

TEST_F(WebPages, ReachSupportAsItIsWritten) {
  WebViewUrlData page = Page("https://help.example/<region_id>");
  page.url_type = 5;
  page.sta_url = "https://test.example/<region_id>";
  EXPECT_EQ(page.GetURL(), page.url);
  values.is_test_server = true;
  EXPECT_EQ(page.GetURLbyReferenceSaveData(nullptr, true), page.sta_url);
}

TEST_F(WebPages, AreFoundForAClubAndATime) {
  GameTime::device_clock = [] { return 1'000'000.0; };   // 12 January 1970
  std::string table = WebViewUrlData::getCsvDataComment() +
                      "\n1,1,0,0,0,\"a,b\",\"\",0,1969-01-01,1969-02-01,Old, but gold"   // as older saves have it
                      "\n2,1,3,0,0,\"\",\"\",0,1969-01-01,1971-01-01,Here"
                      "\n3,1,0,4,0,\"\",\"\",0,1969-01-01,1971-01-01,Above"
                      "\n4,1,0,0,1,\"\",\"\",0,1969-01-01,1971-01-01,Other phones\n";
  WebViewUrlData last;
  last.id = 5, last.url_type = 1, last.start_at = "1969-01-01", last.end_at = "1971-01-01", last.title = "\"All\", all";
  SaveDataManager::Data().m_WebViewUrls = table + last.getCsvData();
  ASSERT_TRUE(WebViewUrlDataManager::Instance().Load());
  auto titles = [](int division, std::vector<int> groups, bool check_time) {
    std::string all;
    for (auto& page : WebViewUrlDataManager::MakeList(division, groups, 1, check_time)) all += page->title + ";";
    return all;
  };
  EXPECT_EQ(titles(1, {}, false), "Old, but gold;\"All\", all;");
  EXPECT_EQ(titles(4, {2, 3}, true), "Here;Above;\"All\", all;");
  EXPECT_EQ(WebViewUrlDataManager::GetUrlFromUrlType(1, {}, 1, true)->id, 5);
  EXPECT_FALSE(WebViewUrlDataManager::GetUrlFromUrlType(1, {}, 2, false));

  EXPECT_FALSE(WebViewUrlDataManager::Instance().localDataSetupCsv("\"broken"));
  SaveDataManager::Data().m_WebViewUrls.clear();
  EXPECT_TRUE(WebViewUrlDataManager::Instance().Load());
  EXPECT_EQ(WebViewUrlDataManager::Count(), 5) << "what was there stays";
}

// Their list comes along with the versions of all tables.
struct WebPagesOfTheServer : testing_tables::TablesTest {};
TEST_F(WebPagesOfTheServer, AreNothingToDownloadAtTheNextStart) {
  Refresh();
  SaveDataManager::SetData(SaveDataManager::Data());
  ASSERT_TRUE(SaveDataManager::Save() && SaveDataManager::Load());
  Start();
  auto offered = Offered();
  offered.push_back({.data_name = "web_view_urls", .version = 5});
  std::string wanted;
  for (auto& table : tables.CheckUpdateAll(offered, true)) wanted += table.data_name + " ";
  EXPECT_EQ(wanted, "");
}

}  // namespace

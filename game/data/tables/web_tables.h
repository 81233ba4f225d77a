#pragma once
// The addresses of the pages that the game opens: its own, which change with time and place, and fixed ones outside.
//
//   WebViewUrlDataManager::Instance().Load();
//   auto page = WebViewUrlDataManager::GetUrlFromUrlType(division, groups, type, true);
//   if (page) engine::Device::OpenBrowser(page->GetURL({std::to_string(league)}));
//
// A filled address can hold the key of the player's session: it never goes into a log. Older rows write {0} for that key
// and {1} for the player.
#include <optional>
#include <string>
#include <vector>

#include "engine/core/hook.h"
#include "game/data/manager_base.h"

namespace game {

struct SaveData;

// What stands for <arg_0>, <arg_1>, ... in an address; "null" for none.
using PageArguments = std::vector<std::optional<std::string>>;

// What else addresses are filled with. Whoever talks to the server sets `present`.
struct PageValues {
  struct Club { int region_id = 0, language_id = 0, hometown_id = 0; };
  std::optional<Club> club;           // none before the first login
  std::string base;                   // where the server keeps its pages
  std::string user_id, session_id;    // the first enciphered; empty without a session
  std::vector<std::string> servers;   // addresses of ours: only pages there learn who asks, and only over https
  bool is_test_server = false;

  static engine::Hook<PageValues()> present;
};
inline engine::Hook<PageValues()> PageValues::present{"server.page_values"};

struct WebViewUrlData : DataBasis {
  int id = 0, url_type = 0;     // url_type: a game constant, URL_WEBVIEW_TYPE_...
  int region_group = 0;         // 0: every one
  int division_id = 0;          // 0: every one
  int client_type = 0;          // 0: every operating system
  std::string url, sta_url;     // the second for support on a test server
  int time_zone_type = 0;
  std::string start_at, end_at, title;
  FIELDS(id, url_type, region_group, division_id, client_type, url, sta_url, time_zone_type, start_at, end_at, title)

  bool IsOkRegionGroup(const std::vector<int>& region_groups) const;
  std::string GetURL(const PageArguments& arguments = {}) const;
  // For where and who the save says, which may be nobody. Pages about maintenance then get -1, others "null".
  std::string GetURLbyReferenceSaveData(const SaveData* save, bool is_maintenance,
                                        const PageArguments& arguments = {}) const;
  static std::string getSurveyQuery() { return {}; }

  // The table as the save keeps it: this header, and a line for each row.
  static std::string getCsvDataComment();
  std::string getCsvData() const;
};

// The server sends these rows when it is asked for versions, and the save keeps them.
class WebViewUrlDataManager : public ManagerBase<WebViewUrlDataManager, WebViewUrlData> {
 public:
  WebViewUrlDataManager();
  void LocalSetup() override;                       // from the save; the rows stay when that has none
  bool localDataSetupCsv(const std::string& text);  // false leaves them too

  // With `check_time`, only pages that are open now.
  static MasterRow<WebViewUrlData> GetUrlFromUrlType(int division_id, const std::vector<int>& region_groups,
                                                     int url_type, bool check_time);
  static std::vector<MasterRow<WebViewUrlData>> MakeList(int division_id, const std::vector<int>& region_groups,
                                                         int url_type, bool check_time);

 private:
  void MakeData(void* record, const CsvRow& row) const override;
};

struct ExternalSiteUrlData : DataBasis {
  int id = 0;
  int url_type = 0;   // what it is about: game/ui/web/external_site.h
  std::string url;
  FIELDS(id, url_type, url)

  std::string GetURL(const PageArguments& arguments = {}) const;
  std::string GetURLbyReferenceSaveData(const SaveData* save, bool is_maintenance,
                                        const PageArguments& arguments = {}) const;
};
class ExternalSiteUrlDataManager : public ManagerBase<ExternalSiteUrlDataManager, ExternalSiteUrlData> {
 public:
  ExternalSiteUrlDataManager();
  static MasterRow<ExternalSiteUrlData> GetUrlFromUrlType(int url_type);
  static std::vector<MasterRow<ExternalSiteUrlData>> MakeList(int url_type);
};

}  // namespace game

#pragma once
// What the server tells before any login: its addresses, which clients may run, and what there is to download.
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/data/versions.h"

namespace app_state {
class GetApplicationStatusResponse;
class GetMasterPacksResponse;
class GetMasterVersionsResponse;
class GetUrlRedirectResponse;
}

namespace game {

struct ServerAddresses {
  std::string api;
  std::string asset;
  std::string webview;
  std::string wayfarer;   // the partner account service
  std::string env;
};

struct ApplicationStatus {
  int newest_client_version = 0;
  int lowest_client_version = 0;
  std::string update_location;   // the game's page in the store
  bool is_server_based_time = false;
};

// One row of the table of web-page addresses.
struct WebViewUrlData {
  int id = 0;
  int url_type = 0;
  int region_group = 0;
  int division_id = 0;
  int client_type = 0;   // 0: every operating system
  std::string url;
  std::string sta_url;
  int time_zone_type = 0;
  std::string start_at;
  std::string end_at;
  std::string title;
  FIELDS(id, url_type, region_group, division_id, client_type, url, sta_url, time_zone_type, start_at, end_at, title)

  static std::string getCsvDataComment();   // the header of the table as the save keeps it
  std::string getCsvData() const;
};

// Many master tables in one file.
struct MasterPack {
  std::string file_url;
  int size = 0;   // bytes
};

struct Downloads {
  std::vector<Versions> versions;
  std::vector<WebViewUrlData> web_view_urls;   // none: the addresses held so far stay good
  std::vector<MasterPack> packs;
  int assetbundle_dl_size = 0;   // bytes
};

ServerAddresses FromReply(const app_state::GetUrlRedirectResponse& reply);
ApplicationStatus FromReply(const app_state::GetApplicationStatusResponse& reply);
Downloads FromReply(const app_state::GetMasterVersionsResponse& reply);
Downloads FromReply(const app_state::GetMasterPacksResponse& reply);

}  // namespace game

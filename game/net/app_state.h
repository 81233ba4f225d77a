#pragma once
// What the server tells before any login: its addresses, which clients may run, and what there is to download.
#include <string>
#include <vector>

#include "game/data/tables/web_tables.h"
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

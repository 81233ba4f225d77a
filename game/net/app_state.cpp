#include "game/net/app_state.h"

#include "proto/app_state.pb.h"

namespace game {

static WebViewUrlData ToRow(const app_state::WebViewUrls& row) {
  return {
      .id = row.id(),
      .url_type = row.url_type(),
      .region_group = row.region_group(),
      .division_id = row.division_id(),
      .client_type = row.client_type(),
      .url = row.url(),
      .sta_url = row.sta_url(),
      .time_zone_type = row.time_zone_type(),
      .start_at = row.start_at(),
      .end_at = row.end_at(),
      .title = row.title(),
  };
}

template <class Reply> static Downloads TablesOf(const Reply& reply) {
  Downloads downloads;
  for (auto& v : reply.versions()) downloads.versions.push_back({v.data_name(), v.file_url(), v.version(), v.size()});
  for (auto& row : reply.web_view_urls()) downloads.web_view_urls.push_back(ToRow(row));
  return downloads;
}

ServerAddresses FromReply(const app_state::GetUrlRedirectResponse& reply) {
  return {.api = reply.api_url(),
          .asset = reply.asset_url(),
          .webview = reply.webview_url(),
          .wayfarer = reply.wayfarer_url(),
          .env = reply.env()};
}

ApplicationStatus FromReply(const app_state::GetApplicationStatusResponse& reply) {
  return {.newest_client_version = reply.newest_client_version(),
          .lowest_client_version = reply.lowest_client_version(),
          .update_location = reply.client_update_location(),
          .is_server_based_time = reply.server_based_time_flag() == 1};
}

Downloads FromReply(const app_state::GetMasterVersionsResponse& reply) { return TablesOf(reply); }

Downloads FromReply(const app_state::GetMasterPacksResponse& reply) {
  Downloads downloads = TablesOf(reply);
  for (auto& pack : reply.packs()) downloads.packs.push_back({pack.fileurl(), pack.size()});
  downloads.assetbundle_dl_size = std::max(0, reply.assetbundle_dl_size());
  return downloads;
}

}  // namespace game

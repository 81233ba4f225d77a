// Where everything is, and which versions hold. Asked before any login.
#include "proto/app_state.pb.h"
#include "server/call.h"

namespace game::server {
namespace {

void GetUrlRedirect(Call& call, const app_state::GetUrlRedirectRequest&, app_state::GetUrlRedirectResponse& reply) {
  const std::string& files = call.state.files_address;
  reply.set_api_url(call.state.calls_address);
  reply.set_asset_url(files + "/");
  reply.set_webview_url(files);
  reply.set_wayfarer_url(files + "/account/");
  reply.set_env("local");
}

void GetApplicationStatus(Call& call, const app_state::GetApplicationStatusRequest&,
                          app_state::GetApplicationStatusResponse& reply) {
  reply.set_newest_client_version(kNewestClientVersion);
  reply.set_lowest_client_version(kLowestClientVersion);
  reply.set_client_update_location(call.state.files_address + "/");
}

const Service service("app_state.AppStateService", {
  {"GetUrlRedirect", GetUrlRedirect, For::AnyVersion},
  {"GetApplicationStatus", GetApplicationStatus, For::AnyVersion},
});

}  // namespace
}  // namespace game::server

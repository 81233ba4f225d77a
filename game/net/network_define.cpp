#include "game/net/network_define.h"

#include <algorithm>
#include <array>
#include <optional>

#include "engine/device/device.h"
#include "game/data/tables/region_tables.h"
#include "game/net/network_manager.h"
#include "game/platform/app_version.h"
#include "game/save/save_data.h"

#include <addresses.h>   // made from the build's settings

namespace game::Network {
namespace {

std::optional<ServerEnv> selected;
int timeout_read_write = 0, timeout_open_stream = 0;   // the region's, in milliseconds; 0: it has none

struct Row {
  const char *api, *label, *rpc, *login, *store, *env, *market;
  SERVER_TYPE type = SERVER_TYPE::DEVELOP;
};
ServerEnv ToEnv(const Row& row) {
  return {
      .urlServer = row.api,
      .grpcServer = row.rpc,
      .wayfarerLoginURL = row.login,
      .serverType = row.type,
      .viewString = std::string(row.api) + "   " + row.label,
      .assetUrl = std::string(row.store) + "asset-bundle/",
      .webviewUrl = std::string(row.store) + "webview/",
      .otherUrl = OTHER_PAGES,
      .env = row.env,
      .chatUrl = CHAT_ADDRESS,
      .amazonCognitoClientId = IDENTITY_CLIENT,
      .amazonCognitoRegionEndpoint = IDENTITY_SERVICE,
      .marketUrl = row.market,
  };
}

ServerEnv Production() {
  return ToEnv({PRODUCTION_API, "本番環境", PRODUCTION_RPC, LOGIN_PAGE, PRODUCTION_STORE, "jqx-debug01-tilk",
                PRODUCTION_WEB, SERVER_TYPE::PRODUCTION});
}
ServerEnv Custom() {
  ServerEnv env =
      ToEnv({"????????", "カスタム", DEVELOPMENT_RPC, TEST_LOGIN_PAGE, DEVELOPMENT_STORE, "custom", DEVELOPMENT_WEB});
  env.assetUrl = OLD_STORE;
  return env;
}
const std::array<ServerEnv, 6>& Environments() {
  static const std::array<ServerEnv, 6> all{
      ToEnv({DEVELOPMENT_API, "devサーバ", DEVELOPMENT_RPC, TEST_LOGIN_PAGE, DEVELOPMENT_STORE, "jqx-debug01-tilk",
             DEVELOPMENT_WEB}),
      ToEnv({STAGING_API, "stgサーバ", STAGING_RPC, TEST_LOGIN_PAGE, STAGING_STORE, "jqx-debug02-tilk", STAGING_WEB}),
      ToEnv({TEST_API, "tstサーバ", TEST_RPC, LOGIN_PAGE, TEST_STORE, "jqx-debug01-tilk", TEST_WEB}),
      Production(),
      Custom(),
      ToEnv({DEVELOPMENT_API, "自PC内サーバー", "localhost", TEST_LOGIN_PAGE, DEVELOPMENT_STORE, "localhost-tilk",
             "https://localhost/"}),
  };
  return all;
}

}  // namespace

void NetworkDefine::Setup() {
  SetServerEnv(Production());
  NetworkManager::Instance().SetURLRedirect(GetInitialGrpcServer(), GetInitialAssetUrl(), GetInitialWebviewUrl(),
                                            GetInitialWayfarerLoginURL(), GetInitialEnv());
}

void NetworkDefine::SetServerURL(const std::string& address) {
  if (address.empty()) return;
  auto& all = Environments();
  auto found = std::ranges::find(all, address, &ServerEnv::urlServer);
  if (found != all.end()) return SetServerEnv(*found);
  SetServerEnv({
      .urlServer = address,
      .grpcServer = "grpc_server_domain",
      .viewString = address + "   ",
      .assetUrl = address,
      .webviewUrl = address,
      .env = "unknown",
      .chatUrl = address,
      .amazonCognitoClientId = IDENTITY_CLIENT,
      .amazonCognitoRegionEndpoint = IDENTITY_SERVICE,
  });
}

std::span<const ServerEnv> NetworkDefine::SERVER_ENVS() { return Environments(); }
const ServerEnv& NetworkDefine::serverEnv() {
  if (!selected) selected = Production();   // before the title has set it up
  return *selected;
}
void NetworkDefine::SetServerEnv(ServerEnv env) {
  selected = std::move(env);
  URL_SERVER = selected->urlServer;
  URL_API_BASE = URL_SERVER + std::string(URL_API_VER);
}

bool NetworkDefine::IsEnableNetwork() { return engine::Device::Info().reachability != engine::Reachability::None; }
int NetworkDefine::BUNDLE_VERSION() { return AppVersion::GetAppVersionCode(); }

std::string_view NetworkDefine::ContactCode() { return CONTACT_CODE; }

void NetworkDefine::SetupTimeOutValue() {
  auto region = RegionDataManager::Get(SaveDataManager::Data().region_id);
  if (!region) return;
  timeout_read_write = region->timeout_read_write;
  timeout_open_stream = region->timeout_open_stream;
}
int NetworkDefine::GetTimeOutReadWriteTime() {
  return timeout_read_write > 0 ? timeout_read_write : TIMEOUT_READ_WRITE;
}
int NetworkDefine::GetTimeOutOpenStreamTime() {
  return timeout_open_stream > 0 ? timeout_open_stream : TIMEOUT_OPEN_STREAM;
}

void NetworkDefine::GenerateOtherURL(OtherUrlDir page, const std::function<void(const std::string&)>& then) {
  std::string address = NetworkManager::Instance().mOtherURL;
  if (!address.ends_with('/')) address += '/';
  if (then) then(address + LabelAttributeExtensions::GetLabel(page));
}

}  // namespace game::Network

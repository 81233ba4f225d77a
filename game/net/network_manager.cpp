#include "game/net/network_manager.h"

#include "engine/device/files.h"
#include "game/net/network_define.h"
#include "game/save/uiid_utility.h"

namespace game {

NetworkManager& NetworkManager::Instance() {
  static NetworkManager manager = [] {
    const Network::ServerEnv& env = Network::NetworkDefine::serverEnv();
    return NetworkManager{.mUUID = UUIDUtility::Get(),
                          .mApiURL = env.urlServer,
                          .mAssetURL = env.assetUrl,
                          .mWebviewURL = env.webviewUrl,
                          .mOtherURL = env.otherUrl,
                          .mEnv = env.env,
                          .mChatURL = env.chatUrl};
  }();
  return manager;
}

void NetworkManager::SetURLRedirect(const std::string& api, const std::string& asset, const std::string& web,
                                    const std::string& wayfarer, const std::string& env) {
  if (!api.empty()) mApiURL = api;
  mAssetURL = asset;
  mWebviewURL = web;
  mWayfarerURL = wayfarer;
  mEnv = env;
}

std::string NetworkManager::TrustedAuthorities() {
  std::string file = engine::ContentFolder() + "/authorities.pem";
  return engine::FileExists(file) ? file : "";
}

}  // namespace game

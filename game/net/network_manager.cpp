/*
 * Builds the one manager from the installation's id and the selected environment's addresses, some
 * of which a redirect can replace later. Who has logged in is not stored here but read from
 * SessionState, while the session id is the manager's own; the encrypted club id for page
 * addresses needs both.
 */
#include "game/net/network_manager.h"

#include <openssl/evp.h>

#include "engine/device/files.h"
#include "game/net/network_define.h"
#include "game/save/cipher.h"
#include "game/save/uiid_utility.h"
#include "game/session/session_state.h"

namespace game {

NetworkManager& NetworkManager::Instance() {
  static NetworkManager manager = [] {
    using Network::NetworkDefine;
    // mUserId is a reference, so a login that changes SessionState shows here at once.
    // mWayfarerURL isn't named and stays empty until SetURLRedirect.
    return NetworkManager{.mUUID = UUIDUtility::Get(),
                          .mUserId = SessionState::m_userId,
                          .mApiURL = NetworkDefine::GetInitialApiUrl(),
                          .mAssetURL = NetworkDefine::GetInitialAssetUrl(),
                          .mWebviewURL = NetworkDefine::GetInitialWebviewUrl(),
                          .mOtherURL = NetworkDefine::GetInitialOtherUrl(),
                          .mEnv = NetworkDefine::GetInitialEnv(),
                          .mChatURL = NetworkDefine::GetInitialChatUrl()};
  }();
  return manager;
}

void NetworkManager::SetURLRedirect(const std::string& api, const std::string& asset, const std::string& web,
                                    const std::string& wayfarer, const std::string& env) {
  if (!api.empty()) mApiURL = api;
  // Only `api` is guarded: an empty value for one of these four wipes the old one.
  mAssetURL = asset;
  mWebviewURL = web;
  mWayfarerURL = wayfarer;
  mEnv = env;
}

void NetworkManager::UpdateUUID() { mUUID = UUIDUtility::Get(); }

// Base64 in letters that an address can hold.
static std::string ForAddress(std::string_view bytes) {
  std::string text(4 * ((bytes.size() + 2) / 3) + 1, 0);   // and a zero at the end
  // The call returns the length without its closing zero, so this cuts the zero off: 16 bytes take
  // 4 * 6 + 1 = 25 places and leave 24 letters.
  text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                              reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size())));
  // Not the usual URL-safe alphabet, which has - for + and _ for /. Whoever decodes this must undo
  // these very swaps.
  for (char& c : text) c = c == '=' ? '.' : c == '/' ? '-' : c == '+' ? '_' : c;
  return text;
}
std::string NetworkManager::GetEncryptUserId() const {
  auto& club = SessionState::mUserData.mValue();
  return club && IsSession() ? ForAddress(Utility::EncryptUserId(club->user_id, mSessionId)) : "";
}

std::string NetworkManager::TrustedAuthorities() {
  std::string file = engine::ContentFolder() + "/authorities.pem";
  return engine::FileExists(file) ? file : "";
}

}  // namespace game

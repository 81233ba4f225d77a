#include "game/data/tables/web_tables.h"
#include "game/features.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/server_error.h"
#include "game/session/session_state.h"
#include "game/ui/debug/debug_scenes.h"

namespace game {

static PageValues ForPages() {
  const NetworkManager& network = NetworkManager::Instance();
  PageValues values{.base = network.mWebviewURL,
                    .user_id = network.GetEncryptUserId(),
                    .session_id = network.mSessionId,
                    .servers = {network.mWebviewURL, network.mApiURL, network.mOtherURL},
                    .is_test_server = Network::NetworkDefine::IS_TEST_SERVER()};
  if (auto& club = SessionState::mUserData.mValue())
    values.club = {club->region_id, club->language_id, club->hometown_id};
  return values;
}

void JoinServer() {
  ask::server.asset_address = [] { return NetworkManager::Instance().mAssetURL; };
  ask::server.authorities = NetworkManager::TrustedAuthorities;
  ask::server.stall_seconds = [] { return Network::NetworkDefine::GetTimeOutReadWriteTime() / 1000.0; };
  ask::server.tell_missing_login = TellMissingLogin;
  ask::server.end_session = [] { NetworkManager::Instance().EndSession(); };
  PageValues::present = ForPages;
  ask::developers.hear_of_call = DebugApiUrlScene::AddApiUrl;
}

}  // namespace game

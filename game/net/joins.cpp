// What the tables ask of the session with the server.
#include "game/data/tables/exchange_tables.h"
#include "game/data/tables/web_tables.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/surroundings.h"

namespace game {

static const UserData* Club() { return Surroundings::Instance().GetUserData(); }

static PageValues ForPages() {
  const NetworkManager& network = NetworkManager::Instance();
  PageValues values{.base = network.mWebviewURL,
                    .user_id = network.GetEncryptUserId(),
                    .session_id = network.mSessionId,
                    .servers = {network.mWebviewURL, network.mApiURL, network.mOtherURL},
                    .is_test_server = Network::NetworkDefine::IS_TEST_SERVER()};
  if (auto* club = Club()) values.club = {club->region_id, club->language_id, club->hometown_id};
  return values;
}

static const bool joined = [] {
  PageValues::present = ForPages;
  ExchangeMedalDataManager::club_level = [] { return Club() ? Club()->level : 0; };
  return true;
}();

}  // namespace game

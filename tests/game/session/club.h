#pragma once
// A club at the local server, and the real tables: what a session starts with.
#include "game/net/account_requesters.h"
#include "game/net/login_api_requester.h"
#include "game/net/network_manager.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "server/local_server.h"
#include "tests/game/net/peer.h"
#include "tests/support/real_tables.h"

namespace testing_session {

using namespace game;

struct ClubTest : testing_net::ClientTest {
  engine::TemporaryFolder folder;
  server::LocalServer server{{.data = folder.path()}};

  void SetUp() override {
    ClientTest::SetUp();
    testing_support::SetUpTables();
    ConnectTo(server.calls_address());
  }

  template <class R> std::shared_ptr<R> Wait(std::shared_ptr<R> call) {
    RunFrames(Ask(call));
    EXPECT_TRUE(call->mIsSuccess) << call->mErrorMessage;
    return call;
  }
  // As a new player does: region 3 is England.
  std::shared_ptr<SignUpApiRequester> Found() {
    NetworkManager& network = NetworkManager::Instance();
    network.EndSession();
    network.mUserId = 0;
    SaveDataManager::Data().region_id = 3;
    SaveDataManager::Data().m_languageID = 2;
    auto created = Wait(std::make_shared<CreateDummyUserApiRequester>(network.mUUID, "", ""));
    network.StartSession(created->mSessionId);
    network.mUserId = created->m_UserData->user_id;
    return Wait(std::make_shared<SignUpApiRequester>(UserData{
        .club_name = "Tea Urn Rovers", .short_club_name = "TUR", .nationality_id = 3, .hometown_id = 73}));
  }
  StartGameInfo LogIn() {
    NetworkManager& network = NetworkManager::Instance();
    network.EndSession();
    auto login = Wait(std::make_shared<LoginApiRequester>(network.mUUID, "", ""));
    network.StartSession(login->m_SessionId);
    return {.mUserData = login->m_UserData,
            .mUserBadges = login->m_UserBadges,
            .mTeamDataList = login->m_TeamDataList,
            .mOwnedFootballers = login->mOwnedFootballers,
            .mFormations = login->m_Formations};
  }
};

}  // namespace testing_session

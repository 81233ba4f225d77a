// The client against the local server, from the first login of a device.
#include "game/net/account_requesters.h"
#include "game/net/network_manager.h"
#include "game/net/user_requesters.h"
#include "game/save/save_data.h"
#include "server/local_server.h"
#include "tests/game/net/peer.h"

namespace game {

struct Sessions : testing_net::ClientTest {
  engine::TemporaryFolder folder;
  server::LocalServer server{{.data = folder.path()}};
  template <class R> std::shared_ptr<R> Wait(std::shared_ptr<R> call) {
    RunFrames(Ask(call));
    return call;
  }
};

TEST_F(Sessions, BeginWithAClubAndGoOnWhenTheServerForgetsThem) {
  ConnectTo(server.calls_address());
  NetworkManager& network = NetworkManager::Instance();
  network.EndSession();
  network.mUserId = 0;
  auto login = std::make_shared<LoginApiRequester>(network.mUUID, "", "");
  RunFrames(
      Send(nullptr, login, {.onFailureListener = [](ResultCode code) { return code == ResultCode::OwnerNotFound; }}));
  EXPECT_EQ(login->mResultCode, ResultCode::OwnerNotFound) << "a device that the server has never seen";
  SaveDataManager::Data().region_id = 3;
  SaveDataManager::Data().m_languageID = 2;
  auto created = Wait(std::make_shared<CreateDummyUserApiRequester>(network.mUUID, "", ""));
  ASSERT_TRUE(created->mIsSuccess) << created->mErrorMessage;
  network.StartSession(created->mSessionId);
  network.mUserId = created->m_UserData->user_id;

  UserData form{.club_name = "Tea Urn Rovers", .short_club_name = "TUR", .nationality_id = 3, .hometown_id = 73};
  auto founded = Wait(std::make_shared<SignUpApiRequester>(form));
  ASSERT_TRUE(founded->mIsSuccess);
  EXPECT_GE(founded->mUserFootballers.size(), 19u);
  EXPECT_FALSE(founded->mUserTeams.empty());
  EXPECT_EQ(club()->club_name, "Tea Urn Rovers");

  server.EndSessions();
  EXPECT_TRUE(Wait(std::make_shared<SaveUserApiRequester>(ClubChanges{.clubName = "Tea Urn Wanderers"}))->mIsSuccess);
  EXPECT_EQ(club()->club_name, "Tea Urn Wanderers");
  EXPECT_NE(network.mSessionId, created->mSessionId);
  EXPECT_TRUE(errors.empty());
}

}  // namespace game

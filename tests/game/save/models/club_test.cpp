// A club as the local server founds it, with what the tables make of its footballers.
#include "game/data/constants.h"
#include "game/net/account_requesters.h"
#include "game/net/network_manager.h"
#include "game/save/save_data.h"
#include "server/local_server.h"
#include "tests/game/net/peer.h"
#include "tests/game/save/models/real_tables.h"

namespace game {

// Runs a local server and a client in one process. The folder is declared before the server
// because the server is given its path, and because members are destroyed in reverse order, so the
// server goes first.
struct FoundedClubs : testing_net::ClientTest {
  engine::TemporaryFolder folder;
  server::LocalServer server{{.data = folder.path()}};
  template <class R> std::shared_ptr<R> Wait(std::shared_ptr<R> call) {
    RunFrames(Ask(call));
    // A refused call fails the test with the error message it carries, but the call is still
    // returned.
    EXPECT_TRUE(call->mIsSuccess) << call->mErrorMessage;
    return call;
  }
};

// One line for each footballer: his name, his total and his abilities.
static std::string Print(const OwnedFootballers& footballers) {
  std::string text;
  for (auto& [key, footballer] : footballers) {
    text += footballer->commonData->name + " " + std::to_string(footballer->GetTotal()) + ":";
    // The cast holds only as long as each field of DynamicFootballerData is an int.
    for (auto& field : engine::FieldsOf<DynamicFootballerData>())
      text += " " + std::to_string(*static_cast<const int*>(field.In(&*footballer->dynamicData)));
    text += "\n";
  }
  return text;
}

TEST_F(FoundedClubs, HaveTheSameFootballersOnEveryDevice) {
  testing_models::SetUpTables<GameConstantDataManager, PcFootballerDataManager, FootballerLevelDataManager,
                              LimitBreakDataManager>();
  ConnectTo(server.calls_address());
  NetworkManager& network = NetworkManager::Instance();
  // The first call is made without a session or a user id. Its answer supplies both, and signing
  // up comes after they are set.
  network.EndSession();
  network.mUserId = 0;
  SaveDataManager::Data().region_id = 3;
  SaveDataManager::Data().m_languageID = 2;
  auto begun = Wait(std::make_shared<CreateDummyUserApiRequester>(network.mUUID, "", ""));
  network.StartSession(begun->mSessionId);
  network.mUserId = begun->m_UserData->user_id;
  const UserData form{.club_name = "Tea Urn Rovers", .short_club_name = "TUR", .nationality_id = 3, .hometown_id = 73};
  auto founded = Wait(std::make_shared<SignUpApiRequester>(form));
  auto login = Wait(std::make_shared<LoginApiRequester>(network.mUUID, "", ""));
  const OwnedFootballers& footballers = login->mOwnedFootballers;
  EXPECT_GE(footballers.size(), 19u);
  // Signing up and logging in must agree on each footballer, down to the single abilities.
  EXPECT_EQ(Print(footballers), Print(founded->mUserFootballers));
  // The total is the sum of the abilities: 50 + 50 + 47 and so on down to 43 make 486.
  const char* defender = "Lachance 486: 50 50 47 40 47 52 34 47 40 19 17 43 0 0 0 0 0\n";
  EXPECT_NE(Print(footballers).find(defender), std::string::npos);

  int total = 0;
  for (auto& [key, footballer] : footballers) {
    footballer->level = footballer->LimitedLevelMax();
    // Has to follow the new level, so that the total read next belongs to it.
    footballer->AfterSetup();
    total += footballer->GetTotal();
  }
  EXPECT_EQ(total, 16441) << "fully grown";
}

}  // namespace game

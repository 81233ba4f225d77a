#pragma once
// A club of the local server, and requests of both kinds.
#include "engine/core/log.h"
#include "game/data/constants.h"
#include "game/net/account_requesters.h"
#include "game/net/legacy/message.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/save/local_login_data.h"
#include "game/save/save_data.h"
#include "server/database.h"
#include "server/local_server.h"
#include "tests/game/net/peer.h"

namespace testing_net {

using namespace game;

struct LocalClub : ClientTest {
  engine::TemporaryFolder folder;
  std::optional<game::server::LocalServer> server;
  std::mutex mutex;
  std::string log;

  void SetUp() override {
    ClientTest::SetUp();
    device_ = NetworkManager::Instance().mUUID;
    StartServer();
    WaitAtMost(20'000);
    GameConstantDataManager::Instance().Setup("id,name,value\n1,API_MANUAL_RETRY_MAX,2\n", 1);
    engine::ListenToLog([this](engine::LogLevel, std::string_view line) {
      std::lock_guard lock(mutex);
      log.append(line).append("\n");
    });
    Begin("first phone");
    Found();
  }
  void TearDown() override {
    NetworkManager::Instance().mUUID = device_;
    engine::ListenToLog({});
    ClientTest::TearDown();
  }
  void StartServer() {   // or starts it again: what it has kept is there
    server.reset();
    server.emplace(game::server::Options{.data = folder.path()});
    ConnectTo(server->calls_address());
    game::Network::NetworkDefine::URL_API_BASE = server->commands_address() + "api/v100/";
  }
  void Change(const std::function<void(game::server::Database&)>& change) {   // behind the server's back
    server.reset();
    {
      game::server::Database db(folder.path() + "/server.db");
      game::server::Transaction transaction(db);
      change(db);
      transaction.Commit();
    }
    StartServer();
  }
  void Begin(const std::string& device) {
    NetworkManager& network = NetworkManager::Instance();
    network.mUUID = device;
    network.EndSession();
    network.mUserId = 0;
    game::GameStateManager::mUserData.ClearData();
  }
  void Found() {
    SaveDataManager::Data().region_id = 3;
    SaveDataManager::Data().m_languageID = 2;
    auto created = std::make_shared<CreateDummyUserApiRequester>(NetworkManager::Instance().mUUID, "", "");
    RunFrames(Ask(created));
    ASSERT_TRUE(created->mIsSuccess);
    Enter(created->mSessionId, created->m_UserData->user_id);
    UserData form{.club_name = "Tea Urn Rovers", .short_club_name = "TUR", .nationality_id = 3, .hometown_id = 73};
    RunFrames(Ask(std::make_shared<SignUpApiRequester>(form)));
    SaveDataManager::Data().region_id = 1;   // whose time-outs the test has set
  }
  void Enter(const std::string& session, int user) {
    NetworkManager::Instance().StartSession(session);
    NetworkManager::Instance().mUserId = user;
  }
  template <class M, class... A> std::shared_ptr<M> Wait(A&&... arguments) {
    auto message = std::make_shared<M>(std::forward<A>(arguments)...);
    RunFrames(Send(nullptr, message, [](M&) { return true; }));
    return message;
  }

 private:
  std::string device_;   // this one's own number
};

}  // namespace testing_net

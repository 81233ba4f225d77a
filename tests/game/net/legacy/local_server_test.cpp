// The older requests against the local server, over TLS.
#include "engine/core/log.h"
#include "game/data/constants.h"
#include "game/net/account_requesters.h"
#include "game/net/legacy/requests/account.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/save/local_login_data.h"
#include "game/save/save_data.h"
#include "server/local_server.h"
#include "tests/game/net/peer.h"
#include "tests/support/http_server.h"

namespace game {

using Network::NetworkDefine;
using Network::StatusCode;

struct LocalServerCalls : testing_net::ClientTest {
  engine::TemporaryFolder folder;
  server::LocalServer server{{.data = folder.path()}};
  std::mutex mutex;
  std::string log;

  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(server.calls_address());
    NetworkDefine::URL_API_BASE = server.commands_address() + "api/v100/";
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
    engine::ListenToLog({});
    ClientTest::TearDown();
  }
  void Begin(const std::string& device) {
    NetworkManager& network = NetworkManager::Instance();
    network.mUUID = device;
    network.EndSession();
    network.mUserId = 0;
    club.reset();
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
  std::shared_ptr<MessageChangeUserTerminal> MoveHere(const std::string& password, std::optional<int> rewriting = {}) {
    return Wait<MessageChangeUserTerminal>(NetworkManager::Instance().mUUID, invitation, password, "", "", "", rewriting);
  }
  std::string invitation;
};

TEST_F(LocalServerCalls, AreDecipheredAndAnswered) {
  auto badge = Wait<MessageGetBadge>(0);
  EXPECT_EQ(badge->mStatusCode, StatusCode::SUCCESS);
  EXPECT_NEAR(badge->mServerTime, time(nullptr), 5);
  EXPECT_TRUE(badge->mUserBadges);
  EXPECT_EQ(badge->mUserData->club_name, "Tea Urn Rovers");
  std::lock_guard lock(mutex);
  EXPECT_NE(log.find("get_badge SUCCESS ("), log.npos);
  EXPECT_NE(log.find("bytes deciphered"), log.npos);
  EXPECT_EQ(log.find(NetworkManager::Instance().mSessionId), log.npos);
}

TEST_F(LocalServerCalls, TrustNoForeignCertificateAndWaitForNobodyForEver) {
  const testing_support::Identity foreign{.host = "localhost"};
  testing_device::HttpServer stranger([](auto&) { return testing_device::Answer{.body = "{}"}; }, foreign);
  const std::string own = std::exchange(NetworkDefine::URL_API_BASE, stranger.url());
  EXPECT_EQ(Wait<MessageGetBadge>(0)->mStatusCode, StatusCode::CLIENT_NETWORK_ERROR_SEND_BEGIN_WE);
  NetworkDefine::URL_API_BASE = own;
  server.Behave({.only = "get_badge", .silent = true});
  WaitAtMost(300);
  const auto before = std::chrono::steady_clock::now();
  EXPECT_EQ(Wait<MessageGetBadge>(0)->mStatusCode, StatusCode::CLIENT_NETWORK_TIMEOUT);
  EXPECT_GE(std::chrono::steady_clock::now() - before, std::chrono::milliseconds(300));
}

TEST_F(LocalServerCalls, GoOnAfterOneNewLogin) {
  const std::string before = NetworkManager::Instance().mSessionId;
  server.EndSessions();
  auto message = Wait<MessageSaveUserPassword>("Harbour7");
  EXPECT_TRUE(message->mIsSuccess);
  EXPECT_NE(NetworkManager::Instance().mSessionId, before);
  std::lock_guard lock(mutex);
  const size_t refused = log.find("save_user_password SESSION_ERROR"), login = log.find("\nlogin SUCCESS");
  EXPECT_LT(refused, login);
  EXPECT_LT(login, log.find("save_user_password SUCCESS"));
  EXPECT_EQ(log.find("login SUCCESS", login + 7), log.npos);
}

TEST_F(LocalServerCalls, MoveAClubToAnotherPhoneWithItsPassword) {
  invitation = std::to_string(club->invitation_id);
  EXPECT_EQ(Wait<MessageSaveUserPassword>("harbour")->mStatusCode, StatusCode::USER_PASSWORD_FORMAT_ERROR);
  EXPECT_TRUE(Wait<MessageSaveUserPassword>("Harbour7")->mIsSuccess);
  const int rovers = club->user_id;

  Begin("second phone");
  Found();
  Begin("second phone");
  EXPECT_EQ(MoveHere("Harbour8")->mStatusCode, StatusCode::TERMINAL_CHANGE_USER_PASSWORD_IS_NOT_CORRECT);
  auto occupied = MoveHere("Harbour7");
  EXPECT_EQ(occupied->mStatusCode, StatusCode::TERMINAL_CHANGE_UUID_ALREADY_EXIST);
  EXPECT_EQ(occupied->mUserList.at(0)->club_name, "Tea Urn Rovers");
  auto moved = MoveHere("Harbour7", 1);
  ASSERT_TRUE(moved->mIsSuccess);
  EXPECT_EQ(moved->mUserList.at(0)->user_id, rovers);

  auto login = std::make_shared<LoginApiRequester>("second phone", "", "");
  RunFrames(Ask(login));
  ASSERT_TRUE(login->mIsSuccess);
  EXPECT_EQ(login->m_UserData->user_id, rovers);
  Begin("first phone");
  auto left = std::make_shared<LoginApiRequester>("first phone", "", "");
  RunFrames(Ask(left));
  EXPECT_TRUE(left->m_SessionId.empty()) << "its club has gone";
}

TEST_F(LocalServerCalls, CountWrongPasswordsAlthoughTheyAreRefused) {
  invitation = std::to_string(club->invitation_id);
  Wait<MessageSaveUserPassword>("Harbour7");
  Begin("second phone");
  MoveHere("Harbour1"), MoveHere("Harbour2");
  EXPECT_EQ(MoveHere("Harbour3")->mStatusCode, StatusCode::TERMINAL_CHANGE_PASSWORD_ERROR_COUNT);
  auto closed = MoveHere("Harbour7");
  EXPECT_EQ(closed->mStatusCode, StatusCode::TERMINAL_CHANGE_USER_PASSWORD_BANNED) << "even the right one";
  EXPECT_FALSE(closed->mPasswordBannedAt.empty());
  server.MoveClock(25 * 3600);
  EXPECT_TRUE(MoveHere("Harbour7")->mIsSuccess);
}

}  // namespace game

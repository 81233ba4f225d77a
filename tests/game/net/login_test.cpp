#include "game/net/login_api_requester.h"

#include <grpcpp/grpcpp.h>

#include "engine/device/device.h"
#include "game/net/server_user.h"
#include "game/net/user_team.h"
#include "game/platform/push_client.h"
#include "game/save/local_login_data.h"
#include "proto/user.grpc.pb.h"
#include "tests/game/net/peer.h"
#include "tests/support/errors.h"

namespace game {

struct Logins : testing_net::ClientTest {
  struct Users : user::UserService::Service {
    user::LoginRequest asked;
    user::LoginResponse reply;
    grpc::Status Login(grpc::ServerContext*, const user::LoginRequest* request, user::LoginResponse* to) override {
      asked = *request;
      *to = reply;
      return grpc::Status::OK;
    }
  } users;
  testing_net::Peer peer{{&users}};

  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
    users.reply.set_session_id("new");
    Record().set_id(7);
  }
  common::UserData& Record() {
    return *users.reply.mutable_common()->mutable_response_data()->mutable_common()->mutable_user();
  }
  std::shared_ptr<LoginApiRequester> LogIn() {
    auto login = std::make_shared<LoginApiRequester>("device", "zq", "token");
    RunFrames(Ask(login));
    return login;
  }
  footballer::UserFootballer& AddFootballer(int id, int type) {
    auto& footballer = *users.reply.add_user_footballers();
    footballer.set_id(id);
    footballer.set_footballer_type(type);
    return footballer;
  }
};

TEST_F(Logins, BringTheClubWithItsDecksAndFootballers) {
  common::UserData& record = Record();
  record.set_id(8);
  record.set_use_agreement(2);
  record.set_field_uniform_items(R"({"shirt_item_id":1,"pants_item_id":2,"socks_item_id":3,"shoes_item_id":4})");
  users.reply.set_use_agreement(9);
  users.reply.mutable_user_badges()->set_user_box_cnt(3);
  users.reply.add_user_formations(21);
  AddFootballer(900, 1).set_ability_tackle(12);
  AddFootballer(0, 1);
  auto& deck = *users.reply.add_user_teams();
  deck.set_deck_num(2);
  deck.mutable_user_footballer_id_keeper()->set_user_footballer_id(900);
  deck.set_role_captain_num(11);

  auto login = LogIn();
  ASSERT_TRUE(login->mIsSuccess);
  EXPECT_EQ(login->m_SessionId, "new");
  EXPECT_EQ(login->m_UseAgreement, 2) << "the record's own counts";
  EXPECT_EQ(login->m_UserBadges->user_box_cnt, 3);
  EXPECT_EQ(login->m_Formations, std::vector{21});
  ASSERT_EQ(login->mOwnedFootballers.size(), 1u) << "one without an id is nobody";
  EXPECT_EQ(login->mOwnedFootballers.at({900, 0, "any"})->ability_tackle, 12);
  EXPECT_EQ(login->mOwnedFootballers.at({900, 0, "any"})->user_id, 8) << "whoever has logged in before";
  ASSERT_EQ(login->m_TeamDataList.size(), 1u);
  EXPECT_EQ(login->m_TeamDataList[0].user_footballer_id_keeper->userFootballerId, 900);
  EXPECT_FALSE(login->m_TeamDataList[0].user_footballer_id1);
  EXPECT_EQ(login->m_TeamDataList[0].role_captain_num, 11);
  EXPECT_EQ(ServerUser::s_UserFieldUniformItemSet().shoes_item_id, 4);
}

TEST_F(Logins, TellWhereMessagesReachThePhone) {
  engine::DeviceSettings device;
  device.model = "Whistle 3";
  device.push_token = "push";
  engine::Device::Set(device);
  LogIn();
  EXPECT_EQ(users.asked.device_model(), "Whistle 3");
  EXPECT_EQ(users.asked.push_notification(), "") << "nobody has asked for messages yet";
  PushClient::Setup();
  RunFrames([] { return !PushClient::sPushToken().empty(); });
  LogIn();
  EXPECT_EQ(users.asked.push_notification(), "push");
}

TEST_F(Logins, SucceedWithoutAClub) {
  users.reply.clear_session_id();
  users.reply.mutable_common()->mutable_response_data()->clear_common();
  auto login = LogIn();
  EXPECT_TRUE(login->mIsSuccess);
  EXPECT_FALSE(login->m_UserData);
  EXPECT_FALSE(login->m_UserBadges);
}

TEST_F(Logins, FailWhenWhatTheyBringCannotBeUsed) {
  const user::LoginResponse good = users.reply;
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"a club but no session", [&] { users.reply.clear_session_id(); }},
      {"a session but no club", [&] { users.reply.mutable_common()->mutable_response_data()->clear_common(); }},
      {"a footballer of no kind", [&] { AddFootballer(900, 3); }},
      {"a footballer twice", [&] { AddFootballer(900, 1), AddFootballer(900, 1); }},
  };
  for (auto& [what, spoil] : cases) {
    errors.clear();
    users.reply = good;
    spoil();
    auto login = LogIn();
    EXPECT_EQ(login->mResultCode, ResultCode::WrongStatusCode) << what;
    EXPECT_EQ(login->m_SessionId, "") << what;
    EXPECT_EQ(errors.size(), 1u) << what;
  }
  EXPECT_EQ(testing_support::TakeErrors().size(), std::size(cases));
}

TEST_F(Logins, ThatADeviceHasLostLeadToTheTitle) {
  engine::TemporaryFolder folder;
  auto unexpected = [] { FAIL(); };
  LocalLoginDataManager::LoadWayfarerInfo(unexpected, [] { return true; });
  EXPECT_TRUE(errors.empty()) << "the caller has dealt with it";
  LocalLoginDataManager::LoadWayfarerInfo(unexpected);
  ASSERT_EQ(errors.size(), 1u);
  errors[0].pressed();
  EXPECT_EQ(done, std::vector<std::string>{"title"});
}

}  // namespace game

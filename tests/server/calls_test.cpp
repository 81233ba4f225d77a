// What every call has in common, whatever it asks.
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "game/net/rpc.h"
#include "proto/app_state.grpc.pb.h"
#include "proto/test.grpc.pb.h"
#include "server/opponents.h"
#include "server/road.h"
#include "tests/server/founded_club.h"

namespace game::server {
namespace {

using Users = user::UserService::Stub;
using AppState = app_state::AppStateService::Stub;

struct Calls : testing::Test {
  engine::TemporaryFolder folder;
  LocalServer server{{.data = folder.path() + "/server"}};
  Phone phone{server};
};

TEST_F(Calls, NeedASession) {
  EXPECT_EQ(phone.Ask(&Users::GetMyData, {}), ResultCode::SessionError);
  phone.Found();
  EXPECT_EQ(phone.Ask(&Users::GetMyData, {}), ResultCode::Success);
  server.MoveClock(25 * 3600);
  EXPECT_EQ(phone.Ask(&Users::GetMyData, {}), ResultCode::SessionError) << "a day later";
  EXPECT_EQ(phone.LogIn(), ResultCode::Success);
  server.EndSessions();
  EXPECT_EQ(phone.Ask(&Users::GetMyData, {}), ResultCode::SessionError);
}

TEST_F(Calls, NameNobodyElse) {
  Phone rival(server, "a rival's phone");
  rival.Found();
  phone.Found();
  phone.user = rival.user;
  EXPECT_EQ(phone.Ask(&Users::GetMyData, {}), ResultCode::UserNotFound);
}

TEST_F(Calls, OfAnOldClientAreToldToUpdate) {
  phone.version = 2;
  EXPECT_EQ(phone.LogIn(), ResultCode::ClientVersionError);
  app_state::GetApplicationStatusResponse status;
  EXPECT_EQ(phone.Ask(&AppState::GetApplicationStatus, {}, status), ResultCode::Success);
  EXPECT_EQ(status.lowest_client_version(), 3);
}

TEST_F(Calls, ThatNobodyAnswersSaySo) {
  grpc::ClientContext context;
  test::GetMasterResponse reply;
  auto status = test::TestService::NewStub(ChannelTo(server.calls_address()))->GetMaster(&context, {}, &reply);
  EXPECT_EQ(status.error_code(), grpc::StatusCode::UNIMPLEMENTED);
}

TEST_F(Calls, ToNowhereAreRefusedAndTheServerGoesOn) {
  phone.Found();
  for (const char* path : {"", "/", "user.UserService/Login", "/user.UserService", "//\n"}) {
    RpcCall call(server.calls_address(), path, "", 5000);
    user::GetMyDataResponse reply;
    EXPECT_NE(call.Run(user::GetMyDataRequest(), reply).code, 0) << path;
  }
  EXPECT_EQ(phone.Ask(&Users::GetMyData, {}), ResultCode::Success);
}   // here the server ends, which it can't while a call is under way

TEST_F(Calls, GoWrongAsATestWantsIt) {
  phone.Found();
  phone.patience_ms = 300;
  server.Behave({.only = "GetMyData", .silent = true});
  phone.Ask(&Users::GetMyData, {});
  EXPECT_EQ(phone.status.error_code(), grpc::StatusCode::DEADLINE_EXCEEDED);
  phone.patience_ms = 20000;
  EXPECT_EQ(phone.LogIn(), ResultCode::Success) << "only GetMyData is silent";

  server.Behave({.refuse = ResultCode::Maintenance});
  EXPECT_EQ(phone.LogIn(), ResultCode::Maintenance);
  server.Behave({.rubbish = true});
  phone.Ask(&Users::GetMyData, {});
  EXPECT_FALSE(phone.status.ok());
  server.Behave({.fail = 14, .detail = "KWT_SESSION_ERROR: signed in elsewhere"});
  phone.Ask(&Users::GetMyData, {});
  EXPECT_EQ(phone.status.error_message(), "KWT_SESSION_ERROR: signed in elsewhere");

  server.Behave({.delay_ms = 200});
  auto before = std::chrono::steady_clock::now();
  EXPECT_EQ(phone.Ask(&Users::GetMyData, {}), ResultCode::Success);
  EXPECT_GE(std::chrono::steady_clock::now() - before, std::chrono::milliseconds(200));
  server.Behave({});
}

TEST_F(Calls, LeaveOneLineEachAndNoSecretAnywhere) {
  std::mutex mutex;
  std::string log;
  engine::ListenToLog([&](engine::LogLevel, std::string_view line) {
    std::lock_guard lock(mutex);
    log.append(line).append("\n");
  });
  phone.Found();
  phone.Ask(&Users::GetUser, {});
  server.Behave({.fail = 13});   // refused, whatever it asks
  phone.Ask(&Users::GetMyData, {});
  engine::ListenToLog({});
  EXPECT_NE(log.find("user.UserService/SignUp SUCCESS "), log.npos) << log;
  EXPECT_NE(log.find("user.UserService/GetMyData STATUS_13 "), log.npos) << log;
  EXPECT_EQ(log.find(phone.session), log.npos);
  EXPECT_EQ(log.find(phone.uuid), log.npos);
  for (auto& file : engine::ListFolder(folder.path() + "/server")) {
    std::string bytes = engine::ReadFile(folder.path() + "/server/" + file.name).value_or("");
    EXPECT_EQ(bytes.find(phone.session), bytes.npos) << file.name;
  }
}

struct SlowCalls : FoundedClub {
  void Leave() {   // with another phone
    Transaction change(state->db);
    state->db.Run("DELETE FROM users");
    change.Commit();
  }
};

TEST_F(SlowCalls, GoNoFurtherOnceTheirClubHasLeftTheGame) {
  EXPECT_THROW(Do([&](Call& call) { call.Aside([this] { Leave(); }); }), ClubIsGone);
}

// Whoever calls that match off and goes on has nobody left to answer.
TEST_F(SlowCalls, GoNoFurtherAlsoWhereTheyEndALeftMatchFirst) {
  Do([](Call& call) {
    const Season season = EnterLeague(call, 3000001);
    Arrange(call, {Contest::League, season.league_id, ClubOfTables, season.Rival()});
    call.db.Run("UPDATE matches SET stage = 1");
  });
  std::jthread other_phone;   // has its turn once the match is played
  EXPECT_THROW(Do([&](Call& call) {
    other_phone = std::jthread([this] { Leave(); });
    EndForgottenDay(call);
  }), ClubIsGone);
}

}  // namespace
}  // namespace game::server

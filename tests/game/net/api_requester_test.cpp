/*
 * Runs calls against gRPC servers on this machine and checks what reaches the caller, the session
 * and the player. Users plays the server: GetMyData and SignIn reply as `answer` says, Login as
 * `log_in` says. The Calls fixture connects to it, sends requests and runs frames until they end,
 * while its listeners write what they hear into `heard`. The server's functions run on gRPC's
 * threads, so what they share with a running test is atomic or locked, and the rest is read once
 * the call has ended.
 */
#include "game/features.h"
#include "game/net/api_requester.h"

#include <grpcpp/grpcpp.h>

#include "engine/core/background.h"
#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/device.h"
#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"
#include "game/net/account_requesters.h"
#include "game/net/network_manager.h"
#include "game/net/rpc.h"
#include "game/net/server_user.h"
#include "game/net/user_requesters.h"
#include "game/platform/push_client.h"
#include "game/save/local_login_data.h"
#include "proto/user.grpc.pb.h"
#include "tests/game/net/peer.h"
#include "tests/support/errors.h"

namespace game {
namespace {

using grpc::Status;
using testing_net::ClientTest;
using testing_net::Peer;
using testing_net::Port;

common::UserData Club(int id = 7) {
  common::UserData club;
  club.set_id(id);
  club.set_club_name("Long Scarf");
  return club;
}

// Answers GetMyData as told, and logs everyone in anew: "new 1", "new 2", ...
struct Users : user::UserService::Service {
  // Called on the server's threads for GetMyData and SignIn alike, so it must be replaced only
  // while no call to this server is under way.
  std::function<Status(const common::RequestData& asked, common::ResponseData& answer)> answer =
      [](auto&, common::ResponseData& answer) {
        *answer.mutable_common()->mutable_user() = Club();
        return Status::OK;
      };
  std::function<Status(const user::LoginRequest&, user::LoginResponse&)> log_in =
      [this](auto&, user::LoginResponse& reply) {
        *reply.mutable_common()->mutable_response_data()->mutable_common()->mutable_user() = Club();
        reply.set_session_id("new " + std::to_string(logins));
        return Status::OK;
      };
  std::atomic<int> calls = 0, logins = 0;
  std::mutex mutex;
  std::vector<std::string> sessions;   // of each call

  Status GetMyData(grpc::ServerContext*, const user::GetMyDataRequest* request,
                   user::GetMyDataResponse* reply) override {
    ++calls;
    {
      // The lock ends with this block, before the answer is made. An answer may wait for a second
      // call to arrive; were the lock still held, that call would stop here and both would wait
      // for ever.
      std::lock_guard lock(mutex);
      sessions.push_back(request->common().request_data().session_id());
    }
    return answer(request->common().request_data(), *reply->mutable_common()->mutable_response_data());
  }
  // Not counted in `calls`, so a test that mixes both requests counts GetMyData alone.
  Status SignIn(grpc::ServerContext*, const user::SignInRequest* request, user::SignInResponse* reply) override {
    return answer(request->common().request_data(), *reply->mutable_common()->mutable_response_data());
  }
  Status Login(grpc::ServerContext*, const user::LoginRequest* request, user::LoginResponse* reply) override {
    ++logins;
    return log_in(*request, *reply);
  }
};

std::string Text(const char* key, int code) { return Utility::StringFormat(TextDataManager::Change(key), code); }

struct Calls : ClientTest {
  Users users;
  Peer peer{{&users}};
  std::string heard;   // what the caller was told, in order
  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
  }
  // The failure listener notes the name and, through the comma, returns `claims`: true tells the
  // requester that the caller deals with the failure himself, and no error is shown.
  Listeners<GetUserApiRequester> Recorder(bool claims = false) {
    return {.onSuccessListener = [this](GetUserApiRequester&) { heard += "success "; },
            .onFailureListener = [this, claims](ResultCode code) { return heard += ResultName(code) + " ", claims; },
            .finallyAction = [this] { heard += "end"; },
            .showConnection = true};
  }
  std::shared_ptr<GetUserApiRequester> SendAndWait(bool claims = false) {
    auto call = std::make_shared<GetUserApiRequester>();
    RunFrames(Send(nullptr, call, Recorder(claims)));
    return call;
  }
};

}  // namespace

TEST_F(Calls, BringTheClubsRecordToTheSession) {
  SetClub({.user_id = 7, .club_name = "Old", .guild_id = 5});
  auto call = std::make_shared<GetUserApiRequester>();
  std::string seen;
  ask::developers.hear_of_call = [&](auto& name, auto& server) { seen = name + " at " + server; };
  auto end = Send(nullptr, call, Recorder());
  // The hook refers to the local `seen`, so it is taken away again. No frame has run yet: the call
  // is announced, and the connection mark raised, within Send itself.
  ask::developers.hear_of_call.Forget();
  EXPECT_EQ(seen, "user.UserService.GetMyData at " + peer.host());
  EXPECT_EQ(mark, 1);
  RunFrames(end);
  EXPECT_EQ(heard, "success end");
  EXPECT_EQ(mark, 0);
  EXPECT_TRUE(errors.empty());
  EXPECT_EQ(club()->club_name, "Long Scarf");
  EXPECT_EQ(club()->guild_id, 5) << "the record has none: what was known stays";
  EXPECT_EQ(ServerUser::s_User()->club_name(), "Long Scarf");
  EXPECT_EQ(done, std::vector<std::string>{"menu"});
}

TEST_F(Calls, LogInAndAskAgainWhenTheServerHasEndedTheSession) {
  // The server can refuse a session in two ways: with result code 3 in an orderly reply, or with a
  // status whose message begins with KWT_SESSION_ERROR.
  for (bool as_status : {false, true}) {
    heard.clear(), users.sessions.clear(), users.logins = 0;
    NetworkManager::Instance().StartSession("old");
    LocalLoginDataManager::Data() = {.m_AccessToken = "token", .m_WayfarerUiid = "zq7"};
    user::LoginRequest login;
    users.log_in = [&, log_in = users.log_in](const user::LoginRequest& request, user::LoginResponse& reply) {
      login = request;
      return log_in(request, reply);
    };
    users.answer = [&](const common::RequestData& asked, common::ResponseData& answer) {
      if (asked.session_id() != "old") return Status::OK;
      if (as_status) return Status(grpc::UNAVAILABLE, "KWT_SESSION_ERROR: signed in elsewhere");
      answer.set_result_code(3);
      return Status::OK;
    };
    auto call = SendAndWait();
    EXPECT_EQ(heard, "success end");
    EXPECT_EQ(users.sessions, (std::vector<std::string>{"old", "new 1"}));
    EXPECT_EQ(NetworkManager::Instance().mSessionId, "new 1");
    EXPECT_EQ(login.access_token() + login.zqid() + login.uuid(), "tokenzq7" + NetworkManager::Instance().mUUID);
    EXPECT_EQ(login.is_relogin(), 1);
    EXPECT_TRUE(errors.empty());
    EXPECT_EQ(mark, 0);
  }
}

TEST_F(Calls, ThatOnlyReadTheClubLogInAgainToo) {
  users.answer = [](const common::RequestData& asked, common::ResponseData& answer) {
    *answer.mutable_common()->mutable_user() = Club();
    return answer.set_result_code(asked.session_id() == "old" ? 3 : 0), Status::OK;
  };
  auto call = std::make_shared<SignInApiRequester>();
  RunFrames(Ask(call));
  ASSERT_TRUE(call->mIsSuccess);
  EXPECT_EQ(call->mUserData()->club_name(), "Long Scarf");
  EXPECT_EQ(users.logins, 1);
}

TEST_F(Calls, ThatOnlyAskDoSoAgainWhenAnotherHasChangedTheClubMeanwhile) {
  SetClub({.user_id = 7, .club_name = "Old"});
  std::atomic<int> answered = 0;
  std::atomic<bool> has_changed = false;
  users.answer = [&](auto&, common::ResponseData& answer) {
    // The first answer is fixed as "Old" and then held back until another reply has renamed the
    // club, so it arrives out of date. The requester has to notice that and ask again, which makes
    // the two calls counted below.
    const bool is_first = ++answered == 1;
    *answer.mutable_common()->mutable_user() = Club();
    answer.mutable_common()->mutable_user()->set_club_name(is_first ? "Old" : "New");
    while (is_first && !has_changed) std::this_thread::yield();
    return Status::OK;
  };
  auto call = std::make_shared<GetUserApiRequester>();
  auto question = Ask(call);
  // The first question has to be at the server before SignIn goes out. Otherwise SignIn could be
  // counted as first and wait for `has_changed`, which is set only after its own reply.
  RunFrames([&] { return answered == 1; });
  RunFrames(Ask(std::make_shared<SignInApiRequester>()));
  has_changed = true;
  RunFrames(question);
  EXPECT_EQ(call->Response().common().response_data().common().user().club_name(), "New");
  EXPECT_EQ(club()->club_name, "New");
  EXPECT_EQ(users.calls, 2);
}

TEST_F(Calls, ThatAreRefusedTogetherLogInOnce) {
  std::atomic<int> refused = 0;
  users.answer = [&](const common::RequestData& asked, common::ResponseData& answer) {
    if (asked.session_id() == "old") {
      for (++refused; refused < 2;) std::this_thread::yield();   // neither is answered before both have asked
      answer.set_result_code(3);
    }
    return Status::OK;
  };
  auto first = Ask(std::make_shared<GetUserApiRequester>()), second = Ask(std::make_shared<GetUserApiRequester>());
  RunFrames([&] { return !first.running() && !second.running(); });
  // One login serves both; then each question is repeated, and 2 refused with 2 answered make 4
  // calls.
  EXPECT_EQ(users.logins, 1);
  EXPECT_EQ(users.calls, 4);
  EXPECT_TRUE(errors.empty());
}

TEST_F(Calls, GiveUpAfterThreeLogins) {
  users.answer = [](auto&, common::ResponseData& answer) { return answer.set_result_code(3), Status::OK; };
  SendAndWait();
  // One question, then a login and a repeat three times over: 3 logins and 4 calls, with a single
  // error at the end.
  EXPECT_EQ(users.logins, 3);
  EXPECT_EQ(users.calls, 4);
  EXPECT_EQ(heard, "SESSION_ERROR end");
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_EQ(errors[0].message, Text("MSG_ERROR_01", 3));
}

TEST_F(Calls, EndWithTheLoginsFailureWhenThatIsRefused) {
  // The last case fails before there is a result code, so the failure listener isn't called and
  // 14, the number of gRPC's UNAVAILABLE, is shown.
  const struct { Status status; int result; const char* heard; int shown; } cases[] = {
      {Status::OK, 7, "MAINTENANCE end", 7},
      {Status::OK, 3, "SESSION_ERROR end", 3},
      {Status::OK, 0, "WRONG_STATUS_CODE end", 9999},   // but it opens no session
      {Status(grpc::UNAVAILABLE, ""), 0, "end", 14},
  };
  for (auto& c : cases) {
    heard.clear(), errors.clear(), users.logins = 0;
    users.answer = [&](auto&, common::ResponseData& answer) {
      answer.set_result_code(3);
      // The maintenance case is refused by status and the others by result code, so both ways to a
      // login are covered.
      return c.result == 7 ? Status(grpc::INTERNAL, "KWT_SESSION_ERROR: gone") : Status::OK;
    };
    // No session id is set here, so even a result of 0 opens nothing and has to count as a
    // failure.
    users.log_in = [&](auto&, user::LoginResponse& reply) {
      reply.mutable_common()->mutable_response_data()->set_result_code(c.result);
      return c.status;
    };
    SendAndWait();
    EXPECT_EQ(heard, c.heard);
    EXPECT_EQ(users.logins, 1) << c.heard;
    ASSERT_EQ(errors.size(), 1u) << c.heard;
    EXPECT_EQ(errors[0].code, c.shown);
    EXPECT_EQ(mark, 0);
  }
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("opened no session")));
}

TEST_F(Calls, EndOnceWhateverTheServerIs) {
  Port silent, web("HTTP/1.1 400 Bad Request\r\nContent-Length: 0\r\n\r\n");
  // The Port is gone at the closing brace, and its address remains as one where nobody listens.
  std::string nobody;
  { nobody = Port().host(); }
  // The generated base class answers each call with UNIMPLEMENTED, which is 12 in gRPC.
  user::UserService::Service empty;
  Peer without_calls({&empty});
  const auto says = [](Status status) { return [status](auto&, auto&) { return status; }; };
  // Where `heard` is just "end", the failure is gRPC's own and its status number is shown, 14 or
  // 12. The last reply can't be read because a lone 0xff isn't valid UTF-8, which a proto3 string
  // must be.
  const struct {
    const char* what;
    std::string host;
    decltype(Users::answer) answer;
    const char *heard, *text;
    int shown;
  } cases[] = {
      {"silent", silent.host(), {}, "WRONG_STATUS_CODE end", "MSG_ERROR_01", 9999},
      {"no server at all", nobody, {}, "end", "MSG_ERROR_01", 14},
      {"another kind of server", web.host(), {}, "end", "MSG_ERROR_01", 14},
      {"one that lacks the call", without_calls.host(), {}, "end", "MSG_ERROR_01", 12},
      {"refuses by name", peer.host(), says(Status(grpc::PERMISSION_DENIED, "KWT_MAINTENANCE: until noon")),
       "MAINTENANCE end", "MSG_ERROR_03", 7},
      {"refuses without a name", peer.host(), says(Status(grpc::INTERNAL, "oh dear")), "WRONG_STATUS_CODE end",
       "MSG_ERROR_01", 9999},
      {"sends what can't be read", peer.host(), [](auto&, auto& answer) { return answer.set_time("\xff"), Status::OK; },
       "end", "MSG_ERROR_01", 12},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    heard.clear(), errors.clear();
    ConnectTo(c.host);
    // Only the silent server is meant to run into the limit, so it gets a short one. The others
    // get a hundred times as much, so that a slow machine doesn't turn their outcome into a
    // time-out.
    WaitAtMost(c.host == silent.host() ? 300 : 30'000);
    users.answer = c.answer;
    EXPECT_FALSE(SendAndWait()->mIsSuccess);
    EXPECT_EQ(heard, c.heard);
    EXPECT_EQ(mark, 0);
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_EQ(errors[0].message, Text(c.text, c.shown));
  }
}

TEST_F(Calls, CountAReplyWithoutAnEnvelopeAsFailed) {
  struct : user::UserService::Service {
    Status GetMyData(grpc::ServerContext*, const user::GetMyDataRequest*, user::GetMyDataResponse*) override {
      return Status::OK;
    }
  } forgetful;
  Peer other({&forgetful});
  ConnectTo(other.host());
  EXPECT_EQ(SendAndWait()->mResultCode, ResultCode::WrongStatusCode);
}

TEST_F(Calls, ShowTheRightTextAndTheWayOn) {
  const struct { int code; const char *text, *way; } cases[] = {
      {1001, "MSG_ERROR_01", "title"},
      {7, "MSG_ERROR_03", "title, closed"},
      {8, "MSG_ERROR_04", "store"},
      {10, "MSG_ERROR_OWNER_NOT_FOUND", "title"},
      {12, "MSG_ERROR_USER_DELETED", "title"},
      {8006, "MSG_ERROR_WAYFARER_01", "title"},
      {8008, "MSG_ERROR_01", "title"},
      {8007, "MSG_ERROR_WAYFARER_02", "title"},
      {8100, "MSG_ERROR_WAYFARER_03", "title"},
  };
  for (auto& c : cases) {
    errors.clear(), done.clear();
    // Given anew each round, as code 8100 takes it away and the others must leave it.
    LocalLoginDataManager::Data().m_AccessToken = "token";
    users.answer = [&](auto&, common::ResponseData& answer) { return answer.set_result_code(c.code), Status::OK; };
    SendAndWait();
    ASSERT_EQ(errors.size(), 1u) << c.code;
    EXPECT_EQ(errors[0].message, Text(c.text, c.code));
    EXPECT_EQ(errors[0].closes, c.code != 8) << "only an old client stays where it is";
    errors[0].pressed();
    EXPECT_EQ(done, std::vector<std::string>{c.way}) << c.code;
    EXPECT_EQ(LocalLoginDataManager::Data().m_AccessToken, c.code == 8100 ? "" : "token");
  }
}

TEST_F(Calls, EndAlsoWhenTheScreensFail) {
  const auto fail = [](auto&) { throw std::runtime_error("a screen's own trouble"); };
  engine::Subscriptions subscriptions;
  GameStateManager::mUserData.mOnSetup().Subscribe(subscriptions, fail);
  ask::dialogs.tell_server_error = fail;
  SendAndWait();
  EXPECT_EQ(heard, "success end");
  heard.clear();
  users.answer = [](auto&, common::ResponseData& answer) { return answer.set_result_code(1001), Status::OK; };
  SendAndWait();
  EXPECT_EQ(heard, "NG_WORD end");
  EXPECT_EQ(mark, 0);
  // One entry from each call: the subscriber threw in the first and the dialog in the second.
  // Neither kept the listeners from being called to the end or left the mark raised.
  EXPECT_THAT(testing_support::TakeErrors(), testing::AllOf(testing::SizeIs(2), testing::Each(testing::HasSubstr("a screen's own trouble"))));
}

TEST_F(Calls, LeaveAFailureToTheCallerWhoClaimsIt) {
  users.answer = [](auto&, common::ResponseData& answer) { return answer.set_result_code(1001), Status::OK; };
  SendAndWait(true);
  EXPECT_EQ(heard, "NG_WORD end");
  EXPECT_TRUE(errors.empty());
}

TEST_F(Calls, ShowOneErrorAfterTheOther) {
  users.answer = [](auto&, common::ResponseData& answer) { return answer.set_result_code(1), Status::OK; };
  mark = 2;   // raised by the screens themselves, one for each call
  for (int left : {1, 0}) {
    RunFrames(Ask(std::make_shared<GetUserApiRequester>()));
    EXPECT_EQ(mark, left) << "one that nobody lowers would keep the player out for ever";
  }
  mark = 1;
  // Send raises a mark of its own and lowers it again, 1 to 2 and back, so the other call's mark
  // stays. The failed calls through Ask above each lowered one that a screen had raised.
  SendAndWait();
  EXPECT_EQ(mark, 1) << "of another call, which is under way";
  EXPECT_EQ(errors.size(), 1u);
  errors.clear();   // the player has read it, and is where he was
  RunFrames([this] { return !errors.empty(); });
  SendAndWait();
  errors.clear();
  DropWaitingError();   // this time it has led him away
  for (int frame = 0; frame < 3; ++frame) engine::World::Frame(0.001);
  EXPECT_TRUE(errors.empty());
}

struct Screen : engine::Component {
  void Describe(engine::Fields&) override {}
};
static const engine::Register<Screen> screen("Screen");

TEST_F(Calls, TellNothingToAScreenThatHasGone) {
  auto& object = engine::GameObject::Root().AddChild("screen");
  auto end = Send(&object.Add<Screen>(), std::make_shared<GetUserApiRequester>(), Recorder());
  // The owner goes after the question was sent and before a frame brings the reply. None of the
  // listeners may run then, not even finallyAction, yet the connection mark has to be lowered.
  object.DestroyNow();
  RunFrames(end);
  EXPECT_EQ(heard, "");
  EXPECT_EQ(mark, 0);
  EXPECT_EQ(club()->club_name, "Long Scarf") << "but the session has the reply";
}

TEST_F(Calls, ChangeNothingOnceThePlayerIsBackAtTheTitle) {
  const struct { int code; const char* session; int club_id; } cases[] = {
      {0, "", 7}, {3, "", 7}, {0, "of another club", 8}, {3, "of another club", 8}};
  for (auto& c : cases) {
    users.answer = [&](auto&, common::ResponseData& answer) {
      *answer.mutable_common()->mutable_user() = Club();
      return answer.set_result_code(c.code), Status::OK;
    };
    NetworkManager& network = NetworkManager::Instance();
    network.StartSession("old");
    network.mUserId = 7;
    auto late = std::make_shared<GetUserApiRequester>();
    auto end = Ask(late);
    // The session changes while the question is under way: to none, as at the title, or to that of
    // club 8. The late reply then belongs to nobody here, and a refusal of the old session mustn't
    // lead to a login, which would replace the present one.
    network.StartSession(c.session);
    network.mUserId = c.club_id;
    RunFrames(end);
    EXPECT_FALSE(late->mIsSuccess) << "whoever asked would fill the session with what it brings";
    EXPECT_FALSE(club());
    EXPECT_TRUE(errors.empty());
    EXPECT_EQ(network.mSessionId, c.session);
    EXPECT_EQ(users.logins, 0);
  }
}

TEST_F(Calls, EndWithTheGameAndNotWithTheirTimeOut) {
  Port silent;
  ConnectTo(silent.host());
  Send(nullptr, std::make_shared<GetUserApiRequester>(), Recorder());
  // Gives the call time to get under way in the background, so that the end really has to break it
  // off.
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  const double before = engine::Clock::Real();
  engine::World::Clear();
  engine::FinishBackground();
  // Ending has to cancel the call; waiting for the silent server would take up to the call's time
  // limit.
  EXPECT_LT(engine::Clock::Real() - before, 3);
  EXPECT_EQ(heard, "");
}

TEST_F(Calls, TrustOnlyServersThatProveWhoTheyAre) {
  using testing_support::Identity;
  const auto content = engine::DataFolder() + "/content";
  ASSERT_FALSE(engine::WriteFile(content + "/authorities.pem", testing_support::AuthorityAsPem("The league")));
  const std::string before = engine::ContentFolder();
  // The authorities are looked for in the content folder, which is one setting for the whole
  // process and so is put back after the loop.
  engine::SetContentFolder(content);
  const struct { const char* what; Identity identity; bool trusted; } cases[] = {
      {"one of ours", {.host = "127.0.0.1"}, true},
      {"signed by a stranger", {.authority = "Somebody", .host = "127.0.0.1"}, false},
      {"out of date", {.host = "127.0.0.1", .valid_days = -1}, false},
      {"of another host", {.host = "example.com"}, false},
  };
  for (auto& c : cases) {
    errors.clear();
    Peer secure({&users}, &c.identity);
    ConnectTo(secure.host());
    users.calls = 0;
    EXPECT_EQ(SendAndWait()->mIsSuccess, c.trusted) << c.what;
    // A server refused for its certificate must not even see the call, since the request carries
    // the session.
    EXPECT_EQ(users.calls, c.trusted ? 1 : 0) << c.what;
  }
  engine::SetContentFolder(before);
}

TEST(PlainText, IsForThisMachineAlone) {
  for (auto* host : {"localhost", "localhost:5022"}) EXPECT_TRUE(RpcCall::GetsPlainText(host)) << host;
  // The whole name before the port has to match: a name that merely begins or ends with localhost
  // won't do, and neither will the numeric address.
  for (auto* host : {"localhost.example.org", "localhost.example.org:5022", "notlocalhost", "127.0.0.1", ""})
    EXPECT_FALSE(RpcCall::GetsPlainText(host)) << host;
}

TEST_F(Calls, KeepSecretsOutOfTheLog) {
  std::string log;
  engine::ListenToLog([&](engine::LogLevel, std::string_view line) { log.append(line) += '\n'; });
  LocalLoginDataManager::Data() = {.m_AccessToken = "secret-token", .m_WayfarerUiid = "secret-zq"};
  NetworkManager::Instance().StartSession("secret-session");
  engine::Device::Set({.push_token = "secret-push"});
  PushClient::Setup();
  // The server sends the secrets back in its error texts, so a log that quoted them would give
  // them away. The planted values share the word "secret" and are found by one search; the uuid is
  // the client's own and is searched for separately.
  users.answer = [](const common::RequestData& asked, auto&) {
    return Status(grpc::INTERNAL, "KWT_SESSION_ERROR: " + asked.session_id() + asked.uuid());
  };
  users.log_in = [](const user::LoginRequest& request, auto&) {
    return Status(grpc::INTERNAL, request.access_token() + request.zqid() + request.push_notification());
  };
  SendAndWait();
  engine::ListenToLog({});
  // Shows that the log was heard at all; otherwise the searches that must find nothing would prove
  // nothing.
  EXPECT_NE(log.find("user.UserService.GetMyData: WRONG_STATUS_CODE"), log.npos) << log;
  EXPECT_EQ(log.find("secret"), log.npos) << log;
  EXPECT_EQ(log.find(NetworkManager::Instance().mUUID), log.npos) << log;
}

}  // namespace game

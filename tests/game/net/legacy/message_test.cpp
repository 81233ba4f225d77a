#include "engine/core/component.h"
#include "engine/device/device.h"
#include "game/data/constants.h"
#include "game/net/club_news.h"
#include "game/net/legacy/requests/account.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/network_manager.h"
#include "tests/game/net/legacy/server_of_tests.h"
#include "tests/support/errors.h"

namespace game {

using Network::StatusCode;

struct Asker : engine::Component {};
static const engine::Register<Asker> asker("Asker");

struct OlderRequests : testing_net::LegacyTest {
  static constexpr const char* kLogin =
      R"("session_id":"new","user_teams":null,"user_footballers":null,"user_formations":null,"entry_cups":null,)"
      R"("use_agreement":1,"jwt":"chat","refund_state":0,"refund_amount":0,"uuid_hash":"")";
  void SetUp() override {
    LegacyTest::SetUp();
    WaitAtMost(30'000);   // whose region has two silent retries
    GameConstantDataManager::Instance().Setup("id,name,value\n1,API_MANUAL_RETRY_MAX,2\n", 1);
  }
  std::string TokenOf(size_t request) const {
    const std::string& body = heard.at(request).body;
    return body.substr(body.find("\"token\":") + 9, 23);
  }
  // Runs until the next error is shown, and presses its button.
  void Press() {
    RunFrames([&] { return !errors.empty(); });
    auto pressed = errors.back().pressed;
    errors.clear();
    pressed();
  }
};

TEST_F(OlderRequests, SayWhoAsksAndReadWhatComesBack) {
  Answer({Reply(0, R"("user_notices":[{"id":5}],"total_count":12)")});
  auto notices = Wait<MessageGetUserNicknames>();
  EXPECT_EQ(notices->mStatusCode, StatusCode::WRONG_JSON) << "the reply has no titles";
  Answer({Reply(0, R"("nicknames":[{"id":5,"created_at":"2026"}])", R"("unreceived_loginbonus":1)")});
  errors.clear();
  auto titles = Wait<MessageGetUserNicknames>();
  ASSERT_TRUE(titles->mIsSuccess);
  EXPECT_EQ(titles->mNicknames.at(0).id, 5);
  EXPECT_EQ(titles->mServerTime, 1798724668);
  EXPECT_EQ(titles->mUnreceivedLoginBonus, 1);
  EXPECT_EQ(heard[1].path, "get_user_nicknames");
  EXPECT_EQ(heard[1].session, "old");
  const std::string common = R"({"common":{"client_type":2,"client_version":3,"client_edition":2,"bundle_version":1,)";
  EXPECT_EQ(heard[1].body, common + R"("user_id":7,"token":")" + TokenOf(1) + "\"}}");
  EXPECT_EQ(mark, 0);
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("no fitting nicknames")));
}

TEST_F(OlderRequests, EndWithTheStatusThatTellsWhatWentWrong) {
  const std::pair<testing_device::Answer, StatusCode> cases[] = {
      {{.body = ""}, StatusCode::NOTHING_JSON},
      {{.body = "[1]"}, StatusCode::WRONG_JSON},
      {{.body = R"({"result_code":"0"})"}, StatusCode::NOTHING_STATUS_CODE},
      {{.body = R"({"result_code":10000})"}, StatusCode::WRONG_STATUS_CODE},
      {{.body = R"({"result_code":0})"}, StatusCode::NOTHING_SERVER_TIME},
      {{.body = R"({"result_code":0,"time":"2026-12-31"})"}, StatusCode::WRONG_SERVER_TIME},
      {Reply(31), StatusCode::NOT_ENOUGH_MONEY},
      {{.headers = {{"Content-Encoding", "gzip"}}, .body = "no gzip"}, StatusCode::CLIENT_NETWORK_ERROR_RECEIVE_END},
      {{.status = 204}, StatusCode::CLIENT_NETWORK_ERROR_CODE},
  };
  for (auto& [answer, status] : cases) {
    Answer({answer});
    auto badge = Wait<MessageGetBadge>(0);   // which tells it at once
    EXPECT_EQ(badge->mStatusCode, status);
    EXPECT_FALSE(badge->mIsSuccess);
  }
  EXPECT_TRUE(errors.empty());
  Answer({Reply(999)});
  bool is_heard = false;
  Send(nullptr, std::make_shared<MessageGetUserNicknames>(), [&](auto&) { return is_heard = true; });
  Press();
  EXPECT_FALSE(is_heard) << "an unknown error leads to the title at once";
  EXPECT_EQ(done, std::vector<std::string>{"title"});
}

TEST_F(OlderRequests, GoOneAfterAnotherWithTokensThatRise) {
  Answer({Reply(0, "\"nicknames\":[]")});
  std::vector<std::string> ended;
  for (const char* name : {"first", "second", "third"})
    Send(nullptr, std::make_shared<MessageGetUserNicknames>(), [&ended, name](auto&) { return ended.push_back(name), true; });
  RunFrames([&] { return ended.size() == 3; });
  EXPECT_EQ(ended, (std::vector<std::string>{"first", "second", "third"}));
  EXPECT_LT(TokenOf(0), TokenOf(1));
  EXPECT_LT(TokenOf(1), TokenOf(2));
}

TEST_F(OlderRequests, LetOthersPassWhenNobodyWaitsForThem) {
  Answer({Reply(0, "\"nicknames\":[]")});
  std::vector<std::string> ended;
  const auto send = [&](const char* name, bool is_in_passing) {
    auto message = std::make_shared<MessageGetUserNicknames>();
    message->is_in_passing = is_in_passing;
    Send(nullptr, message, [&ended, name](auto&) { return ended.push_back(name), true; });
  };
  send("under way", false);
  send("in passing", true);
  send("waited for", false);
  RunFrames([&] { return ended.size() == 2; });
  send("asked for after it", false);
  RunFrames([&] { return ended.size() == 4; });
  EXPECT_EQ(ended, (std::vector<std::string>{"under way", "waited for", "asked for after it", "in passing"}));
}

TEST_F(OlderRequests, AreMarkedAlsoBehindOneThatNobodyWaitsForUntilThePlayerIsLedAway) {
  testing_device::Answer slow = Reply(0);
  slow.stall_after = 0;
  Answer({slow});
  auto glance = std::make_shared<MessageGetUserNicknames>();
  glance->is_in_passing = true;
  const auto earlier = Ask(glance);
  RunFrames([&] { return HasHeard(); });
  const auto call = Ask(std::make_shared<MessageGetUserNicknames>());
  EXPECT_EQ(mark, 1) << "he could press again, or close the window that waits for the answer";
  NetworkManager::Instance().EndSession();
  RunFrames(call);
  EXPECT_TRUE(earlier.running());
  EXPECT_EQ(mark, 0) << "the title would wait with it";
}

TEST_F(OlderRequests, AreTriedAgainByThemselvesThenByThePlayerAndThenGivenUp) {
  Answer({{.status = 500}});
  auto call = Ask(std::make_shared<MessageGetUserNicknames>());
  int frames_without_mark = 0;
  RunFrames([&] {
    frames_without_mark += HasHeard() && errors.empty() && !mark;
    return !errors.empty();
  });
  EXPECT_EQ(frames_without_mark, 0) << "he could close the window that waits for the answer";
  EXPECT_EQ(heard.size(), 3u) << "two silent retries";
  EXPECT_TRUE(errors[0].button.has_value());
  EXPECT_NE(errors[0].message.find("13700"), std::string::npos) << errors[0].message;
  Press();
  RunFrames([&] { return !errors.empty(); });
  EXPECT_EQ(heard.size(), 6u);
  EXPECT_FALSE(errors[0].button.has_value());
  EXPECT_EQ(TokenOf(0), TokenOf(5)) << "the server must know that it is the same request";
  Press();
  RunFrames(call);
  EXPECT_EQ(done, std::vector<std::string>{"title"});
}

TEST_F(OlderRequests, OpenANewSessionWhenTheServerHasEndedTheOld) {
  Answer({Reply(3), Reply(0, kLogin), Reply(0, "\"nicknames\":[]")});
  auto held = Ask(std::make_shared<MessageGetUserNicknames>());
  EXPECT_TRUE(Wait<MessageGetUserNicknames>()->mIsSuccess);
  ASSERT_EQ(heard.size(), 4u);
  EXPECT_EQ(heard[1].path, "login");
  EXPECT_NE(heard[1].body.find("\"is_relogin\":1"), std::string::npos);
  EXPECT_EQ(heard[2].path, "get_user_nicknames");
  EXPECT_EQ(heard[2].session, "new");
  EXPECT_EQ(TokenOf(0), TokenOf(2)) << "the interrupted request comes before the one that waits";
  EXPECT_EQ(NetworkManager::Instance().mSessionId, "new");
}

TEST_F(OlderRequests, EndOnceWhenTheNewSessionIsRefusedToo) {
  Answer({Reply(3), Reply(10)});
  int heard_of = 0;
  auto message = std::make_shared<MessageGetUserNicknames>();
  RunFrames(Send(nullptr, message, [&](auto&) { return ++heard_of, false; }));
  EXPECT_EQ(heard_of, 1);
  EXPECT_EQ(message->mStatusCode, StatusCode::SESSION_ERROR);
  EXPECT_EQ(errors.size(), 1u) << "only the login tells the player";
}

TEST_F(OlderRequests, WaitWithTheirErrorsUntilThePlayerHasReadTheLastAndLoseThemAtTheTitle) {
  const auto run = [](int frames) { RunFrames([&] { return frames-- == 0; }); };
  Answer({Reply(31)});
  for (bool is_offline : {false, true}) {   // a refusal, and the question whether to try again
    errors = {{.message = "another"}};
    engine::DeviceSettings phone;
    if (is_offline) phone.reachability = engine::Reachability::None;
    engine::Device::Set(phone);
    auto message = std::make_shared<MessageGetUserNicknames>();
    auto call = Ask(message);
    is_offline ? run(1500) : RunFrames([&] { return message->mIsDone; });
    run(5);
    ASSERT_EQ(errors.size(), 1u);
    DropWaitingError();   // its button leads to the title
    errors.clear();
    RunFrames(call);
    run(5);
    EXPECT_TRUE(errors.empty()) << is_offline;
  }
}

TEST_F(OlderRequests, BringNoOlderClubBackAndANoticeAtOnce) {
  const auto told = [](int money, const std::string& more = "") {
    UserData club{.user_id = 7, .game_point = money};
    return "\"user\":" + engine::ToJson(club).substr(0, engine::ToJson(club).size() - 1) + more + "}";
  };
  SetClub({.user_id = 7, .game_point = 1000, .goal_token = 30});
  Answer({Reply(0, "", told(900))});
  EXPECT_TRUE(Wait<MessageSaveUserContentStatus>(9)->mIsSuccess);
  EXPECT_EQ(club()->game_point, 900);
  EXPECT_EQ(club()->goal_token, 30u) << "an older server's record has none";
  Answer({Reply(0, "", told(900, ",\"goal_token\":20"))});
  Wait<MessageSaveUserContentStatus>(9);
  EXPECT_EQ(club()->goal_token, 20u);

  int refreshed = 0;
  ask::menu.refresh = [&] { ++refreshed; };
  heard.clear();
  Answer({Reply(0, "\"nicknames\":[]", told(1000)),
          Reply(0, "\"nicknames\":[]", told(800) + R"(,"compulsory_notice":"Closing at ten")")});
  auto late = Ask(std::make_shared<MessageGetUserNicknames>());   // is on its way
  ClubNews(Network::Command::PurchaseShopItem).IsNewest(1798724668);   // a call of the other family has bought something
  RunFrames(late);
  EXPECT_EQ(club()->game_point, 800);
  EXPECT_NE(TokenOf(0), TokenOf(1)) << "the server would repeat its answer";
  EXPECT_EQ(GameStateManager::mCompulsoryNotice, "Closing at ten");
  EXPECT_GE(refreshed, 1);
}

TEST_F(OlderRequests, TellOfNoBonusThatALoginHasBroughtMeanwhile) {
  GameStateManager::mUnreceivedLoginBonus = false;
  Answer({Reply(0, "\"nicknames\":[]", R"("unreceived_loginbonus":1)")});
  const auto late = Ask(std::make_shared<MessageGetUserNicknames>());
  NetworkManager::Instance().StartSession("new");
  RunFrames(late);
  EXPECT_FALSE(GameStateManager::mUnreceivedLoginBonus) << "its card would come a second time";
  Wait<MessageGetUserNicknames>();
  EXPECT_TRUE(GameStateManager::mUnreceivedLoginBonus);
}

TEST_F(OlderRequests, TellNobodyWhoseScreenHasClosed) {
  Answer({Reply(0, "\"nicknames\":[]")});
  auto& object = engine::GameObject::Make("Screen");
  bool is_heard = false;
  auto call = Send(&object.Add<Asker>(), std::make_shared<MessageGetUserNicknames>(), [&](auto&) { return is_heard = true; });
  object.DestroyNow();
  RunFrames(call);
  EXPECT_FALSE(is_heard);
  EXPECT_TRUE(errors.empty());
}

TEST_F(OlderRequests, BringTheClubsRecordAlsoWithARefusal) {
  SaveDataManager::Data().m_GuildId = 12;
  SaveDataManager::Data().m_GuildName = "Tea";
  const std::string user = "\"user\":" + engine::ToJson(UserData{.user_id = 7, .club_name = "Long Scarf", .region_id = 3});
  Answer({Reply(31, "", user)});
  auto refused = Wait<MessageGetUserNicknames>();
  EXPECT_EQ(refused->mUserData->club_name, "Long Scarf");
  EXPECT_FALSE(club()) << "nobody has dealt with the refusal";
  EXPECT_EQ(SaveDataManager::Data().m_FiredGuildName, "Tea");
  EXPECT_EQ(SaveDataManager::Data().region_id, 3);
  Answer({Reply(0, "\"nicknames\":[]", user)});
  errors.clear();
  Wait<MessageGetUserNicknames>();
  EXPECT_EQ(club()->club_name, "Long Scarf");
}

}  // namespace game

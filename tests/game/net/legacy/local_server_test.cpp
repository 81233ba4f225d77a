// The older requests against the local server, over TLS.
#include "engine/core/json.h"
#include "engine/device/http.h"
#include "engine/device/web_socket.h"
#include "game/models/chat_message.h"
#include "game/net/account_requesters.h"
#include "game/net/legacy/ciphers.h"
#include "game/net/legacy/requests/account.h"
#include "game/net/legacy/requests/items.h"
#include "game/net/legacy/requests/trade.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/user_requesters.h"
#include "game/scenes/title/deep_links.h"
#include "server/tables.h"
#include "tests/game/net/legacy/local_club.h"
#include "tests/support/http_server.h"

namespace game {

using Network::NetworkDefine;
using Network::StatusCode;

struct LocalServerCalls : testing_net::LocalClub {
  std::shared_ptr<MessageChangeUserTerminal> MoveHere(const std::string& password, std::optional<int> rewriting = {}) {
    return Wait<MessageChangeUserTerminal>(NetworkManager::Instance().mUUID, invitation, password, "", "", "", rewriting);
  }
  Link OpenAccount() {
    engine::HttpCall call({.url = server->files_address() + "/account/", .method = "POST",
                           .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                           .body = "step=open&email=ana%40example.org&password=tea+and+toast&redirect_uri=longscarf://",
                           .most_redirects = 0});
    RunFrames([&] { return call.done(); });
    return Link::Read(call.reply().headers.at("location"));
  }
  std::string invitation;
  struct Ball {
    int id = 0, item_id = 0, skill_primary_id = 0, footballer_id = 0, skill_ball_type = 0;
    FIELDS(id, item_id, skill_primary_id, footballer_id, skill_ball_type)
  };
};

TEST_F(LocalServerCalls, KeepWhatAClubHasReachedOpenToIt) {
  const auto saved_at = [this](int level) {
    Change([=](server::Database& db) { db.Run("UPDATE users SET level = ?", level); });
    return Wait<MessageSaveUserContentStatus>(9)->mUserData->content_status;
  };
  EXPECT_EQ(saved_at(2), 2) << "no phone opens more than that";
  EXPECT_EQ(saved_at(4), 6);
  EXPECT_EQ(saved_at(1), 6);
}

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

TEST_F(LocalServerCalls, ThatAreNoJsonHearOfThat) {
  const NetworkManager& network = NetworkManager::Instance();
  const Network::Sealed sealed = Network::Seal("tea, please");
  engine::HttpCall call({.url = NetworkDefine::URL_API_BASE + "get_badge?key=" + engine::EscapeValue(sealed.key) + "&session_id=" + network.mSessionId,
                         .method = "POST", .body = sealed.body, .authorities = network.TrustedAuthorities()});
  RunFrames([&] { return call.done(); });
  const std::string code = std::to_string(int(StatusCode::INVALID_JSON));
  EXPECT_TRUE(call.reply().body.starts_with("{\"result_code\":" + code + ",")) << call.reply().body << call.reply().error;
}

TEST_F(LocalServerCalls, FillAFirstBenchOnce) {
  const int own = club()->user_id;
  for (size_t squad : {18, 15}) {
    Change([&](server::Database& db) {   // the others go to the club house
      db.Run("UPDATE footballers SET in_club_house = 1 WHERE user_id = ? AND id > (SELECT min(id) + 14 FROM footballers WHERE user_id = ?1)", own);
    });
    EXPECT_EQ(Wait<MessageAddUserFootballer>()->mUserFootballers->size(), squad);
  }
}

TEST_F(LocalServerCalls, TrustNoForeignCertificateAndWaitForNobodyForEver) {
  const testing_support::Identity foreign{.host = "localhost"};
  testing_device::HttpServer stranger([](auto&) { return testing_device::Answer{.body = "{}"}; }, foreign);
  const std::string own = std::exchange(NetworkDefine::URL_API_BASE, stranger.url());
  EXPECT_EQ(Wait<MessageGetBadge>(0)->mStatusCode, StatusCode::CLIENT_NETWORK_ERROR_SEND_BEGIN_WE);
  NetworkDefine::URL_API_BASE = own;
  server->Behave({.only = "get_badge", .silent = true});
  WaitAtMost(300);
  const auto before = std::chrono::steady_clock::now();
  EXPECT_EQ(Wait<MessageGetBadge>(0)->mStatusCode, StatusCode::CLIENT_NETWORK_TIMEOUT);
  EXPECT_GE(std::chrono::steady_clock::now() - before, std::chrono::milliseconds(300));
}

TEST_F(LocalServerCalls, GoOnAfterOneNewLogin) {
  const std::string before = NetworkManager::Instance().mSessionId;
  server->EndSessions();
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
  invitation = std::to_string(club()->invitation_id);
  EXPECT_EQ(Wait<MessageSaveUserPassword>("harbour")->mStatusCode, StatusCode::USER_PASSWORD_FORMAT_ERROR);
  EXPECT_TRUE(Wait<MessageSaveUserPassword>("Harbour7")->mIsSuccess);
  const int rovers = club()->user_id;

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
}

// It still holds a session and the club's record, and whatever it asks comes first.
TEST_F(LocalServerCalls, TellTheOldPhoneThatItsClubHasMoved) {
  const UserData rovers = *club();
  const std::string session = NetworkManager::Instance().mSessionId;
  invitation = std::to_string(rovers.invitation_id);
  Wait<MessageSaveUserPassword>("Harbour7");
  engine::WebSocket chat({.url = server->chat_address() + "PUBLIC_KWT", .headers = {{"Authorization", "Bearer " + session}},
                          .authorities = NetworkManager::TrustedAuthorities()});
  RunFrames([&] { return chat.state() == engine::WebSocket::State::Open; });
  Begin("second phone");
  ASSERT_TRUE(MoveHere("Harbour7")->mIsSuccess);
  chat.Send(engine::ToJson(ChatMessage{.message = {"Still here", "TUR", "0"}}));
  RunFrames([&] { return chat.state() != engine::WebSocket::State::Open; });

  const auto ask = [](auto message) { return engine::Task<bool>(Ask(message)); };
  for (bool is_older : {false, true}) {
    Begin("first phone");
    NetworkManager::Instance().StartSession(session);
    NetworkManager::Instance().mUserId = rovers.user_id;
    SetClub(rovers);
    errors.clear();
    auto call = is_older ? ask(std::make_shared<MessageSaveUserContentStatus>(9))
                         : ask(std::make_shared<SaveUserApiRequester>(ClubChanges{.clubName = "Mine Still"}));
    RunFrames(call);
    ASSERT_EQ(errors.size(), 1u) << is_older;
    EXPECT_EQ(errors[0].code, static_cast<int>(ResultCode::OwnerNotFound)) << is_older;
  }
  auto login = std::make_shared<LoginApiRequester>("first phone", "", "");
  RunFrames(Send(nullptr, login, {.onFailureListener = [](ResultCode) { return true; }}));
  EXPECT_EQ(login->mResultCode, ResultCode::UserNotFound);
  auto arrived = std::make_shared<LoginApiRequester>("second phone", "", "");
  RunFrames(Ask(arrived));
  EXPECT_EQ(arrived->m_UserData->user_id, rovers.user_id);
}

// The older login knows no account: it opens the club of whoever has signed in last.
TEST_F(LocalServerCalls, OpenNoClubOfAnotherOwnerOfThePhone) {
  const int rovers = club()->user_id;
  Link account = OpenAccount();
  Begin("first phone");
  auto founded = std::make_shared<CreateDummyUserApiRequester>("first phone", account.values["data[me]"],
                                                               account.values["data[access_token]"]);
  RunFrames(Ask(founded));
  ASSERT_TRUE(founded->m_UserData);
  Change([&](server::Database& db) {   // he plays on another phone now
    db.Run("UPDATE users SET played_at = played_at + 100 WHERE id = ?", rovers);
  });
  auto login = Wait<MessageLogin>(std::nullopt);
  ASSERT_TRUE(login->mUserData);
  EXPECT_EQ(login->mUserData->user_id, founded->m_UserData->user_id);
}

TEST_F(LocalServerCalls, AskAnOwnerWhichOfTwoClubsHeWillPlay) {
  const int rovers = club()->user_id;
  invitation = std::to_string(club()->invitation_id);
  Wait<MessageSaveUserPassword>("Harbour7");
  Link account = OpenAccount();
  const std::string id = account.values["data[me]"], token = account.values["data[access_token]"];
  Begin("tablet");
  auto founded = std::make_shared<CreateDummyUserApiRequester>("tablet", id, token);
  RunFrames(Ask(founded));
  ASSERT_TRUE(founded->m_UserData);
  const int own = founded->m_UserData->user_id;
  Change([&](server::Database& db) { db.Run("UPDATE users SET club_name = 'Kettle Town' WHERE id = ?", own); });

  const auto log_in = [&](const char* phone) {
    Begin(phone);
    auto login = std::make_shared<LoginApiRequester>(phone, id, token);
    RunFrames(Send(nullptr, login, {.onFailureListener = [](ResultCode) { return true; }}));
    return login->mIsSuccess ? login->m_UserData->user_id : -static_cast<int>(login->mResultCode);
  };
  constexpr int kAsked = -static_cast<int>(ResultCode::UserAlreadyExists);
  const auto choose = [&](const char* phone, int only_look, int moved_one) {
    return Wait<MessageSocialChangeUserTerminal>(phone, 1, token, "", "", "android", only_look, moved_one);
  };
  Begin("second phone");
  ASSERT_TRUE(MoveHere("Harbour7")->mIsSuccess);
  EXPECT_EQ(log_in("second phone"), kAsked);
  const auto both = choose("second phone", 1, 0);
  ASSERT_EQ(both->mUserList.size(), 2u);
  EXPECT_EQ(both->mUserList[0]->user_id, own);
  EXPECT_EQ(both->mUserList[1]->user_id, rovers);
  EXPECT_TRUE(choose("second phone", 0, 0)->mIsSuccess);
  EXPECT_EQ(log_in("second phone"), own);
  EXPECT_FALSE(choose("second phone", 0, 1)->mIsSuccess) << "he has chosen";

  Begin("third phone");
  ASSERT_TRUE(MoveHere("Harbour7")->mIsSuccess) << "it may go on at once";
  EXPECT_EQ(log_in("third phone"), kAsked);
  EXPECT_TRUE(choose("third phone", 0, 1)->mIsSuccess);
  EXPECT_EQ(log_in("third phone"), rovers);
}

// Both are signed in with the same account. The first one still holds its session, and whatever it asks comes first.
TEST_F(LocalServerCalls, TellAPhoneWhoseClubAnotherOneHasOpened) {
  Link account = OpenAccount();
  const std::string id = account.values["data[me]"], token = account.values["data[access_token]"];
  Begin("tablet");
  auto founded = std::make_shared<CreateDummyUserApiRequester>("tablet", id, token);
  RunFrames(Ask(founded));
  ASSERT_TRUE(founded->m_UserData);
  Begin("second phone");
  auto login = std::make_shared<LoginApiRequester>("second phone", id, token);
  RunFrames(Ask(login));
  ASSERT_TRUE(login->mIsSuccess);

  LocalLoginDataManager::SetWayfarerLoginData(token, id);
  const auto ask = [](auto message) { return engine::Task<bool>(Ask(message)); };
  for (bool is_older : {false, true}) {
    Begin("tablet");
    Enter(founded->mSessionId, founded->m_UserData->user_id);
    SetClub(*founded->m_UserData);
    errors.clear();
    auto call = is_older ? ask(std::make_shared<MessageSaveUserContentStatus>(9))
                         : ask(std::make_shared<SaveUserApiRequester>(ClubChanges{.clubName = "Mine Still"}));
    RunFrames(call);
    ASSERT_EQ(errors.size(), 1u) << is_older;
    EXPECT_EQ(errors[0].code, static_cast<int>(ResultCode::UserAlreadyExists)) << is_older;
  }
}

TEST_F(LocalServerCalls, CountWrongPasswordsAlthoughTheyAreRefused) {
  invitation = std::to_string(club()->invitation_id);
  Wait<MessageSaveUserPassword>("Harbour7");
  Begin("second phone");
  MoveHere("Harbour1"), MoveHere("Harbour2");
  EXPECT_EQ(MoveHere("Harbour3")->mStatusCode, StatusCode::TERMINAL_CHANGE_PASSWORD_ERROR_COUNT);
  auto closed = MoveHere("Harbour7");
  EXPECT_EQ(closed->mStatusCode, StatusCode::TERMINAL_CHANGE_USER_PASSWORD_BANNED) << "even the right one";
  EXPECT_FALSE(closed->mPasswordBannedAt.empty());
  server->MoveClock(25 * 3600);
  EXPECT_TRUE(MoveHere("Harbour7")->mIsSuccess);
}

TEST_F(LocalServerCalls, FindTeachersForYoungClubs) {
  const int teacher = club()->user_id;
  const std::string teachers_session = NetworkManager::Instance().mSessionId;
  Begin("second phone");
  Found();
  EXPECT_EQ(Wait<MessageProposeDisciples>(club()->user_id)->mStatusCode, StatusCode::OWN_TEACHER_ACTION);
  EXPECT_EQ(Wait<MessageProposeDisciples>(teacher)->mStatusCode, StatusCode::LEVEL_INCONSISTENT);
  Change([&](server::Database& db) { db.Run("UPDATE users SET level = 12 WHERE id = ?", teacher); });
  EXPECT_TRUE(Wait<MessageProposeDisciples>(teacher)->mIsSuccess);
  EXPECT_EQ(club()->teacher_user_id, teacher);
  EXPECT_EQ(Wait<MessageProposeDisciples>(teacher)->mStatusCode, StatusCode::TEACHER_INCONSISTENT);
  EXPECT_FALSE(Wait<MessageGetTrade>(teacher)->mUserFootballers->empty());

  const int disciple = club()->user_id;
  const std::string session = NetworkManager::Instance().mSessionId;
  Enter(teachers_session, teacher);
  RunFrames(Ask(std::make_shared<AccountDeleteApiRequester>()));
  Enter(session, disciple);
  Wait<MessageGetBadge>(0);
  EXPECT_EQ(club()->teacher_user_id.value_or(0), 0) << "who has left the game";
}

TEST_F(LocalServerCalls, ShowOtherClubsWithoutWhatIsPrivate) {
  const UserData rovers = *club();
  Begin("second phone");
  Found();
  auto visit = Wait<MessageGetUser>(rovers.user_id);
  ASSERT_TRUE(visit->mOtherUser);
  EXPECT_EQ(visit->mOtherUser->club_name, rovers.club_name);
  EXPECT_EQ(visit->mOtherUser->total_login_day, 1);
  EXPECT_FALSE(visit->mOtherUser->played_at.empty());
  EXPECT_EQ(visit->mOtherUser->invitation_id, 0) << "with it one could move the club to another phone";
  auto squad = Wait<MessageGetUserTeam>(rovers.user_id, 1);
  ASSERT_EQ(squad->mUserTeams->size(), 1u);
  ASSERT_TRUE(visit->mOtherUser->helper_user_footballer);
  EXPECT_EQ(visit->mOtherUser->helper_user_footballer->footballer_id, visit->mOtherUser->helper_pc_footballer_id);
  EXPECT_EQ(Wait<MessageGetUser>(rovers.user_id + 100)->mStatusCode, StatusCode::USER_NOT_FOUND);
}

TEST_F(LocalServerCalls, LendWhomTheClubHasChosen) {
  const int rovers = club()->user_id;
  const auto squad = Wait<MessageGetUserTeam>(std::nullopt, 1)->mUserFootballers;
  const auto chosen = std::ranges::find_if(*squad, [](auto& one) { return one.second->footballer_id != club()->helper_pc_footballer_id; })->second;
  EXPECT_EQ(Wait<MessageSaveUserCupHelperFootballer>(1'000'000)->mStatusCode, StatusCode::USER_FOOTBALLER_NOT_FOUND);
  ASSERT_TRUE(Wait<MessageSaveUserCupHelperFootballer>(chosen->id)->mIsSuccess);
  EXPECT_EQ(club()->helper_pc_footballer_id, chosen->footballer_id);
  StartServer();
  Begin("second phone");
  Found();
  EXPECT_EQ(Wait<MessageGetUser>(rovers)->mOtherUser->helper_user_footballer->id, chosen->id);
  const auto helpers = Wait<MessageGetCupHelpers>(CupKey{1}, 5, "")->mHelpers;
  ASSERT_FALSE(helpers.empty());
  EXPECT_EQ(helpers.front()->user_footballer->id, chosen->id);
}

TEST_F(LocalServerCalls, LetFootballersGrowInTheClubHouseButTeachThemNothing) {
  constexpr int kAlarm = 7302;
  const int64_t guest = Wait<MessageGetUserTeam>(std::nullopt, 1)->mUserFootballers->rbegin()->second->id;
  const server::Tables tables("content");
  const Ball ball = tables.All<Ball>("skill_balls")[0];
  Change([&](server::Database& db) {
    db.Run("UPDATE footballers SET in_club_house = 1, footballer_id = ? WHERE id = ?", ball.footballer_id, guest);
    for (int item : {7001, 7002, 7003, 7004, 7005, 7006, 7007, kAlarm, ball.item_id})
      db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 5)", club()->user_id, item);
  });
  int broken = 0;
  for (int pin = 7001; pin <= 7007; ++pin) broken += Wait<MessageUseItemLimitBreak>(guest, pin)->mIsSuccess;
  EXPECT_EQ(broken, 1) << "the pin of his rarity";
  const std::vector<std::array<int, 2>> alarm{{kAlarm, 1}};
  EXPECT_TRUE(Wait<MessageAwakening>(guest, alarm)->mIsSuccess);
  EXPECT_EQ(Wait<MessageUseItemFootballerGiveSkill>(guest, ball.item_id, 1)->mStatusCode, StatusCode::ITEM_CANNOT_USE_ON_CLUBHOUSE);
  const auto stocks = Wait<MessageGetUserFootballerStocks>(StockFilter{.limit = 10})->mUserFootballerStocks;
  ASSERT_EQ(stocks.size(), 1u);
  EXPECT_EQ(stocks[0]->limit_break, 1);
  EXPECT_EQ(stocks[0]->awake_level, 1);
}

TEST_F(LocalServerCalls, TellWhatTheClubHasLeftWhateverItHasPaidWith) {
  constexpr int kSoldForTokens = 110, kTokens = 105;
  Change([&](server::Database& db) { db.Run("UPDATE users SET goal_token = 50 WHERE id = ?", club()->user_id); });
  ASSERT_TRUE(Wait<MessagePurchaseShopItem>(kSoldForTokens, 1, kTokens, std::nullopt, std::nullopt)->mIsSuccess);
  EXPECT_EQ(club()->goal_token, 30u);
}

TEST_F(LocalServerCalls, KeepWhatAClubDoesWithItsPeopleAndThings) {
  constexpr int kTicket = 31;
  const server::Tables tables("content");
  const auto balls = tables.All<Ball>("skill_balls");
  const Ball& ball = *std::ranges::find(balls, 1, &Ball::skill_ball_type);
  int pupil = 0, friendly = 0;
  Begin("second phone");
  Found();
  friendly = club()->user_id;
  Begin("third phone");
  Found();
  Change([&](server::Database& db) {
    pupil = db.Number("SELECT max(id) FROM footballers WHERE user_id = ?", club()->user_id);
    db.Run("UPDATE footballers SET footballer_id = ?, skill_id3 = 0 WHERE id = ?", ball.footballer_id, pupil);
    for (int item : {kTicket, ball.item_id})
      db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 5)", club()->user_id, item);
    db.Run("INSERT INTO notices(user_id, notice_type, notice_value1, target_club_name, target_guild_name, created_at) "
           "VALUES(?, 1, 0, 'Wet Socks', '', 1), (?, 2, 0, 'Wet Socks', '', 2)", club()->user_id, club()->user_id);
  });
  const int money = Wait<MessageGetBadge>(0)->mUserData->game_point;
  ASSERT_TRUE(Wait<MessageUseItemFootballerGiveSkill>(pupil, ball.item_id, 3)->mIsSuccess);
  EXPECT_TRUE(Wait<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, kTicket, 2}})->mIsSuccess);
  EXPECT_EQ(Wait<MessageSendGift>(friendly, kTicket, 1)->mStatusCode, StatusCode::PRESENT_STATE_INVALID_USER) << "on their first day";
  Change([](server::Database& db) { db.Run("UPDATE users SET total_login_day = 3"); });
  EXPECT_TRUE(Wait<MessageSendGift>(friendly, kTicket, 1)->mIsSuccess);
  auto page = Wait<MessageGetUserNotices>(1, std::nullopt, 1);
  ASSERT_EQ(page->mUserNotices.size(), 1u);
  EXPECT_TRUE(Wait<MessageSaveUserNotices>(page->mUserNotices[0].id)->mIsSuccess);
  auto home = Wait<MessageSendUserFootballerStocks>(std::vector{OwnedFootballerInfo{pupil, 1}});
  ASSERT_TRUE(home->mIsSuccess);

  StartServer();
  auto squad = Wait<MessageGetUserTeam>(std::nullopt, 1)->mUserFootballers;
  EXPECT_EQ(squad->size(), home->mUserFootballers->size());
  auto stocks = Wait<MessageGetUserFootballerStocks>(StockFilter{.limit = 10});
  ASSERT_EQ(stocks->mTotalCount, 1);
  EXPECT_EQ(stocks->mUserFootballerStocks[0]->skill_id3, ball.skill_primary_id);
  auto badge = Wait<MessageGetBadge>(0);
  EXPECT_EQ(badge->mUserBadges->user_notice_cnt, 1);
  EXPECT_EQ(badge->mUserData->game_point, money + 2 * 40);
  EXPECT_FALSE(Wait<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, kTicket, 3}})->mIsSuccess) << "two are left";
}

}  // namespace game

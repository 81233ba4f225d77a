// The server falls over right after it has done what it was asked, and is started again. The phone, which heard nothing, asks
// once more: that must count once, and be answered as if nothing had happened.
#include <gmock/gmock.h>

#include "engine/core/world.h"
#include "game/net/legacy/requests/account.h"
#include "game/net/legacy/requests/career_matches.h"
#include "game/net/legacy/requests/cup_matches.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/guild.h"
#include "game/net/legacy/requests/items.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/legacy/transport.h"
#include "server/state.h"
#include "tests/game/net/legacy/local_club.h"
#include "tests/support/kept_rows.h"

namespace game {

using Network::StatusCode;
using testing_support::NewRows, testing_support::ReadKeptRows;

struct LostReplies : testing_net::LocalClub {
  using Request = std::shared_ptr<Network::Message>;
  void Check(const Request& request) {
    const std::string command = UrlAttributeExtensions::GetUrl(request->mCommand);
    SCOPED_TRACE(command);
    SaveDataManager::Data().region_id = 1;   // the one that tries again
    const auto before = ReadKeptRows(folder.path());
    const size_t told = LogLength();
    server->Behave({.only = "/" + command, .loses_replies = true});
    auto sending = Send(nullptr, request, [](Network::Message&) { return true; });
    RunFrames([&] { return Logged(command + " ", told) || !sending.running(); });
    ASSERT_TRUE(Logged(command + " SUCCESS", told)) << log.substr(told);
    const auto after = ReadKeptRows(folder.path());
    EXPECT_NE(before, after) << "it does nothing";

    Restart();
    for (int i = 0; i < 10; ++i) engine::World::Frame(0.1), engine::World::EndFrame();   // the phone's pause before it tries again
    RunFrames(sending);
    ASSERT_TRUE(request->mIsSuccess) << int(request->mStatusCode);
    EXPECT_TRUE(Logged("the same reply again", told));
    EXPECT_THAT(NewRows(after, ReadKeptRows(folder.path())), testing::IsEmpty()) << "it was done twice";
  }
  void Check(std::initializer_list<Request> requests) { for (const Request& request : requests) Check(request); }

  void Restart() {
    StartServer();
    server->MoveClock(ahead);
  }
  void GoTo(const std::string& date) {   // "2027-02-01 08:00:00", and an hour more
    tm time{};
    strptime(date.c_str(), "%Y-%m-%d %H:%M:%S", &time);
    const int64_t wanted = timegm(&time) + 3600 - ::time(nullptr);
    server->MoveClock(wanted - std::exchange(ahead, wanted));
  }
  int64_t ahead = 0;   // the server's clock
  struct Week {
    int id = 0;
    std::string day_1_start_at;
    FIELDS(id, day_1_start_at)
  };

  size_t LogLength() {
    std::lock_guard lock(mutex);
    return log.size();
  }
  bool Logged(const std::string& words, size_t since) {
    std::lock_guard lock(mutex);
    return log.find(words, since) != log.npos;
  }

  // ---- a club that has something to lose
  int64_t idle = 0, keen = 0;   // footballers outside of all decks
  int other = 0, notice = 0;

  void SetUp() override {
    LocalClub::SetUp();
    const int own = club()->user_id;
    const std::string session = NetworkManager::Instance().mSessionId;
    Begin("second phone");
    Found();
    other = club()->user_id;
    Begin("first phone");
    Enter(session, own);
    Change([&](server::Database& db) {
      idle = db.Number("SELECT max(id) FROM footballers WHERE user_id = ?", own), keen = idle - 1;
      db.Run("UPDATE footballers SET footballer_id = 950, skill_id3 = 0, limit_break = 0, ability_bonus_point = 3 WHERE id = ?", keen);
      db.Run("UPDATE users SET v260_tutorial_status = 999, match_point = 1, match_point_at = ?, game_point = 100000, level = 8 WHERE id = ?",
             time(nullptr), own);
      db.Run("UPDATE users SET level = 12 WHERE id = ?", other);
      db.Run("UPDATE sessions SET ends_at = ends_at * 2");
      for (int item : {31, 2001, 4001, 7001, 7104, 7201, 7202, 7302, 104})
        db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 30)", own, item);
      db.Run("INSERT INTO notices(user_id, notice_type, notice_value1, target_club_name, target_guild_name, created_at) "
             "VALUES(?, 1, 0, 'Wet Socks', '', 1)", own);
      notice = static_cast<int>(db.Number("SELECT max(id) FROM notices"));
      db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 1, ?)", own,
             R"({"level":1,"league_id":3000001,"stays_until":9999999999})");   // a raider
    });
  }
  MatchReport Report(const std::string& key, int goals) {
    MatchReport report;
    report.transaction_key = key;
    report.user_score = goals;
    report.user_possession = 6, report.opponent_possession = 4;
    const auto deck = Wait<MessageGetUserTeam>(std::nullopt, 1)->mUserTeams->at(0);
    report.user_formation = deck.formation_id;
    report.request.emplace();
    report.request->m_GoalKeeperID = deck.user_footballer_id_keeper;
    report.request->m_FieldPlayerID_1 = deck.user_footballer_id1;
    report.experiences = {{*deck.user_footballer_id1, 40}};
    return report;
  }
};

using std::make_shared;

TEST_F(LostReplies, AboutTheClubAndItsThingsChangeNothing) {
  Check({make_shared<MessageSaveUserContentStatus>(9),
         make_shared<MessageSaveUserNicknames>(2),
         make_shared<MessageSaveUserNotices>(notice),
         make_shared<MessageSaveUserPassword>("Harbour7"),
         make_shared<MessageUseItem>(2001),
         make_shared<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, 31, 2}}),
         make_shared<MessageSendGift>(other, 31, 1),
         make_shared<MessagePurchaseShopItem>(1, 1, 1, std::nullopt, std::nullopt)});
}
TEST_F(LostReplies, AboutFootballersChangeNothing) {
  Check({make_shared<MessageSaveUserFootballer>(idle, "Crumpet", 9, 1),
         make_shared<MessageUseItemFootballerGiveSkill>(keen, 4001, 3),
         make_shared<MessageUseItemFootballerDelSkill>(keen, 7202, 1, 3),
         make_shared<MessageUseItemLimitBreak>(keen, 7001),
         make_shared<MessageAwakening>(keen, std::vector<std::array<int, 2>>{{7302, 1}}),
         make_shared<MessageSendUserFootballerStocks>(std::vector{OwnedFootballerInfo{idle, 1}}),
         make_shared<MessageReceiveUserFootballerStocks>(std::vector{idle}, StockFilter{.limit = 10})});
}
TEST_F(LostReplies, AboutGuildsChangeNothing) {
  const MessageGuildSignUp::Founding founding{.guild_name = "The Long Table", .nationality_id = 3, .language_id = 2,
                                              .emblem_guild_item_id = 51000, .guild_stance_id = 1};
  Check({make_shared<MessageGuildSignUp>(founding),
         make_shared<MessageSaveGuild>(MessageSaveGuild::Changes{.comment = "Ours"}),
         make_shared<MessageProposeGuildScouts>(other, "We have cake"),
         make_shared<MessageWithdrawGuildScoutProposals>(other)});
  std::string next = "9";
  for (const Week& week : server::Tables("content").All<Week>("guild_cup_schedules"))
    if (week.day_1_start_at > server::TimeText(time(nullptr))) next = std::min(next, week.day_1_start_at);
  GoTo(next);
  const std::string key = Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey;
  Check({make_shared<MessageStartGuildCupMatch>(1, Report(key, 1), std::nullopt, 1),
         make_shared<MessageSaveGuildCupMatch>(1, Report(key, 2), std::nullopt),
         make_shared<MessageCancelGuildUsers>()});
}
TEST_F(LostReplies, AboutTheRoadChangeNothing) {
  constexpr int kLeague = 3000001;
  Check(make_shared<MessageSaveEntryLeague>(kLeague));
  const std::string key = Wait<MessageGetCareerMatchOpponent>(kLeague)->mTransactionKey;
  Check({make_shared<MessageStartCareerMatch>(kLeague, std::nullopt, Report(key, 1)),
         make_shared<MessageSaveDummyCareerMatch>(LeagueMatch{kLeague, 1, 0}, Report(key, 2)),
         make_shared<MessageSaveCareerMatch>(key, kLeague, std::nullopt),
         make_shared<MessageRetireLeague>(kLeague),
         make_shared<MessageUseItem>(2001)});
  const std::string raid = Wait<MessageGetCareerRaidMatchOpponent>(1)->mTransactionKey;
  Check({make_shared<MessageStartCareerRaidMatch>(1, std::nullopt, Report(raid, 1)),
         make_shared<MessageSaveDummyRaidMatch>(1, Report(raid, 2)),
         make_shared<MessageSaveCareerRaidMatch>(raid, 1),
         make_shared<MessageRetireRaid>(1)});
}
TEST_F(LostReplies, AboutCupsChangeNothing) {
  const CupKey daily{5, 1};
  GoTo("2027-02-01 08:00:00");
  Wait<MessageGetPossibilityCup>();
  const std::string key = Wait<MessageGetCupMatchOpponent>(daily)->mTransactionKey;
  Check({make_shared<MessageStartCupMatch>(daily, Report(key, 1), std::nullopt),
         make_shared<MessageSaveCupMatch>(daily, Report(key, 3), std::nullopt)});
  Check(make_shared<MessageGiveUpCupMatch>(Wait<MessageGetCupMatchOpponent>(daily)->mTransactionKey));
}

// ---- other ways in which an answer is late

TEST_F(LostReplies, ThatComeLateKnowThePresentTimeAndClub) {
  const auto sale = std::make_shared<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, 31, 1}});
  SaveDataManager::Data().region_id = 1;
  server->Behave({.only = "/sell_item", .loses_replies = true});
  auto sending = Send(nullptr, sale, [](MessageSellItem&) { return true; });
  RunFrames([&] { return Logged("sell_item SUCCESS", 0) || !sending.running(); });
  ahead = 900;
  Restart();
  RunFrames(sending);
  EXPECT_NEAR(sale->mServerTime, time(nullptr) + ahead, 5);
}
TEST_F(LostReplies, OfRefusedDeedsShowTheClubAsItStays) {
  const int money = Wait<MessageGetBadge>(0)->mUserData->game_point;
  auto sale = Wait<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, 31, 1}, {SellItem::ITEM, 31, 1000}});
  EXPECT_FALSE(sale->mIsSuccess);
  EXPECT_EQ(sale->mUserData->game_point, money);
}
// A phone loses patience with a slow server, which is still at it.
static engine::Task<> Hear(Network::ReqWork work, std::shared_ptr<std::string> reply) {
  *reply = (co_await Network::Process(std::move(work))).html;
}
TEST_F(LostReplies, AreAwaitedWhereTheFirstRequestIsStillUnderWay) {
  constexpr int kLeague = 3000001;
  Wait<MessageSaveEntryLeague>(kLeague);
  const std::string key = Wait<MessageGetCareerMatchOpponent>(kLeague)->mTransactionKey;
  Wait<MessageStartCareerMatch>(kLeague, std::nullopt, Report(key, 1));
  Wait<MessageSaveDummyCareerMatch>(LeagueMatch{kLeague, 1, 0}, Report(key, 2));
  Restart();   // the first day that it settles takes a while
  const Network::ReqWork work{.idnt = "save_career_match",
                              .param = R"({"common":{"client_version":3,"token":"the same"},"league_id":3000001,"transaction_key":")" + key + R"("})"};
  const auto first = make_shared<std::string>(), second = make_shared<std::string>();
  auto one = Hear(work, first), other = Hear(work, second);
  RunFrames([&] { return !one.running() && !other.running(); });
  for (auto& reply : {first, second}) EXPECT_THAT(*reply, testing::HasSubstr(R"("result_code":0)"));
}

}  // namespace game

// The server falls over right after it has done what it was asked, and is started again. The phone, which heard nothing, asks
// once more: that must count once, and be answered as if nothing had happened.
#include <gmock/gmock.h>

#include "engine/core/world.h"
#include "game/net/legacy/requests/account.h"
#include "game/net/legacy/requests/career.h"
#include "game/net/legacy/requests/career_matches.h"
#include "game/net/legacy/requests/cup_matches.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/friends.h"
#include "game/net/legacy/requests/guild.h"
#include "game/net/legacy/requests/items.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/legacy/transport.h"
#include "server/state.h"
#include "tests/game/net/legacy/local_club.h"
#include "tests/support/kept_rows.h"

namespace game {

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

    StartServer();
    for (int i = 0; i < 10; ++i) engine::World::Frame(0.1), engine::World::EndFrame();   // the phone's pause before it tries again
    RunFrames(sending);
    ASSERT_TRUE(request->mIsSuccess) << int(request->mStatusCode);
    EXPECT_TRUE(Logged("the same reply again", told));
    EXPECT_THAT(NewRows(after, ReadKeptRows(folder.path())), testing::IsEmpty()) << "it was done twice";
  }
  void Check(std::initializer_list<Request> requests) { for (const Request& request : requests) Check(request); }

  size_t LogLength() {
    std::lock_guard lock(mutex);
    return log.size();
  }
  bool Logged(const std::string& words, size_t since) {
    std::lock_guard lock(mutex);
    return log.find(words, since) != log.npos;
  }

  // ---- a club that has something to lose, and its neighbour
  int64_t idle = 0, keen = 0;   // footballers outside of all decks
  int own = 0, other = 0, notice = 0;
  std::map<int, std::string> sessions;
  void PlayAs(int user) { Enter(sessions[user], user); }

  void SetUp() override {
    LocalClub::SetUp();
    own = club()->user_id;
    sessions[own] = NetworkManager::Instance().mSessionId;
    Begin("second phone");
    Found();
    other = club()->user_id;
    sessions[other] = NetworkManager::Instance().mSessionId;
    Begin("first phone");
    PlayAs(own);
    Change([&](server::Database& db) {
      idle = db.Number("SELECT max(id) FROM footballers WHERE user_id = ?", own), keen = idle - 1;
      db.Run("UPDATE footballers SET footballer_id = 950, skill_id3 = 0, limit_break = 0, ability_bonus_point = 3, ability_finish = 2 WHERE id = ?", keen);
      db.Run("UPDATE users SET v260_tutorial_status = 999, match_point = 5, match_point_at = ?, game_point = 100000, medal = 50, level = 8 WHERE id = ?",
             time(nullptr), own);
      db.Run("UPDATE users SET level = 12 WHERE id = ?", other);
      db.Run("UPDATE sessions SET ends_at = ends_at * 2");
      db.Run("UPDATE users SET total_login_day = 9");   // for presents
      for (int item : {31, 2001, 3015, 4001, 7001, 7104, 7201, 7202, 7302, 104})
        db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 30)", own, item);
      db.Run("INSERT INTO notices(user_id, notice_type, notice_value1, target_club_name, target_guild_name, created_at) "
             "VALUES(?, 1, 0, 'Wet Socks', '', 1)", own);
      notice = static_cast<int>(db.Number("SELECT max(id) FROM notices"));
      db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 1, ?)", own,
             R"({"level":1,"league_id":3000001,"stays_until":9999999999})");   // a raider
    });
  }
};

using std::make_shared;

TEST_F(LostReplies, AboutTheClubAndItsThingsChangeNothing) {
  Check({make_shared<MessageSaveUserContentStatus>(9),
         make_shared<MessageSaveUserNicknames>(2),
         make_shared<MessageSaveUserNotices>(notice),
         make_shared<MessageProposeDisciples>(other),
         make_shared<MessageSaveUserActiveDivision>("first phone", 1),
         make_shared<MessageSaveUserPassword>("Harbour7"),
         make_shared<MessageUseItem>(2001),
         make_shared<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, 31, 2}}),
         make_shared<MessageSendGift>(other, 31, 1),
         make_shared<MessagePurchaseShopItem>(1, 1, 1, std::nullopt, std::nullopt),
         make_shared<MessageExchangeMedalItem>(5, 1),
         make_shared<MessageExchangeTicketItem>(101, 1)});
  const std::string number = std::to_string(club()->invitation_id);
  Begin("third phone");
  Check(make_shared<MessageChangeUserTerminal>("third phone", number, "Harbour7", "", "", "android"));

  Change([&](server::Database& db) {   // whoever signs in there has the neighbour's club
    db.Run("INSERT INTO accounts(id, email, salt, password, second_code) VALUES(1, 'a@b', '', '', '')");
    db.Run("INSERT INTO tokens(digest, account_id, kind, waits_for_code, ends_at) VALUES(?, 1, 0, 0, ?)",
           server::Blob{server::Digest("key")}, time(nullptr) + 3600);
    db.Run("UPDATE owners SET account_id = 1 WHERE id = (SELECT owner_id FROM users WHERE id = ?)", other);
  });
  Check(make_shared<MessageSocialChangeUserTerminal>("third phone", 1, "key", "", "", "android", 0, 1));
}
TEST_F(LostReplies, AboutFootballersChangeNothing) {
  Check({make_shared<MessageSaveUserFootballer>(idle, "Crumpet", 9, 1),
         make_shared<MessageUseItemFootballerGiveSkill>(keen, 4001, 3),
         make_shared<MessageUseItemFootballerDelSkill>(keen, 7202, 1, 3),
         make_shared<MessageUseItemFootballerStatusReset>(keen, 7104),
         make_shared<MessageUseItemLimitBreak>(keen, 7001),
         make_shared<MessageAwakening>(keen, std::vector<std::array<int, 2>>{{7302, 1}}),
         make_shared<MessageSaveUserCupHelperFootballer>(idle),
         make_shared<MessageSendUserFootballerStocks>(std::vector{OwnedFootballerInfo{idle, 1}}),
         make_shared<MessageReceiveUserFootballerStocks>(std::vector{idle}, StockFilter{.limit = 10})});
  Change([&](server::Database& db) {   // too few are left for a bench
    db.Run("UPDATE footballers SET in_club_house = 1 WHERE user_id = ? AND id > (SELECT min(id) + 14 FROM footballers WHERE user_id = ?1)", own);
  });
  Check(make_shared<MessageAddUserFootballer>());
}
TEST_F(LostReplies, AboutGuildsChangeNothing) {
  const MessageGuildSignUp::Founding founding{.guild_name = "The Long Table", .nationality_id = 3, .language_id = 2,
                                              .emblem_guild_item_id = 51000, .guild_stance_id = 1};
  Check({make_shared<MessageGuildSignUp>(founding),
         make_shared<MessageSaveGuild>(MessageSaveGuild::Changes{.comment = "Ours"}),
         make_shared<MessageProposeGuildScouts>(other, "We have cake"),
         make_shared<MessageWithdrawGuildScoutProposals>(other)});
  GoToGuildWeek();
  const std::string key = Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey;
  Check({make_shared<MessageStartGuildCupMatch>(1, FirstHalf(key, 1, 0), std::nullopt, 1),
         make_shared<MessageSaveGuildCupMatch>(1, Report(key, 2, 0), std::nullopt),
         make_shared<MessageCancelGuildUsers>()});
}
TEST_F(LostReplies, AboutAGuildsPeopleChangeNothing) {
  Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{.guild_name = "The Long Table", .nationality_id = 3, .language_id = 2,
                                                        .emblem_guild_item_id = 51000, .guild_stance_id = 1});
  const int guild = club()->guild_id;
  const auto comes = [&] { return make_shared<MessageProposeGuildJoins>(guild, "We can bake"); };
  const auto is_asked = [&] { return make_shared<MessageProposeGuildScouts>(other, "We have cake"); };
  struct Deed {
    int who;
    Request request;
  };
  for (auto& [who, request] : {Deed{other, comes()}, {other, make_shared<MessageWithdrawGuildJoinProposals>(guild)},
                               {other, comes()}, {own, make_shared<MessageDeclineGuildJoinProposals>(other)},
                               {other, comes()}, {own, make_shared<MessageAcceptGuildJoinProposals>(other)},
                               {own, make_shared<MessageForcedWithdrawGuilds>(other)},
                               {own, is_asked()}, {other, make_shared<MessageDeclineGuildScoutProposals>(guild)},
                               {own, is_asked()}, {other, make_shared<MessageAcceptGuildScoutProposals>(guild)},
                               {other, make_shared<MessageCancelGuildUsers>()}}) {
    PlayAs(who);
    Check(request);
  }
}
TEST_F(LostReplies, AboutTheRoadChangeNothing) {
  constexpr int kLeague = 3000001;
  Check(make_shared<MessageSaveEntryLeague>(kLeague));
  std::string key = Wait<MessageGetCareerMatchOpponent>(kLeague)->mTransactionKey;
  const auto once_more = make_shared<MessageUseRematchCareerMatch>(key, kLeague);
  Check({make_shared<MessageStartCareerMatch>(kLeague, std::nullopt, FirstHalf(key, 1, 0)),
         make_shared<MessageSaveDummyCareerMatch>(LeagueMatch{kLeague, 1, 0}, Report(key, 2, 0)), once_more});
  key = once_more->mTransactionKey;
  Wait<MessageStartCareerMatch>(kLeague, std::nullopt, FirstHalf(key, 1, 0));
  Wait<MessageSaveDummyCareerMatch>(LeagueMatch{kLeague, 1, 0}, Report(key, 2, 0));
  Check({make_shared<MessageSaveCareerMatch>(key, kLeague, std::nullopt),
         make_shared<MessageRetireLeague>(kLeague),
         make_shared<MessageUseItem>(2001)});
  std::string raid = Wait<MessageGetCareerRaidMatchOpponent>(1)->mTransactionKey;
  const auto once_more_there = make_shared<MessageUseRematchRaidMatch>(raid, 1);
  Check({make_shared<MessageStartCareerRaidMatch>(1, std::nullopt, FirstHalf(raid, 1, 0)),
         make_shared<MessageSaveDummyRaidMatch>(1, Report(raid, 2, 0)), once_more_there});
  raid = once_more_there->mTransactionKey;
  Wait<MessageStartCareerRaidMatch>(1, std::nullopt, FirstHalf(raid, 1, 0));
  Wait<MessageSaveDummyRaidMatch>(1, Report(raid, 2, 0));
  Check({make_shared<MessageSaveCareerRaidMatch>(raid, 1),
         make_shared<MessageRetireRaid>(1)});
}
TEST_F(LostReplies, AboutCupsChangeNothing) {
  const CupKey daily{5, 1};
  GoTo("2027-02-01 08:00:00");
  Wait<MessageGetPossibilityCup>();
  const std::string key = Wait<MessageGetCupMatchOpponent>(daily)->mTransactionKey;
  Check({make_shared<MessageStartCupMatch>(daily, FirstHalf(key, 1, 0), std::nullopt),
         make_shared<MessageSaveCupMatch>(daily, Report(key, 3, 0), std::nullopt)});
  const std::string next = Wait<MessageGetCupMatchOpponent>(daily)->mTransactionKey;
  Wait<MessageStartCupMatch>(daily, FirstHalf(next, 0, 1), std::nullopt);
  Check(make_shared<MessageGiveUpCupMatch>(next));
}
// With somebody whom the neighbour has lent.
TEST_F(LostReplies, AboutHalvesThatTheServerPlaysChangeNothing) {
  constexpr int kLeague = 3000001;
  Wait<MessageSaveEntryLeague>(kLeague);
  const auto league = Eleven(Wait<MessageGetCareerMatchOpponent>(kLeague)->mTransactionKey);
  Check({make_shared<MessageStartCareerMatchServer>(kLeague, std::nullopt, league),
         make_shared<MessageSaveDummyCareerMatchServer>(LeagueMatch{kLeague, 1, 0}, league)});
  const auto before = ReadKeptRows(folder.path());
  EXPECT_TRUE(Wait<MessageSaveDummyCareerMatchServer>(LeagueMatch{kLeague, 1, 0}, league)->m_GameResultData) << "he has pressed once more";
  EXPECT_THAT(NewRows(before, ReadKeptRows(folder.path())), testing::IsEmpty());
  const auto raid = Eleven(Wait<MessageGetCareerRaidMatchOpponent>(1)->mTransactionKey);
  Check({make_shared<MessageStartCareerRaidMatchServer>(1, std::nullopt, raid), make_shared<MessageSaveDummyRaidMatchServer>(1, raid)});

  const CupKey daily{5, 1};
  GoTo("2027-02-01 08:00:00");
  Wait<MessageGetPossibilityCup>();
  const auto cup = Eleven(Wait<MessageGetCupMatchOpponent>(daily)->mTransactionKey);
  auto whole_deck = cup.request;
  whole_deck->m_SubPlayerID_3 = Wait<MessageGetCupHelpers>(daily, 5, *cup.transaction_key)->mHelpers.at(0)->user_footballer->OwnedFootballerInfo();
  const std::vector<int> lenders{other};
  Check({make_shared<MessageStartCupMatchServer>(daily, cup, whole_deck, lenders),
         make_shared<MessageSaveCupMatchServer>(daily, cup, std::nullopt, whole_deck)});

  Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{.guild_name = "The Long Table", .nationality_id = 3, .language_id = 2,
                                                        .emblem_guild_item_id = 51000, .guild_stance_id = 1});
  GoToGuildWeek();
  const auto week = Eleven(Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey);
  Check({make_shared<MessageStartGuildCupMatchServer>(1, week, std::nullopt), make_shared<MessageSaveGuildCupMatchServer>(1, week, std::nullopt)});
}
TEST_F(LostReplies, AboutEntriesAndPrizesOfCupsChangeNothing) {
  const CupKey cup = GoToCup(0);
  Check({make_shared<MessageSaveEntryCup>(cup), make_shared<MessageCancelCupEntry>(1, cup.target_schedule_value),
         make_shared<MessageSaveEntryCup>(cup)});
  GoToRound(cup, 1);
  const std::string key = Wait<MessageGetCupMatchOpponent>(cup)->mTransactionKey;
  Wait<MessageStartCupMatch>(cup, FirstHalf(key, 2, 0), std::nullopt);
  Wait<MessageSaveCupMatch>(cup, Report(key, 5, 0), std::nullopt);
  GoToRound(cup, 2);
  Check(make_shared<MessageSaveCupResultViewed>(cup));
}

// ---- other ways in which an answer is late

TEST_F(LostReplies, ThatComeLateKnowThePresentTimeAndClub) {
  const auto sale = std::make_shared<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, 31, 1}});
  SaveDataManager::Data().region_id = 1;
  server->Behave({.only = "/sell_item", .loses_replies = true});
  auto sending = Send(nullptr, sale, [](MessageSellItem&) { return true; });
  RunFrames([&] { return Logged("sell_item SUCCESS", 0) || !sending.running(); });
  ahead = 900;
  StartServer();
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
  Wait<MessageStartCareerMatch>(kLeague, std::nullopt, FirstHalf(key, 1, 0));
  Wait<MessageSaveDummyCareerMatch>(LeagueMatch{kLeague, 1, 0}, Report(key, 2, 0));
  StartServer();   // the first day that it settles takes a while
  const Network::ReqWork work{.idnt = "save_career_match",
                              .param = R"({"common":{"client_version":3,"token":"the same"},"league_id":3000001,"transaction_key":")" + key + R"("})"};
  const auto first = make_shared<std::string>(), second = make_shared<std::string>();
  auto one = Hear(work, first), other = Hear(work, second);
  RunFrames([&] { return !one.running() && !other.running(); });
  for (auto& reply : {first, second}) EXPECT_THAT(*reply, testing::HasSubstr(R"("result_code":0)"));
}

}  // namespace game

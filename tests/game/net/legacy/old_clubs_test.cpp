// Clubs that have been played for years: all their beds are taken, and they remember what tables have long forgotten.
#include "game/net/bonus_requesters.h"
#include "game/net/gacha_requesters.h"
#include "game/net/item_requesters.h"
#include "game/net/league_requesters.h"
#include "game/net/legacy/requests/career.h"
#include "game/net/legacy/requests/items.h"
#include "game/net/legacy/requests/scout.h"
#include "game/net/legacy/requests/user.h"
#include "server/tables.h"
#include "tests/game/net/legacy/local_club.h"

namespace game {

using Network::StatusCode;

struct OneRow {
  int id = 0;
  FIELDS(id)
};
struct OldClubs : testing_net::LocalClub {
  std::set<int64_t> Squad() {
    std::set<int64_t> ids;
    const auto reply = Wait<MessageGetUserTeam>(std::nullopt, 1);
    for (auto& [key, one] : *reply->mUserFootballers) ids.insert(one->id);
    return ids;
  }
  std::set<int64_t> ClubHouse() {
    std::set<int64_t> ids;
    const auto reply = Wait<MessageGetUserFootballerStocks>(StockFilter{.limit = 9999, .offset = 0});
    for (auto& one : reply->mUserFootballerStocks) ids.insert(one->id);
    return ids;
  }
  bool Hears(auto call) {
    RunFrames(Ask(call));
    return call->mIsSuccess;
  }
  struct Recall : MessageReceiveUserFootballerStocks {
    Recall(std::vector<int64_t> come, std::vector<int64_t> go) : MessageReceiveUserFootballerStocks(come, StockFilter{.limit = 1, .offset = 0}) {
      body_.Add({"sent_user_footballer_ids", go});
    }
  };
  StatusCode Swap(int64_t comes, std::vector<int64_t> go) { return Wait<Recall>(std::vector{comes}, go)->mStatusCode; }
};

// Two more stay in the club house than it has beds for: newcomers always find one.
TEST_F(OldClubs, SwapFootballersWhereAllPlacesAreTaken) {
  const int own = club()->user_id, beds = server::Tables("content").Constant("MAX_FOOTBALLER_STOCK") + 2;
  const int places = static_cast<int>(club()->clubLevelData ? club()->clubLevelData->footballer_cnt_max : 60);
  const int present = static_cast<int>(Squad().size());
  Change([&](server::Database& db) {
    db.Run("CREATE TEMP TABLE twin AS SELECT * FROM footballers WHERE user_id = ? ORDER BY id DESC LIMIT 1", own);
    db.Run("UPDATE twin SET id = NULL, in_club_house = 0");
    for (int i = present; i < places; ++i) db.Run("INSERT INTO footballers SELECT * FROM twin");
    db.Run("UPDATE twin SET in_club_house = 1");
    for (int i = 0; i < beds; ++i) db.Run("INSERT INTO footballers SELECT * FROM twin");
  });
  const std::set<int64_t> squad = Squad(), house = ClubHouse();
  ASSERT_EQ(squad.size(), size_t(places));
  ASSERT_EQ(house.size(), size_t(beds));
  const int64_t goes = *squad.rbegin(), comes = *house.begin();
  const OwnedFootballerInfo reserve{goes, 1};
  EXPECT_EQ(Wait<MessageSendUserFootballerStocks>(std::vector{reserve})->mStatusCode, StatusCode::TOO_MANY_USER_STOCKS);
  EXPECT_EQ(Swap(comes, {}), StatusCode::TOO_MANY_USER_FOOTBALLERS);
  EXPECT_EQ(Swap(comes, {*squad.begin()}), StatusCode::CANNOT_SEND_STOCK_ON_DECK);
  EXPECT_EQ(Swap(comes, {comes}), StatusCode::USER_FOOTBALLER_NOT_FOUND);
  EXPECT_EQ(Squad(), squad) << "a refused swap moves nobody";

  ASSERT_EQ(Swap(comes, {goes}), StatusCode::SUCCESS);
  EXPECT_TRUE(Squad().contains(comes));
  EXPECT_TRUE(ClubHouse().contains(goes));
  EXPECT_EQ(Squad().size(), squad.size());
  EXPECT_EQ(ClubHouse().size(), house.size());
}

// Leagues, areas, cups, weeks, goods and scouts of events that are over: their rows have left the tables.
TEST_F(OldClubs, GoOnWithoutWhatTheTablesHaveForgotten) {
  constexpr int kFirstLeague = 3000001, kForgotten = 987654;
  ASSERT_TRUE(Wait<MessageSaveEntryLeague>(kFirstLeague)->mIsSuccess);
  ASSERT_TRUE(Wait<MessageGetCupInfo>(5, 1)->mIsSuccess);
  Change([&](server::Database& db) {
    const int own = club()->user_id;
    const std::string league = std::to_string(kFirstLeague), forgotten = std::to_string(kForgotten);
    db.Run("UPDATE progress SET record = replace(record, ?, ?)", league, forgotten);
    db.Run("INSERT INTO progress(user_id, kind, id, record) SELECT user_id, kind, 2, record FROM progress WHERE kind = 1");
    db.Run("UPDATE progress SET record = replace(record, '\"target_schedule_value\":1,', '\"target_schedule_value\":987655,')");
    db.Run("UPDATE progress SET id = id + ? WHERE kind IN (2, 4)", kForgotten);
    db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?1, 3, ?2, '{\"level\":1,\"win\":1,\"lose\":0,\"draw\":0,\"league_id\":987654,"
           "\"stays_until\":99999999999,\"drops\":\"\"}')", own, kForgotten);
    for (const char* kind : {"5", "8", "11", "12", "13"})
      db.Run(std::string("INSERT INTO progress(user_id, kind, id, record) VALUES(?, ") + kind + ", ?, '{}')", own, kForgotten);
    db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, ?, 3)", own, kForgotten);
    db.Run("INSERT INTO formations(user_id, formation_id) VALUES(?, ?)", own, kForgotten);
    db.Run("INSERT INTO titles(user_id, nickname_id, created_at) VALUES(?, ?, 1)", own, kForgotten);
    db.Run("INSERT INTO missions_received(user_id, mission_id, received_at) VALUES(?, ?, 1)", own, kForgotten);
    db.Run("INSERT INTO login_stamps(user_id, schedule_id, day, received_at) VALUES(?, ?, 1, 1)", own, kForgotten);
    db.Run("INSERT INTO draws(user_id, gacha_schedule_id, of_items, place, target_type, target_value, target_count, cost_type, cost_value, "
           "ticket_item_id, ticket_value, created_at) VALUES(?1, ?2, 0, 0, 2, ?2, 1, 1, 1, ?2, 1, 1)", own, kForgotten);
    db.Run("INSERT INTO presents(user_id, present_reason_id, target_type, target_value, cnt, created_at, notice_value1, notice_value2) "
           "VALUES(?1, ?2, 2, ?2, 1, 1, ?2, 1), (?1, ?2, 1, ?2, 1, 1, 0, 0)", own, kForgotten);
  });
  auto status = Wait<MessageGetCareerStats>();
  EXPECT_TRUE(status->mIsSuccess) << "Away days stay open";
  EXPECT_FALSE(status->mChallengeRaid);
  EXPECT_TRUE(Wait<MessageGetAreaStats>(server::Tables("content").All<OneRow>("career_areas")[0].id)->mIsSuccess);
  EXPECT_TRUE(Wait<MessageGetPossibilityCup>()->mIsSuccess);
  EXPECT_TRUE(Wait<MessageGetUserCupResults>()->mIsSuccess);
  EXPECT_EQ(Wait<MessageSaveCupResultViewed>(CupKey{5, kForgotten + 1})->mStatusCode, StatusCode::CUP_SCHEDULE_NOT_FOUND);
  EXPECT_TRUE(Wait<MessageGetUserShops>()->mIsSuccess);
  EXPECT_TRUE(Wait<MessageGetUserExchanges>()->mIsSuccess);
  EXPECT_TRUE(Wait<MessageGetUserExchangeTickets>()->mIsSuccess);
  EXPECT_TRUE(Wait<MessageGetBadge>(0)->mIsSuccess);
  EXPECT_TRUE(Wait<MessageGetUserTeam>(std::nullopt, 1)->mIsSuccess);
  EXPECT_TRUE(Hears(std::make_shared<GetUserItemStacksApiRequester>()));
  EXPECT_TRUE(Hears(std::make_shared<GetUserMissionsApiRequester>()));
  EXPECT_TRUE(Hears(std::make_shared<GetPlayGachasApiRequester>()));
  EXPECT_TRUE(Hears(std::make_shared<GetGachaHistoriesApiRequester>(1, GachaHistoryType::FOOTBALLERS)));
  auto box = std::make_shared<GetUserNoticesApiRequester>(30, 0, NoticeFilterType::ALL);
  EXPECT_TRUE(Hears(box));
  EXPECT_TRUE(std::ranges::none_of(box->mUserNotices, [](auto& present) { return present.TargetValue == kForgotten; }));
  EXPECT_TRUE(Hears(std::make_shared<SaveUserAllNoticeApiRequester>())) << "nobody can give those presents";
  EXPECT_TRUE(Hears(std::make_shared<GetLeagueStatsApiRequester>())) << "it plays in the first league again";
  EXPECT_TRUE(Wait<MessageSaveEntryLeague>(kFirstLeague)->mIsSuccess) << "it begins anew where it is known";
}

}  // namespace game

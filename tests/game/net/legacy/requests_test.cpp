// What the older requests say and how they read their replies: a case for each pattern.
#include "game/net/legacy/requests/account.h"
#include "game/net/legacy/requests/career.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/master.h"
#include "game/net/legacy/requests/scout.h"
#include "game/net/legacy/requests/user.h"
#include "tests/game/net/legacy/server_of_tests.h"

namespace game {

using Network::Message;

struct RequestBodies : testing_net::LegacyTest {
  // Behind what all requests have in common.
  std::string BodyOf(std::shared_ptr<Message> message) {
    Answer({Reply(1000)});
    heard.clear(), errors.clear();
    auto call = Ask(message);
    RunFrames([&] { return !errors.empty() || !call.running(); });
    const std::string& body = heard.at(0).body;
    const size_t end = body.find('}') + 1;
    return heard[0].path + " " + (body[end] == ',' ? body.substr(end + 1, body.size() - end - 2) : "");
  }
};

TEST_F(RequestBodies, HaveTheirKeysInOrderAndLeaveOutWhatIsntGiven) {
  using std::make_shared;
  const OwnedFootballerInfo helen{101, 1}, ana{205, 1};
  MessageAssignBonusPoints::Points speed;
  speed[9] = 3;
  StockFilter page{.limit = 1, .offset = 0};
  page.positions[18] = 1;
  const std::pair<std::shared_ptr<Message>, const char*> cases[] = {
      {make_shared<MessageGetUserNicknames>(), "get_user_nicknames "},
      {make_shared<MessageGetBadge>(0), R"(get_badge "max_team_power":"null")"},
      {make_shared<MessageSaveUserContentStatus>(3), R"(save_user_content_status "content_status":"3")"},
      {make_shared<MessageSaveUserAdStatus>(2, std::nullopt), R"(save_user_ad_status "ad_type":2,"watch_time":null)"},
      {make_shared<MessageSaveUser>(ProfileChanges{.tutorialStatus = 5, .gameStatus = 1ll << 40, .language_id = -1}),
       R"(save_user "v260_tutorial_status":5,"game_status":1099511627776)"},
      {make_shared<MessageSocialLogin>(2, "t", 1), R"(social_login "sns_type":2,"access_token":"t","is_override":1)"},
      {make_shared<MessageGetUserTeam>(std::nullopt, 1), R"(get_user_team "deck_type":1)"},
      {make_shared<MessageAssignBonusPoints>(1ll << 33, speed),
       R"(assign_bonus_points "user_footballer_id":8589934592,"ability_speed":3)"},
      {make_shared<MessageGetUserFootballerStocks>(page),
       R"(get_user_footballer_stocks "limit":1,"is_filter_position_bonus_GK":1,"offset":0)"},
      {make_shared<MessageSendUserFootballerStocks>(std::vector{helen, ana}),
       R"(send_user_footballer_stocks "user_footballer_ids":[101,205])"},
      {make_shared<MessageAwakening>(7, std::vector<std::array<int, 2>>{{9001, 2}, {9002, 1}}),
       R"(awakening "user_footballer_id":7,"consumed_items":[[9001,2],[9002,1]])"},
      {make_shared<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, 5, 3}}),
       R"(sell_item "sell_items":"[{\"sell_target_type\":1,\"sell_target_value\":5,\"sell_target_cnt\":3}]")"},
      {make_shared<MessagePurchaseShopItem>(4, 1, 2, std::vector<MasterVersion>{{"items", 3}}, std::nullopt),
       R"(purchase_shop_item "shop_item_id":4,"count":1,"payment_method":2,)"
       R"("master_versions":[{"data_name":"items","version":3}],"campaign_schedule_ids":null)"},
      {make_shared<MessageCancelRetryGacha>(std::nullopt, 8), R"(cancel_retry_gacha "transaction_key":null,"gacha_schedule_id":8)"},
      {make_shared<MessageGetUserBoxHistories>(2, 1), R"(get_user_box_histories "page":2,"type":1)"},
      {make_shared<MessageGetUserCareerRaidResults>(std::nullopt, std::nullopt, 3, std::nullopt, 0),
       R"(get_user_career_raid_results "career_league_id":3,"offset":0)"},
  };
  for (auto& [message, body] : cases) EXPECT_EQ(BodyOf(message), body);
}

struct Replied : testing_net::LegacyTest {
  static std::string Footballer(int64_t id) { return engine::ToJson(OwnedFootballerData{id, 0, OwnedFootballerType::Pc, 901}); }
};

TEST_F(Replied, NullLeavesTheSquadAsItIsAndAnEmptyListEmptiesIt) {
  Answer({Reply(0, "\"user_footballers\":null,\"user_teams\":null")});
  auto nothing = Wait<MessageAddUserFootballer>();
  EXPECT_TRUE(nothing->mIsSuccess);
  EXPECT_FALSE(nothing->mUserFootballers);
  EXPECT_FALSE(nothing->mUserTeams);
  Answer({Reply(0, "\"user_footballers\":[],\"user_teams\":[]")});
  EXPECT_TRUE(Wait<MessageAddUserFootballer>()->mUserFootballers->empty());

  Answer({Reply(0, "\"user_footballers\":[" + Footballer(1ll << 40) + ",null],\"user_teams\":[5," +
                       engine::ToJson(TeamData{.deck_num = 1, .user_footballer_id1 = OwnedFootballerInfo{7, 1}}) + "]")});
  auto whole = Wait<MessageAddUserFootballer>();
  ASSERT_EQ(whole->mUserFootballers->size(), 1u) << "what is no record is skipped";
  EXPECT_EQ(whole->mUserFootballers->begin()->second->id, 1ll << 40);
  EXPECT_EQ(whole->mUserFootballers->begin()->second->user_id, 7) << "the player's own";
  EXPECT_TRUE(whole->mUserTeams->at(0).m_isUser);
  EXPECT_EQ(whole->mUserTeams->at(0).user_footballer_id1->userFootballerId, 7);
  errors.clear();
  Answer({Reply(0, "\"user_footballers\":[{\"id\":5}],\"user_teams\":[]")});
  EXPECT_EQ(Wait<MessageAddUserFootballer>()->mStatusCode, Network::StatusCode::WRONG_JSON) << "half a footballer";
}

TEST_F(Replied, AnotherClubsFootballersStayItsOwn) {
  Answer({Reply(0, "\"cup_type\":0,\"target_schedule_value\":null,\"user_teams\":[],\"user_footballers\":[" + Footballer(5) + "]")});
  auto other = Wait<MessageGetUserTeam>(23, 1);
  ASSERT_TRUE(other->mIsSuccess);
  EXPECT_EQ(other->mUserFootballers->begin()->second->user_id, 23);
  EXPECT_FALSE(Wait<MessageGetUserTeam>(std::nullopt, 1)->mIsSuccess) << "the own club's formations are missing";
}

TEST_F(Replied, SomeRefusalsCarryWhatThereIs) {
  Answer({Reply(210, "\"user_footballer_stocks\":[],\"total_count\":40,\"filter_count\":0")});
  auto stocks = Wait<MessageReceiveUserFootballerStocks>(std::vector<int64_t>{}, StockFilter{});
  EXPECT_FALSE(stocks->mIsSuccess);
  EXPECT_EQ(stocks->mTotalCount, 40);
  EXPECT_TRUE(errors.empty()) << "whoever asks has words of his own";
}

TEST_F(Replied, AdvertsHaveFourPlaces) {
  const std::string advert = R"({"ad_type":2,"cnt":1,"last_watch_time":""})";
  Answer({Reply(0, R"("user_badges":null,"ad_statuses":{"2":)" + advert + "}")});
  auto badge = Wait<MessageGetBadge>(5);
  ASSERT_EQ(badge->mAdSatuses.size(), 4u);
  EXPECT_TRUE(!badge->mAdSatuses[0] && badge->mAdSatuses[1]->cnt == 1);
  Answer({Reply(0, R"("user_badges":null,"ad_statuses":{"5":)" + advert + "}")});
  EXPECT_FALSE(Wait<MessageGetBadge>(5)->mIsSuccess);
}

TEST_F(Replied, PacksAreAskedForOnlyWhenTheBundlesAreKnown) {
  SaveDataManager::Data().m_strAssetbundleId.list = {11, 12};
  SaveDataManager::Data().m_strAssetbundleVer.list = {1};
  EXPECT_FALSE(Wait<MessageGetMasterPacks>(false)->mIsSuccess);
  EXPECT_TRUE(heard.empty());
  SaveDataManager::Data().m_strAssetbundleVer.list = {1, 2};
  Surroundings::Instance().HasBundle = [](int id) { return id == 12; };
  Answer({Reply(0, R"("assetbundle_dl_size":9,"versions":[{"data_name":"items","file_url":"u","version":2,"size":"70"}],)"
                   R"("packs":[{"file_url":"p","size":5}])")});
  auto packs = Wait<MessageGetMasterPacks>(false);
  EXPECT_NE(heard.at(0).body.find("\"assetbundles\":[[12,2]]"), std::string::npos);
  EXPECT_EQ(packs->GetVersionData("items")->size, 70);
  EXPECT_EQ(packs->mPacksDlSizeList, std::vector{5});
}

}  // namespace game

// What the older requests say and how they read their replies: a case for each pattern.
#include "game/net/legacy/requests/account.h"
#include "game/net/legacy/requests/career_matches.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/guild.h"
#include "game/net/legacy/requests/master.h"
#include "game/net/legacy/requests/other_matches.h"
#include "game/net/legacy/requests/scout.h"
#include "game/net/legacy/requests/trade.h"
#include "game/net/legacy/requests/training.h"
#include "game/net/legacy/requests/user.h"
#include "tests/game/net/legacy/server_of_tests.h"
#include "tests/support/errors.h"

#include <nlohmann/json.hpp>

namespace game {

using Network::Message;

struct RequestBodies : testing_net::LegacyTest {};

// BodyOf hands back the path, a space and whatever follows the part that all requests share,
// without the closing brace. The comparison is of the exact text, so a key that changes its place,
// or a number that turns into a string, fails here.
TEST_F(RequestBodies, HaveTheirKeysInOrderAndLeaveOutWhatIsntGiven) {
  using std::make_shared;
  const OwnedFootballerInfo helen{101, 1}, ana{205, 1};
  MessageAssignBonusPoints::Points speed;
  // Index 9 goes out as ability_speed. The indices that are not set give no key at all.
  speed[9] = 3;
  StockFilter page{.limit = 1, .offset = 0};
  // Position 18 goes out as is_filter_position_bonus_GK, and its key stands between limit and
  // offset, not behind them.
  page.positions[18] = 1;
  // A value that isn't given goes out in one of several ways, depending on the request: no key at
  // all (get_user_team), a bare null (the watch_time of save_user_ad_status), the string "null"
  // (get_badge with 0) or an empty string (use_coach with no tickets). Lists differ too: awakening
  // sends real JSON, while sell_item and use_coach send JSON packed into a string, hence the
  // escaped quotes. The ids 1 << 33 and 1 << 40 don't fit into 32 bits, so a narrowed field would
  // show up here.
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
      {make_shared<MessageUseCoach>(7, std::vector<UserTicket>{{7001, 2}}, std::nullopt),
       R"(use_coach "user_footballer_id":7,"item_ids":"[{\"item_id\":7001,\"cnt\":2}]","master_versions":null)"},
      {make_shared<MessageUseCoach>(7, std::vector<UserTicket>{}, std::nullopt),
       R"(use_coach "user_footballer_id":7,"item_ids":"","master_versions":null)"},
      {make_shared<MessageGetCupHelpers>(CupKey{1}, std::nullopt, std::nullopt),
       R"(get_cup_helpers "cup_type":1,"transaction_key":null)"},
      {make_shared<MessageSaveGuild>(MessageSaveGuild::Changes{.master_user_id = 9}), R"(save_guild "master_user_id":9)"},
      {make_shared<MessageAcceptFriendshipProposals>(std::nullopt, 4), R"(accept_friendship_proposals "user_id":4)"},
      {make_shared<MessageProposeTrade>(3, TradeOffer{.user_footballer_ids = {{{}, 1ll << 40, {}}}}),
       R"(propose_trade "to_user_id":3,"user_footballer_id2":1099511627776)"},
      {make_shared<MessageGetUserCareerRaidResults>(std::nullopt, std::nullopt, 3, std::nullopt, 0),
       R"(get_user_career_raid_results "career_league_id":3,"offset":0)"},
  };
  for (auto& [message, body] : cases) EXPECT_EQ(BodyOf(message), body);
}

// The keys alone; the sixteen figures of a match are "...", and footballers who have none are left out.
struct MatchBodies : testing_net::LegacyTest {
  // Gives the names of the keys in the order in which they are sent, with a space between them, so
  // that the cases below needn't spell out values.
  std::string KeysOf(std::shared_ptr<Message> message) {
    const std::string body = BodyOf(message);
    // What stands behind the path is a row of pairs without braces, so they are put back before
    // parsing. It has to be ordered_json: the plain json type sorts its keys, and the order would
    // be lost.
    const auto object = nlohmann::ordered_json::parse("{" + body.substr(body.find(' ') + 1) + "}");
    std::string keys;
    for (auto& [key, value] : object.items()) keys += (keys.empty() ? "" : " ") + key;
    // The space in front keeps surrender_user_score from being taken for user_score. When nothing
    // is found, npos + 1 wraps round to 0, which the next line reads as "no figures here";
    // otherwise the + 1 steps over the space.
    const size_t from = keys.find(" user_score") + 1, to = keys.find("opponent_rating_footballers");
    if (from) keys.replace(from, to + strlen("opponent_rating_footballers") - from, "...");
    return keys;
  }
};

TEST_F(MatchBodies, TellEachContestWhatItAsksFor) {
  using std::make_shared;
  // Just the keeper and the second on the bench are set, so the expected keys name these two
  // places and no others.
  const MatchRequestData deck{.m_FormationID = 6, .m_GoalKeeperID = OwnedFootballerInfo{1, 1},
                              .m_SubPlayerID_2 = OwnedFootballerInfo{2, 1}};
  MatchReport report;
  // The experiences are filled in although the start requests don't send them: their cases show
  // that the key stays away there, while the saving ones have it.
  report.transaction_key = "k", report.experiences.emplace(), report.request = deck;
  MatchReport bare;
  // proofs ends with a space and places doesn't, so the pieces below can be joined as they are.
  const std::string places = "user_footballer_id_keeper user_footballer_id_bench2", proofs = "match_status check_master_versions ";
  const std::string whole = "formation_id " + places + " captain short_fk long_fk left_ck right_ck pk";
  // Pairs of a request and its keys. A main deck of 0 is sent while nullopt leaves the key out,
  // and a report without a line-up ends after check_master_versions. The cup's start on the server
  // sends the line-up under two sets of names, owned_ and user_. The guild's save gives the
  // formation but not the roles, and the arena sends its six roles even when none is set.
  const std::pair<std::shared_ptr<Message>, std::string> cases[] = {
      {make_shared<MessageStartCareerMatch>(5, std::nullopt, bare), "transaction_key league_id ... match_status check_master_versions"},
      {make_shared<MessageStartCareerMatch>(5, 0, report), "transaction_key league_id main_deck_num ... " + proofs + places},
      {make_shared<MessageSaveDummyCareerMatchServer>(LeagueMatch{5, 1, 2}, report),
       "transaction_key opponent_type opponent_id league_id ... experiences " + proofs + whole},
      {make_shared<MessageSaveCareerRaidMatch>("k", 3, Surrender{1, 2}),
       "transaction_key career_raid_id surrender_flag surrender_user_score surrender_opponent_score"},
      {make_shared<MessageStartCupMatchServer>(CupKey{1}, report, deck, std::vector{4}),
       "cup_type transaction_key ... " + proofs + "owned_footballer_id_keeper owned_footballer_id_bench2 " + whole + " use_friend_ids"},
      {make_shared<MessageSaveCupMatch>(CupKey{1, 2, 3}, report, std::vector<RentedHelper>{}),
       "transaction_key cup_type target_schedule_value target_phase_id ... helpers experiences " + proofs + places},
      {make_shared<MessageSaveGuildCupMatch>(1, report, std::nullopt),
       "transaction_key now_play_day ... experiences " + proofs + "formation_id " + places},
      {make_shared<MessageStartFriendMatch>(9, std::nullopt), "opponent_id"},
      {make_shared<MessageStartArenaMatch>(MessageStartArenaMatch::Entry{1, 2, 3, 4}, bare, MessageStartArenaMatch::Roles{}),
       "league_type target_schedule_value arena_class_id deck_num ... " + proofs +
           "role_captain_num role_kicker_fk_short_num role_kicker_fk_long_num role_kicker_ck_left_num "
           "role_kicker_ck_right_num role_kicker_pk_num"},
  };
  for (auto& [message, keys] : cases) EXPECT_EQ(KeysOf(message), keys);
}

// Empty lists are not treated alike: scorers vanish with their key, while ratings and the
// footballers within match_status stay as null.
TEST_F(MatchBodies, LeaveOutGoalsThatWereNotScoredButNotMissingMarks) {
  MatchReport report;
  // The formation follows directly on the score, which shows that no list of scorers stands
  // between them.
  EXPECT_NE(BodyOf(std::make_shared<MessageStartCareerMatch>(5, std::nullopt, report)).find(
                R"("opponent_score":0,"user_formation":0)"), std::string::npos);
  // One goal by footballer 101 at 37. It must come out as a list of one entry whose last key is
  // the time, hence the closing "}]" in the search below.
  report.user_scorer_footballers = {{{101, 1, "z"}, 37}};
  const std::string body = BodyOf(std::make_shared<MessageStartCareerMatch>(5, std::nullopt, report));
  EXPECT_NE(body.find(R"("scorer_footballer_time":37}])"), std::string::npos);
  EXPECT_NE(body.find(R"("user_rating_footballers":null,"opponent_rating_footballers":null)"), std::string::npos);
  EXPECT_NE(body.find(R"("match_status":{"opponent_user_footballers":null,)"), std::string::npos);
}

struct Replied : testing_net::LegacyTest {
  // None of the values given here is an owner whom the tests look for. The 7 and the 23 found
  // below are put in by the message that reads the reply.
  static std::string Footballer(int64_t id) { return engine::ToJson(OwnedFootballerData{id, 0, OwnedFootballerType::Pc, 901}); }
};

// Null and an empty list mean different things to whoever takes over the reply: null gives an
// empty optional, so the squad is left alone, while [] gives a list with nothing in it.
TEST_F(Replied, NullLeavesTheSquadAsItIsAndAnEmptyListEmptiesIt) {
  Answer({Reply(0, "\"user_footballers\":null,\"user_teams\":null")});
  auto nothing = Wait<MessageAddUserFootballer>();
  EXPECT_TRUE(nothing->mIsSuccess);
  EXPECT_FALSE(nothing->mUserFootballers);
  EXPECT_FALSE(nothing->mUserTeams);
  Answer({Reply(0, "\"user_footballers\":[],\"user_teams\":[]")});
  EXPECT_TRUE(Wait<MessageAddUserFootballer>()->mUserFootballers->empty());

  // Each list holds one good record and one entry that is no object: a null among the footballers,
  // a 5 among the teams. The good ones must come through, and the id of 1 << 40 must keep all its
  // bits.
  Answer({Reply(0, "\"user_footballers\":[" + Footballer(1ll << 40) + ",null],\"user_teams\":[5," +
                       engine::ToJson(TeamData{.deck_num = 1, .user_footballer_id1 = OwnedFootballerInfo{7, 1}}) + "]")});
  auto whole = Wait<MessageAddUserFootballer>();
  ASSERT_EQ(whole->mUserFootballers->size(), 1u) << "what is no record is skipped";
  EXPECT_EQ(whole->mUserFootballers->begin()->second->id, 1ll << 40);
  EXPECT_EQ(whole->mUserFootballers->begin()->second->user_id, 7) << "the player's own";
  EXPECT_TRUE(whole->mUserTeams->at(0).m_isUser);
  EXPECT_EQ(whole->mUserTeams->at(0).user_footballer_id1->userFootballerId, 7);
  // ElementsAre below wants exactly one error, so whatever was reported up to here has to go
  // first.
  errors.clear();
  // An entry that is no object is skipped, but an object that lacks fields spoils the whole reply:
  // the status becomes WRONG_JSON, although the server had answered 0.
  Answer({Reply(0, "\"user_footballers\":[{\"id\":5}],\"user_teams\":[]")});
  EXPECT_EQ(Wait<MessageAddUserFootballer>()->mStatusCode, Network::StatusCode::WRONG_JSON) << "half a footballer";
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("no fitting user_footballers")));
}

TEST_F(Replied, AnotherClubsFootballersStayItsOwn) {
  Answer({Reply(0, "\"cup_type\":0,\"target_schedule_value\":null,\"user_teams\":[],\"user_footballers\":[" + Footballer(5) + "]")});
  // Asked for user 23, the message marks the footballers as belonging to 23 and not to the player,
  // and it doesn't insist on formation_ids.
  auto other = Wait<MessageGetUserTeam>(23, 1);
  ASSERT_TRUE(other->mIsSuccess);
  EXPECT_EQ(other->mUserFootballers->begin()->second->user_id, 23);
  // The same reply is served again, since the last prepared one stands for all that follow.
  // Without a user id it is read as the player's own, and then formation_ids must be there.
  EXPECT_FALSE(Wait<MessageGetUserTeam>(std::nullopt, 1)->mIsSuccess) << "the own club's formations are missing";
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("no fitting formation_ids")));
}

// With code 210 the message counts as failed, yet its own keys are read: the total of 40 arrives,
// and no error is reported.
TEST_F(Replied, SomeRefusalsCarryWhatThereIs) {
  Answer({Reply(210, "\"user_footballer_stocks\":[],\"total_count\":40,\"filter_count\":0")});
  auto stocks = Wait<MessageReceiveUserFootballerStocks>(std::vector<int64_t>{}, StockFilter{});
  EXPECT_FALSE(stocks->mIsSuccess);
  EXPECT_EQ(stocks->mTotalCount, 40);
  EXPECT_TRUE(errors.empty()) << "whoever asks has words of his own";
}

TEST_F(Replied, ARefusedDeckComesWithItsReasons) {
  // The second entry is null and still counts towards the size of 2. Unlike in the lists of
  // footballers, entries that are no record are not dropped here, so a reader has to check each
  // one before using it.
  Answer({Reply(130, R"("regulation_check":[{"regulationCheckType":3,"data":"min"},null])")});
  auto start = Wait<MessageStartCupMatch>(CupKey{1}, MatchReport{}, std::nullopt);
  EXPECT_FALSE(start->mIsSuccess);
  ASSERT_EQ(start->mRegulationCheck.size(), 2u);
  EXPECT_EQ(start->mRegulationCheck[0]->data, "min");
  // The guild's request gets the same reply with code 130, but here just the status is looked at.
  auto guild = Wait<MessageSaveGuildCupMatch>(1, MatchReport{}, std::nullopt);
  EXPECT_EQ(guild->mStatusCode, Network::StatusCode::CUP_REGULATION_VIOLATION) << "read by nobody";
}

TEST_F(Replied, NamesInAnotherLanguageAreLeftOut) {
  // The player's language is 2. The first helper's is 1 and the second's is 2, so the first loses
  // the name given to his footballer and the second keeps it.
  SetClub({.language_id = 2});
  OwnedFootballerData named{5, 0, OwnedFootballerType::Pc, 901};
  named.other_user_footballer_name = "Grandma";
  std::vector<LentFootballer> helpers(2);
  for (int i = 0; i < 2; ++i) {
    helpers[i].other_user.emplace().language_id = 1 + i;
    // The helpers are users 30 and 31. The footballer itself names neither, so the 31 expected at
    // the end must come from the helper's own record.
    helpers[i].other_user->user_id = 30 + i;
    helpers[i].user_footballer = named;
  }
  Answer({Reply(0, "\"helpers\":" + engine::ToJson(helpers))});
  auto lent = Wait<MessageGetCupHelpers>(CupKey{1}, 5, "k");
  ASSERT_EQ(lent->mHelpers.size(), 2u);
  EXPECT_EQ(lent->mHelpers[0]->user_footballer->other_user_footballer_name, "");
  EXPECT_EQ(lent->mHelpers[1]->user_footballer->other_user_footballer_name, "Grandma");
  EXPECT_EQ(lent->mHelpers[1]->user_footballer->user_id, 31);
}

// The keys count from 1 and the places from 0: the advert under "2" lands at index 1, and index 0
// stays empty. The list has four places however many adverts come, and a key beyond them, such as
// "5", fails the whole reply.
TEST_F(Replied, AdvertsHaveFourPlaces) {
  const std::string advert = R"({"ad_type":2,"cnt":1,"last_watch_time":""})";
  Answer({Reply(0, R"("user_badges":null,"ad_statuses":{"2":)" + advert + "}")});
  auto badge = Wait<MessageGetBadge>(5);
  ASSERT_EQ(badge->mAdSatuses.size(), 4u);
  EXPECT_TRUE(!badge->mAdSatuses[0] && badge->mAdSatuses[1]->cnt == 1);
  Answer({Reply(0, R"("user_badges":null,"ad_statuses":{"5":)" + advert + "}")});
  EXPECT_FALSE(Wait<MessageGetBadge>(5)->mIsSuccess);
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("no known kind: 5")));
}

TEST_F(Replied, PacksAreAskedForOnlyWhenTheBundlesAreKnown) {
  SaveDataManager::Data().m_strAssetbundleId.list = {11, 12};
  // Two ids against one version: the lists belong together by position, so with unequal lengths no
  // pair can be trusted to fit, and the message fails before anything is sent.
  SaveDataManager::Data().m_strAssetbundleVer.list = {1};
  EXPECT_FALSE(Wait<MessageGetMasterPacks>(false)->mIsSuccess);
  EXPECT_TRUE(heard.empty());
  SaveDataManager::Data().m_strAssetbundleVer.list = {1, 2};
  // Of the bundles 11 and 12 with the versions 1 and 2, the request then names the pair [12,2]
  // alone.
  KeepOneOfTwoBundles();
  // The size of a version comes as the string "70" and must be read as the number 70, while the
  // pack's size is a plain number.
  Answer({Reply(0, R"("assetbundle_dl_size":9,"versions":[{"data_name":"items","file_url":"u","version":2,"size":"70"}],)"
                   R"("packs":[{"file_url":"p","size":5}])")});
  auto packs = Wait<MessageGetMasterPacks>(false);
  // Index 0 is this request, because the one that failed above never reached the server.
  EXPECT_NE(heard.at(0).body.find("\"assetbundles\":[[12,2]]"), std::string::npos);
  EXPECT_EQ(packs->GetVersionData("items")->size, 70);
  EXPECT_EQ(packs->mPacksDlSizeList, std::vector{5});
}

}  // namespace game

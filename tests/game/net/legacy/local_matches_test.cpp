// Leagues, raids, cups and guilds of the local server, as the older requests play them.
#include "game/models/cup_schedules.h"
#include "game/net/bonus_requesters.h"
#include "game/net/legacy/requests/career_matches.h"
#include "game/net/legacy/requests/cup_matches.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/guild.h"
#include "game/net/legacy/requests/user.h"
#include "server/cups.h"
#include "server/progress.h"
#include "server/rewards.h"
#include "server/state.h"
#include "tests/game/net/legacy/local_club.h"
#include "tests/support/changed_content.h"

namespace game {

using Network::StatusCode;

struct LocalMatches : testing_net::LocalClub {
  std::shared_ptr<MessageSaveCareerMatch> PlayLeagueMatch(int league, int own, int other) {
    const std::string key = Wait<MessageGetCareerMatchOpponent>(league)->mTransactionKey;
    EXPECT_TRUE(Wait<MessageStartCareerMatch>(league, std::nullopt, FirstHalf(key, own / 2, 0))->mIsSuccess);
    EXPECT_TRUE(Wait<MessageSaveDummyCareerMatch>(LeagueMatch{league, 1, 0}, Report(key, own, other))->mIsSuccess);
    return Wait<MessageSaveCareerMatch>(key, league, std::nullopt);
  }

  CupKey EnterCup(int regulation) {
    const CupKey key = GoToCup(regulation);
    EXPECT_TRUE(Wait<MessageSaveEntryCup>(key)->mIsSuccess);
    return key;
  }
  std::shared_ptr<MessageSaveCupMatch> PlayCupMatch(const CupKey& cup, int own, int other) {
    const std::string key = Wait<MessageGetCupMatchOpponent>(cup)->mTransactionKey;
    EXPECT_TRUE(Wait<MessageStartCupMatch>(cup, FirstHalf(key, own / 2, 0), std::nullopt)->mIsSuccess);
    return Wait<MessageSaveCupMatch>(cup, Report(key, own, other), std::nullopt);
  }

  // With stitches for its week.
  void FoundGuild(const char* name) {
    EXPECT_TRUE(Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{
        .guild_name = name, .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 51000, .guild_stance_id = 1})->mIsSuccess);
    Change([&](server::Database& db) { db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 30)", club()->user_id); });
  }
  std::shared_ptr<MessageSaveGuildCupMatch> WinGuildMatch() {   // the week's first
    GoToGuildWeek();
    return WinAnother();
  }
  std::shared_ptr<MessageSaveGuildCupMatch> WinAnother() {   // on the same day
    const std::string key = Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey;
    EXPECT_TRUE(Wait<MessageStartGuildCupMatch>(1, FirstHalf(key, 1, 0), std::nullopt, 1)->mIsSuccess);
    return Wait<MessageSaveGuildCupMatch>(1, Report(key, 2, 0), std::nullopt);
  }

  int64_t PrizesInPost() {
    constexpr int kCupPrize = 10;
    int64_t count = 0;
    Change([&](server::Database& db) {
      count = db.Number("SELECT count(*) FROM presents WHERE user_id = ? AND present_reason_id = ?", club()->user_id, kCupPrize);
    });
    return count;
  }

  struct Masters {
    int own = 0;
    std::string session;
    int rival = 0;   // on another phone
    std::string rivals_session;
  };
  Masters FoundTwoGuilds() {
    Masters both{club()->user_id, NetworkManager::Instance().mSessionId};
    FoundGuild("The Long Table");
    Begin("second phone");
    Found();
    FoundGuild("The Short Table");
    both.rival = club()->user_id, both.rivals_session = NetworkManager::Instance().mSessionId;
    Change([](server::Database& db) { db.Run("UPDATE sessions SET ends_at = ends_at * 2"); });
    Begin("first phone");
    Enter(both.session, both.own);
    return both;
  }
};

constexpr int kFirstLeague = 3000001, kSecondLeague = 3000002;

TEST_F(LocalMatches, OfALeagueMoveItsTableAndBringStars) {
  EXPECT_EQ(Wait<MessageSaveEntryLeague>(kSecondLeague)->mStatusCode, StatusCode::CAREER_LEAGUE_NOT_OPEN);
  auto entry = Wait<MessageSaveEntryLeague>(kFirstLeague);
  ASSERT_EQ(entry->mLeagueRankings.size(), 8u);
  const auto rival = entry->mNextMatchUser;
  ASSERT_TRUE(rival);

  auto opponent = Wait<MessageGetCareerMatchOpponent>(kFirstLeague);
  EXPECT_EQ(opponent->mOtherUser->user_id, rival->user_id);
  const std::string key = opponent->mTransactionKey;
  auto too_early = Wait<MessageSaveDummyCareerMatch>(LeagueMatch{kFirstLeague}, Report(key, 2, 0));
  EXPECT_EQ(too_early->mStatusCode, StatusCode::INVALID_TRANSACTION_STATE);

  auto first = PlayLeagueMatch(kFirstLeague, 2, 0);
  ASSERT_TRUE(first->mIsSuccess);
  EXPECT_EQ(first->mUserCareerLeagueResult->point, 3);
  EXPECT_TRUE(first->mResultDropItems);
  EXPECT_NE(first->mNextMatchUser->user_id, rival->user_id);
  for (auto& row : first->mLeagueRankings) EXPECT_EQ(row->win + row->lose + row->draw, 1) << row->club_name;
  EXPECT_EQ(Wait<MessageSaveCareerMatch>(key, kFirstLeague, std::nullopt)->mStatusCode,
            StatusCode::INVALID_TRANSACTION_STATE) << "another match was arranged since";

  StartServer();
  auto after = Wait<MessageGetLeagueStats>(kFirstLeague);
  EXPECT_EQ(after->mUserCareerLeagueResult->point, 3);
  EXPECT_EQ(after->mNextMatchUser->user_id, first->mNextMatchUser->user_id);

  std::shared_ptr<MessageSaveCareerMatch> last;
  for (int day = 2; day <= 7; ++day) last = PlayLeagueMatch(kFirstLeague, 3, 0);
  EXPECT_EQ(last->mUserCareerLeagueResult->ranking, 1);
  EXPECT_FALSE(last->mNextMatchUser) << "the season is over";
  EXPECT_EQ(last->mResultLeagueAwards.size(), 3u);
  EXPECT_TRUE(std::ranges::count(*last->mFormationIds, 2)) << "what the second star brings";
  EXPECT_EQ(Wait<MessageGetAreaStats>(1)->mLeagues.at(0)->league_evaluations, "111");
  EXPECT_TRUE(Wait<MessageSaveEntryLeague>(kSecondLeague)->mIsSuccess);
}

TEST_F(LocalMatches, OfALeagueNameRivalsInTheLanguageThatTheirPlayerReadsNow) {
  const auto rival = Wait<MessageSaveEntryLeague>(kFirstLeague)->mNextMatchUser;
  Change([](server::Database& db) { db.Run("UPDATE users SET language_id = 1"); });   // Japanese
  const auto stats = Wait<MessageGetLeagueStats>(kFirstLeague);
  const auto row = std::ranges::find(stats->mLeagueRankings, rival->user_id, [](auto& each) { return each->opponent_id; });
  ASSERT_NE(row, stats->mLeagueRankings.end());
  EXPECT_NE((*row)->club_name, rival->club_name);
  EXPECT_EQ((*row)->club_name, stats->mNextMatchUser->club_name);
}

TEST_F(LocalMatches, OfALeagueNeedAnElevenThatItAdmits) {
  constexpr int kCottonTent = 3000049;   // "Cotton and Moss"
  ASSERT_TRUE(Wait<MessageSaveEntryLeague>(kCottonTent)->mIsSuccess);
  const std::string key = Wait<MessageGetCareerMatchOpponent>(kCottonTent)->mTransactionKey;
  const MatchReport report = FirstHalf(key, 1, 0);
  const auto start = [&] { return Wait<MessageStartCareerMatch>(kCottonTent, std::nullopt, report)->mStatusCode; };
  EXPECT_EQ(start(), StatusCode::SUCCESS);
  const int64_t keeper = report.request->m_GoalKeeperID->userFootballerId;
  Change([&](server::Database& db) { db.Run("UPDATE footballers SET footballer_id = 66 WHERE id = ?", keeper); });   // of wool
  EXPECT_EQ(start(), StatusCode::CUP_REGULATION_VIOLATION);
}

TEST_F(LocalMatches, OfALeagueAreNotBegunAnewForABetterHalf) {
  Wait<MessageSaveEntryLeague>(kFirstLeague);
  const auto left = Wait<MessageGetCareerMatchOpponent>(kFirstLeague);
  EXPECT_TRUE(Wait<MessageStartCareerMatch>(kFirstLeague, std::nullopt, FirstHalf(left->mTransactionKey, 0, 2))->mIsSuccess);
  const auto next = Wait<MessageGetCareerMatchOpponent>(kFirstLeague);
  ASSERT_TRUE(next->mIsSuccess);
  EXPECT_NE(next->mOtherUser->user_id, left->mOtherUser->user_id);
}

TEST_F(LocalMatches, ThatAreGivenUpAreLost) {
  Wait<MessageSaveEntryLeague>(kFirstLeague);
  const std::string key = Wait<MessageGetCareerMatchOpponent>(kFirstLeague)->mTransactionKey;
  Wait<MessageStartCareerMatch>(kFirstLeague, std::nullopt, FirstHalf(key, 2, 1));
  auto end = Wait<MessageSaveCareerMatch>(key, kFirstLeague, Surrender{2, 1});
  ASSERT_TRUE(end->mIsSuccess);
  EXPECT_EQ(end->mUserCareerLeagueResult->lose, 1);
  EXPECT_EQ(end->mUserCareerLeagueResult->goal_diff, -1);
  EXPECT_FALSE(end->mResultDropItems);
  EXPECT_EQ(Wait<MessageSaveCareerMatch>(key, kFirstLeague, Surrender{2, 1})->mStatusCode,
            StatusCode::TRANSACTION_ALREADY_COMMITTED);
}

TEST_F(LocalMatches, AgainstRaidersMakeThemStronger) {
  Change([&](server::Database& db) {   // one has come by
    db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 1, ?)", club()->user_id,
           R"({"level":1,"league_id":3000001,"stays_until":9999999999})");
  });
  ASSERT_EQ(Wait<MessageGetCareerStats>()->mChallengeRaid->career_raid_id, 1);
  auto opponent = Wait<MessageGetCareerRaidMatchOpponent>(1);
  EXPECT_GT(opponent->mClubPower, 4000);
  const std::string key = opponent->mTransactionKey;
  EXPECT_GT(Wait<MessageStartCareerRaidMatch>(1, std::nullopt, FirstHalf(key, 1, 0))->mAwardWinFootballerExp, 0);
  Wait<MessageSaveDummyRaidMatch>(1, Report(key, 1, 0));
  auto end = Wait<MessageSaveCareerRaidMatch>(key, 1);
  ASSERT_TRUE(end->mIsSuccess);
  EXPECT_EQ(end->mResultRaidAwards.size(), 1u) << "for the first win";
  const auto results = [this] { return Wait<MessageGetUserCareerRaidResults>(std::nullopt, 1, std::nullopt, 10, 0); };
  ASSERT_EQ(results()->mTotalCount, 1);
  EXPECT_EQ(results()->mUserCareerRaidResults.at(0)->raid_level, 2);

  const std::string left = Wait<MessageGetCareerRaidMatchOpponent>(1)->mTransactionKey;   // until full time
  Wait<MessageStartCareerRaidMatch>(1, std::nullopt, FirstHalf(left, 1, 0));
  Wait<MessageSaveDummyRaidMatch>(1, Report(left, 1, 0));
  Wait<MessageGetCareerStats>();   // his next visit
  EXPECT_EQ(results()->mUserCareerRaidResults.at(0)->win, 2);
}

// By then, his phone no longer knows what that call has said of the bag.
TEST_F(LocalMatches, AgainstRaidersTellWhoeverHasLeftWhereTheirPrizeIs) {
  constexpr int kLemon = 1004;   // for the first win
  Change([&](server::Database& db) {
    db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 1, ?)", club()->user_id,
           R"({"level":1,"league_id":3000001,"stays_until":9999999999})");
    db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 999)", club()->user_id, kLemon);
  });
  const std::string left = Wait<MessageGetCareerRaidMatchOpponent>(1)->mTransactionKey;
  Wait<MessageStartCareerRaidMatch>(1, std::nullopt, FirstHalf(left, 1, 0));
  Wait<MessageSaveDummyRaidMatch>(1, Report(left, 1, 0));
  Wait<MessageGetCareerStats>();   // his next visit
  ASSERT_EQ(GameStateManager::mLeftMatches.size(), 1u);
  const auto& finds = GameStateManager::mLeftMatches[0].finds;
  const auto lemon = std::ranges::find(finds, kLemon, [](auto& find) { return find.award.target_value; });
  ASSERT_NE(lemon, finds.end());
  EXPECT_EQ(lemon->get_result, int(server::Whereabouts::PresentBox));
}

// He didn't like the first half.
TEST_F(LocalMatches, AgainstRaidersAndGuildsAreNotBegunAnewForABetterHalf) {
  Change([&](server::Database& db) {
    db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 1, ?)", club()->user_id,
           R"({"level":1,"league_id":3000001,"stays_until":9999999999})");
    db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 900)", club()->user_id);
  });
  const auto played = [this] {
    const UserCareerRaidResult raid = *Wait<MessageGetUserCareerRaidResults>(std::nullopt, 1, std::nullopt, 10, 0)->mUserCareerRaidResults.at(0);
    return raid.win + raid.lose + raid.draw;
  };
  const std::string raid = Wait<MessageGetCareerRaidMatchOpponent>(1)->mTransactionKey;
  EXPECT_TRUE(Wait<MessageStartCareerRaidMatch>(1, std::nullopt, FirstHalf(raid, 0, 2))->mIsSuccess);
  EXPECT_TRUE(Wait<MessageGetCareerRaidMatchOpponent>(1)->mIsSuccess);
  EXPECT_EQ(played(), 1);
  EXPECT_FALSE(Wait<MessageSaveDummyRaidMatch>(1, Report(raid, 5, 2))->mIsSuccess);

  ASSERT_TRUE(Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{.guild_name = "The Long Table", .nationality_id = 3, .language_id = 2,
                                                                    .emblem_guild_item_id = 51000, .guild_stance_id = 1})->mIsSuccess);
  GoToGuildWeek();
  const std::string left = Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey;
  EXPECT_TRUE(Wait<MessageStartGuildCupMatch>(1, FirstHalf(left, 0, 2), std::nullopt, 1)->mIsSuccess);
  server->MoveClock(86400);
  EXPECT_TRUE(Wait<MessageGetGuildCupMatchOpponent>(2)->mIsSuccess);
  const auto own = Wait<MessageGetGuildCupInfo>()->mCurrentUserGuildCupResult;
  ASSERT_TRUE(own);
  EXPECT_TRUE(own->day_1_max_point) << "on the day on which it began";
  EXPECT_FALSE(own->day_2_max_point);
}

TEST_F(LocalMatches, OfACupNeedALevelAndADeckThatItAllows) {
  const CupKey for_others = GoToCup(102);   // from level 3 on
  EXPECT_EQ(Wait<MessageSaveEntryCup>(for_others)->mStatusCode, StatusCode::CUP_REGULATION_VIOLATION);
  EXPECT_FALSE(Wait<MessageGetPossibilityCup>()->mPossibilityCup.IsEntry());
  const CupKey cup = EnterCup(64);   // for footballers of thirty and over
  EXPECT_EQ(Wait<MessageGetCupMatchOpponent>(cup)->mStatusCode, StatusCode::CUP_NOT_OPEN);
  GoToRound(cup, 1);
  auto draw = Wait<MessageGetCupMatchOpponent>(cup);
  ASSERT_TRUE(draw->mIsSuccess);
  EXPECT_GT(draw->mClubPower, 0);
  auto refused = Wait<MessageStartCupMatch>(cup, FirstHalf(draw->mTransactionKey, 0, 0), std::nullopt);
  EXPECT_EQ(refused->mStatusCode, StatusCode::CUP_REGULATION_VIOLATION);
  EXPECT_EQ(refused->mRegulationCheck.size(), 1u);

  Change([&](server::Database& db) { db.Run("UPDATE footballers SET footballer_id = 2 WHERE user_id = ?", club()->user_id); });   // who is old enough
  MatchReport guest = FirstHalf(draw->mTransactionKey, 0, 0);
  guest.request = Eleven(draw->mTransactionKey).request;
  guest.request->m_FieldPlayerID_3.reset();   // another club has lent him, and the phone has seen his age
  EXPECT_EQ(Wait<MessageStartCupMatch>(cup, guest, std::nullopt)->mStatusCode, StatusCode::CUP_REGULATION_VIOLATION);
  EXPECT_TRUE(Wait<MessageStartCupMatch>(cup, guest, std::vector{7})->mIsSuccess);
}

TEST_F(LocalMatches, OfACupLeadFromRoundToRoundToItsTrophy) {
  const CupKey cup = EnterCup(0);
  for (int round = 1; round <= 4; ++round) {
    GoToRound(cup, round);
    const int matches = round < 4 ? 3 : 1;
    std::shared_ptr<MessageSaveCupMatch> match;
    for (int i = 0; i < matches; ++i) match = PlayCupMatch(cup, 5, 0);
    ASSERT_TRUE(match->mCurrentCupResult) << round;
    EXPECT_EQ(match->mCurrentCupResult->GetRanking(round), 1);
    EXPECT_EQ(match->mCurrentCupResult->GetPoints(round), 3 * matches);
    EXPECT_EQ(Wait<MessageGetCupMatchOpponent>(cup)->mStatusCode, StatusCode::CUP_GAMES_OVER);
    if (round == 1) {
      EXPECT_EQ(match->mGetCampaignItems.size(), 2u) << "for three matches, and for all of them";
      auto table = Wait<MessageGetCupRankUsers>(cup, 1, true);
      ASSERT_EQ(table->mCupRankings.size(), 4u);
      for (auto& row : table->mCupRankings)
        EXPECT_EQ(row->other_result->win_count + row->other_result->draw_count + row->other_result->lose_count, 3);
      EXPECT_EQ(table->mCupRankings[0]->other_user->user_id, club()->user_id);
    }
    auto seen = Wait<MessageSaveCupResultViewed>(cup);
    EXPECT_EQ(seen->mResultAwards.size(), round < 4 ? 1u : 5u) << "in the end, the trophy's title as well";
    EXPECT_TRUE(Wait<MessageSaveCupResultViewed>(cup)->mResultAwards.empty());
  }
  auto cups = Wait<MessageGetPossibilityCup>()->mPossibilityCup;
  ASSERT_TRUE(cups.GetEntryCup(1, cup.target_schedule_value));
  EXPECT_EQ(cups.GetEntryCup(1)->status, int(CurrentCup::STATUS::ALREADY));
}

// The first hours are for those who have come through their country: they may also sleep in.
TEST_F(LocalMatches, OfTheContinentAreAmongTheBestForAChampionWhoSignsUpLate) {
  const auto is_next = [](auto& cup) { return cup.world_cup_type == 2 && cup.middle_entry_start_at > game::server::TimeText(time(nullptr)); };
  const game::server::Tables tables("content");
  const auto cups = tables.All<CupScheduleData>("cup_schedules");
  const CupScheduleData& continent = *std::ranges::find_if(cups, is_next);
  const game::server::Cup won{.result = {.cup_type = 1, .target_schedule_value = continent.id - 1}, .round = 4, .place = 1};
  Change([&](auto& db) {
    db.Run("UPDATE users SET level = 40");
    db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, ?, ?, ?)", NetworkManager::Instance().mUserId,
           int(game::server::Progress::Cup), won.Name().Key(), engine::ToJson(won));
  });
  GoTo(continent.middle_entry_start_at);
  EXPECT_TRUE(Wait<MessageSaveEntryCup>(CupKey{1, continent.id})->mIsSuccess);
  const auto standing = Wait<MessageGetCupInfo>(1, continent.id)->mCurrentCupResult;
  ASSERT_TRUE(standing);
  EXPECT_EQ(standing->target_rank_group, int(CUP_GRADE::GRADE_S));
}

TEST_F(LocalMatches, OfACupAreForWhoeverStaysAndItsEntryPaysOnce) {
  const CupKey cup = GoToCup(0);
  for (const size_t gifts : {1, 0, 0}) {
    const auto entry = Wait<MessageSaveEntryCup>(cup);
    EXPECT_TRUE(entry->mIsSuccess);
    EXPECT_EQ(entry->mGetCampaignItems.size(), gifts);
    EXPECT_TRUE(Wait<MessageCancelCupEntry>(1, cup.target_schedule_value)->mIsSuccess);
    EXPECT_EQ(Wait<MessageGetCupInfo>(1, *cup.target_schedule_value)->mStatusCode, StatusCode::CUP_USER_NOT_JOINED);
    EXPECT_FALSE(Wait<MessageGetPossibilityCup>()->mPossibilityCup.IsEntry());
  }
}

// Replies get lost, matches are given up, and eleven men play on without their player: the server knows what he hasn't heard.
TEST_F(LocalMatches, OfACupTellOfTheirGiftsUntilHeHasHeard) {
  const CupKey cup = GoToCup(0);
  std::vector<int> untold = {Wait<MessageSaveEntryCup>(cup)->mGetCampaignItems.at(0)->number};
  const auto told = [&] {
    std::vector<int> numbers;
    for (const auto cups = Wait<MessageGetPossibilityCup>(); auto& gift : cups->mGifts) numbers.push_back(gift->number);
    return numbers;
  };
  for (int visit = 0; visit < 2; ++visit) EXPECT_EQ(told(), untold);
  GoToRound(cup, 1);
  PlayCupMatch(cup, 0, 1);   // two won bring another gift, and the eleven may win when they play on alone
  const std::string given_up = Wait<MessageGetCupMatchOpponent>(cup)->mTransactionKey;
  EXPECT_FALSE(Wait<MessageGiveUpCupMatch>(given_up)->mIsSuccess) << "it hasn't begun";
  EXPECT_TRUE(Wait<MessageStartCupMatch>(cup, FirstHalf(given_up, 0, 1), std::nullopt)->mIsSuccess);
  EXPECT_TRUE(Wait<MessageGiveUpCupMatch>(given_up)->mIsSuccess);
  const std::string left = Wait<MessageGetCupMatchOpponent>(cup)->mTransactionKey;
  EXPECT_TRUE(Wait<MessageStartCupMatch>(cup, FirstHalf(left, 0, 1), std::nullopt)->mIsSuccess);
  const std::vector<int> all = told();
  ASSERT_EQ(all.size(), 3u) << "for three matches, and for all of them";
  EXPECT_TRUE(Wait<MessageSaveCupResultViewed>(std::vector{all[0], all[2]})->mIsSuccess);
  EXPECT_EQ(told(), std::vector{all[1]});
  const auto table = Wait<MessageGetCupRankUsers>(cup, 1, true);
  EXPECT_FALSE(table->mResultAwards.empty());
  EXPECT_FALSE(table->mCupResult->IsResultView(1)) << "he has heard of gifts alone";
  EXPECT_EQ(Wait<MessageSaveCupResultViewed>(cup)->mResultAwards.size(), table->mResultAwards.size());
  EXPECT_TRUE(Wait<MessageGetCupRankUsers>(cup, 1, true)->mResultAwards.empty());
}

// What the news tell of.
constexpr int kCupResult = 14, kCupEntry = 16, kCupStart = 17, kGuildJoin = 19;

// Home's mark: there is something to sign up for, or to fetch.
TEST_F(LocalMatches, OfACupAreMarkedAsLongAsTheClubCanEnter) {
  const auto marks = [this] {
    Wait<MessageGetUserCupResults>();   // whose session may be over: the other one doesn't log in by itself
    return Wait<MessageGetBadge>(0)->mUserBadges.value();
  };
  GoToCup(102);   // from level 3 on
  EXPECT_EQ(marks().is_regulation_cup_entry_open, 0);
  const CupKey cup = GoToCup(0);
  Change([](server::Database& db) { db.Run("UPDATE users SET content_status = 6"); });
  for (int visit = 0; visit < 2; ++visit) EXPECT_EQ(marks().is_cup_entry_open, 1);
  const auto news = Wait<MessageGetUserNotices>(30, std::nullopt, 0)->mUserNotices;
  ASSERT_EQ(std::ranges::count(news, kCupEntry, &UserNoticeRecord::notice_type), 1) << "it is told once";
  EXPECT_EQ(news[0].cup_schedule_value, cup.target_schedule_value);
  EXPECT_TRUE(Wait<MessageSaveEntryCup>(cup)->mIsSuccess);
  EXPECT_EQ(marks().is_cup_entry_open, 0);
  StartServer();
  EXPECT_EQ(marks().is_cup_entry_open, 0) << "whatever a phone remembers";
  GoToRound(cup, 1);
  for (int match = 0; match < 3; ++match) PlayCupMatch(cup, 0, 2);
  EXPECT_EQ(marks().is_cup_award, 1);
  ahead += 60 * 86400, server->MoveClock(60 * 86400);
  EXPECT_EQ(marks().is_cup_award, 1) << "also when it is long over";
  EXPECT_TRUE(Wait<MessageSaveCupResultViewed>(cup)->mIsSuccess);
  EXPECT_EQ(marks().is_cup_award, 0);
}

TEST_F(LocalMatches, OfACupAreMarkedAlsoWhenItsRoundEndsWithoutThePlayer) {
  const CupKey cup = EnterCup(0);
  GoToRound(cup, 1);
  PlayCupMatch(cup, 5, 0);
  GoToRound(cup, 2);
  Wait<MessageGetUserCupResults>();   // logs in, should the session be over
  EXPECT_EQ(Wait<MessageGetBadge>(0)->mUserBadges->is_cup_award, 1);
  const auto news = Wait<MessageGetUserNotices>(30, std::nullopt, 0)->mUserNotices;   // the newest first: it may have come through
  ASSERT_GE(news.size(), 2u);
  const UserNoticeRecord &began = news.back(), &ended = news[news.size() - 2];
  EXPECT_EQ(began.notice_type, kCupStart);
  EXPECT_EQ(ended.notice_type, kCupResult);
  EXPECT_EQ(ended.cup_schedule_value, cup.target_schedule_value);
  EXPECT_EQ(ended.cup_phase_value, began.cup_phase_value);
}

TEST_F(LocalMatches, OfACupCountOnceAndCanLoseIt) {
  Change([&](server::Database& db) { db.Run("UPDATE users SET v260_tutorial_status = 999"); });   // matches cost something now
  const CupKey cup = EnterCup(0);
  GoToRound(cup, 1);
  const std::string key = Wait<MessageGetCupMatchOpponent>(cup)->mTransactionKey;
  const int points = club()->match_point;
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(Wait<MessageStartCupMatch>(cup, FirstHalf(key, 0, 1 + i), std::nullopt)->mIsSuccess);
  EXPECT_EQ(club()->match_point, points - 2) << "whoever heard no answer tells it again";
  EXPECT_TRUE(Wait<MessageSaveCupMatch>(cup, Report(key, 0, 4), std::nullopt)->mIsSuccess);
  EXPECT_EQ(Wait<MessageSaveCupMatch>(cup, Report(key, 0, 4), std::nullopt)->mStatusCode, StatusCode::TRANSACTION_ALREADY_COMMITTED);
  const std::string second = Wait<MessageGetCupMatchOpponent>(cup)->mTransactionKey;
  Wait<MessageStartCupMatch>(cup, FirstHalf(second, 2, 0), std::nullopt);
  EXPECT_EQ(Wait<MessageGiveUpCupMatch>(second)->mCurrentCupResult->phase_1_lose, 2);
  StartServer();
  GoToRound(cup, 2);   // nobody has come to the last match
  auto result = Wait<MessageGetCupInfo>(1, *cup.target_schedule_value)->mCurrentCupResult;
  ASSERT_TRUE(result);
  EXPECT_EQ(result->phase_1_lose, 3);
  EXPECT_EQ(result->phase_1_ranking, 4);
  EXPECT_FALSE(result->phase_2_ranking);
  EXPECT_EQ(Wait<MessageGetCupMatchOpponent>(cup)->mStatusCode, StatusCode::CUP_GAMES_OVER);
  EXPECT_EQ(Wait<MessageGetCupMatchOpponent>(CupKey{1, 2})->mStatusCode, StatusCode::CUP_USER_NOT_JOINED);
}

TEST_F(LocalMatches, OfACupGoOnWithoutWhoeverLeavesThem) {
  const CupKey cup = EnterCup(0);
  GoToRound(cup, 1);
  const auto left = Wait<MessageGetCupMatchOpponent>(cup);
  EXPECT_TRUE(Wait<MessageStartCupMatch>(cup, FirstHalf(left->mTransactionKey, 0, 2), std::nullopt)->mIsSuccess);
  const auto next = Wait<MessageGetCupMatchOpponent>(cup);
  ASSERT_TRUE(next->mIsSuccess);
  EXPECT_NE(next->mOpponent->other_user->user_id, left->mOpponent->other_user->user_id);
  const auto result = Wait<MessageGetCupInfo>(1, *cup.target_schedule_value)->mCurrentCupResult;
  EXPECT_EQ(result->phase_1_win.value_or(0) + result->phase_1_draw.value_or(0) + result->phase_1_lose.value_or(0), 1);
  EXPECT_FALSE(Wait<MessageSaveCupMatch>(cup, Report(left->mTransactionKey, 5, 2), std::nullopt)->mIsSuccess);
}

// He comes back when the round is over, or the day: what he has led by five goals isn't lost.
TEST_F(LocalMatches, OfACupThatAreLeftCountForTheirRound) {
  const auto leave = [this](const CupKey& cup) {
    MatchReport half = FirstHalf(Wait<MessageGetCupMatchOpponent>(cup)->mTransactionKey, 5, 0);
    half.user_possession = 5, half.opponent_possession = 0;
    EXPECT_TRUE(Wait<MessageStartCupMatch>(cup, half, std::nullopt)->mIsSuccess);
  };
  const CupKey cup = EnterCup(0);
  GoToRound(cup, 1);
  leave(cup);
  GoToRound(cup, 2);
  EXPECT_TRUE(Wait<MessageGetPossibilityCup>()->mIsSuccess);
  EXPECT_EQ(Wait<MessageGetCupInfo>(1, *cup.target_schedule_value)->mCurrentCupResult->phase_1_lose, 2);

  const CupKey daily{5, 1};
  GoTo("2027-02-01 19:00:00");
  leave(daily);
  GoTo("2027-02-02 08:00:00");
  EXPECT_EQ(Wait<MessageGetCupInfo>(5, 1)->mCurrentCupResult->phase_2_lose.value_or(0), 0) << "it still waits";
  EXPECT_TRUE(Wait<MessageGetPossibilityCup>()->mIsSuccess);
  EXPECT_EQ(Wait<MessageGetCupInfo>(5, 1)->mCurrentCupResult->GetGames(1), 0) << "today's";
}

TEST_F(LocalMatches, OfBeginnersBeginEachDayAnew) {
  constexpr int kCupPrize = 10;
  const CupKey daily{5, 1};
  GoTo("2027-02-01 08:00:00");
  EXPECT_EQ(Wait<MessageGetPossibilityCup>()->mPossibilityCup.beginner_cup_schedule_id, 1);
  for (int i = 0; i < 3; ++i) PlayCupMatch(daily, 3, 0);
  GoTo("2027-02-01 19:00:00");
  EXPECT_EQ(PlayCupMatch(daily, 6, 0)->mCurrentCupResult->phase_2_point, 3);
  GoTo("2027-02-02 08:00:00");
  auto today = Wait<MessageGetCupInfo>(5, 1)->mCurrentCupResult;
  auto post = std::make_shared<GetUserNoticesApiRequester>(30, 0, NoticeFilterType::ALL);
  RunFrames(Ask(post));
  EXPECT_GT(std::ranges::count(post->mUserNotices, kCupPrize, &UserNotice::PresentReasonId), 2) << "of both rounds, and nobody has fetched them";
  EXPECT_EQ(today->GetGames(1), 0);
  GoTo("2027-02-02 23:00:00");
  EXPECT_EQ(Wait<MessageGetCupMatchOpponent>(daily)->mStatusCode, StatusCode::CUP_NOT_OPEN);
}

TEST_F(LocalMatches, OfAGuildAreForItsMembersWhomItsLeadersChoose) {
  const MessageGuildSignUp::Founding founding{.guild_name = "The Long Table", .nationality_id = 3, .language_id = 2,
                                              .emblem_guild_item_id = 51000, .guild_stance_id = 1};
  ASSERT_TRUE(Wait<MessageGuildSignUp>(founding)->mIsSuccess);
  const int guild = Wait<MessageGetGuild>(std::nullopt)->mGuild->guild_id, master = club()->user_id;
  const std::string session = NetworkManager::Instance().mSessionId;

  Begin("second phone");
  Found();
  const int guest = club()->user_id;
  const std::string guests_session = NetworkManager::Instance().mSessionId;
  EXPECT_EQ(Wait<MessageGetGuildCupMatchOpponent>(1)->mStatusCode, StatusCode::GUILD_NOT_BELONG);
  EXPECT_EQ(Wait<MessageProposeGuildJoins>(guild, "We bring cake")->mGuildStatuses.size(), 1u);
  EXPECT_EQ(Wait<MessageAcceptGuildJoinProposals>(guest)->mStatusCode, StatusCode::GUILD_NOT_BELONG);

  Enter(session, master);
  auto people = Wait<MessageGetGuildUsers>(std::nullopt);
  ASSERT_EQ(people->mGuildInviting.size(), 1u);
  EXPECT_EQ(people->mGuildInviting[0].comment, "We bring cake");
  EXPECT_TRUE(Wait<MessageAcceptGuildJoinProposals>(guest)->mGuildInviting.empty());
  const auto news = Wait<MessageGetUserNotices>(1, std::nullopt, 0)->mUserNotices;
  ASSERT_EQ(news.size(), 1u);
  EXPECT_EQ(news[0].notice_type, kGuildJoin);
  EXPECT_EQ(news[0].target_guild_name, "The Long Table");

  Enter(guests_session, guest);
  Wait<MessageGetGuild>(std::nullopt);
  EXPECT_EQ(club()->guild_name, "The Long Table");
  EXPECT_EQ(Wait<MessageSaveGuild>(MessageSaveGuild::Changes{.comment = "Ours"})->mStatusCode, StatusCode::REQUIREMENTS);
  EXPECT_EQ(Wait<MessageForcedWithdrawGuilds>(master)->mStatusCode, StatusCode::REQUIREMENTS);

  GoToGuildWeek();
  EXPECT_EQ(Wait<MessageGetGuildCupMatchOpponent>(1)->mStatusCode, StatusCode::NOT_ENOUGH_GUILD_POINT);
  Change([&](server::Database& db) { db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 30)", guest); });
  EXPECT_EQ(Wait<MessageGetGuildCupMatchOpponent>(2)->mStatusCode, StatusCode::GUILD_CUP_DAY_NOT_MATCH);
  const std::string key = Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey;
  EXPECT_TRUE(Wait<MessageStartGuildCupMatch>(1, FirstHalf(key, 1, 0), std::nullopt, 1)->mIsSuccess);
  auto saved = Wait<MessageSaveGuildCupMatch>(1, Report(key, 2, 0), std::nullopt);
  ASSERT_TRUE(saved->mIsSuccess);
  EXPECT_EQ(saved->mResultGetPoint->match_result, 2);
  EXPECT_EQ(saved->mResultGetPoint->match_possession, 6);
  EXPECT_GT(saved->mUserGuildCupResult->day_1_max_point, 0);
  EXPECT_EQ(saved->mGuildCupResult->total_guild_get_point, saved->mUserGuildCupResult->week_total_point);
  EXPECT_EQ(Wait<MessageGetGuildCupMatchOpponent>(1)->mStatusCode, StatusCode::NOT_ENOUGH_GUILD_POINT) << "it has paid";

  server->MoveClock(8 * 86400);
  auto finished = Wait<MessageGetGuildCupInfo>()->mFinishedGuildCupResult;
  ASSERT_TRUE(finished);
  EXPECT_EQ(finished->guild_ranking, 1);
  EXPECT_EQ(finished->individual_award_items.size(), 5u);
  EXPECT_TRUE(finished->join_award_items.empty()) << "one match isn't enough";
  EXPECT_TRUE(Wait<MessageGetGuildCupInfo>()->mFinishedGuildCupResult) << "the phone may have closed the game before it was read";
  const std::vector heard{-finished->guild_cup_schedule_id};   // the guilds' weeks count below 0
  EXPECT_TRUE(Wait<MessageSaveCupResultViewed>(heard)->mIsSuccess);
  EXPECT_FALSE(Wait<MessageGetGuildCupInfo>()->mFinishedGuildCupResult);
  const auto diary = Wait<MessageGetGuild>(std::nullopt)->mGuildNotice;
  EXPECT_EQ(std::ranges::count_if(diary, [&](auto& line) {
    return line->guild_notice_type == static_cast<int>(GuildNoticeType::GUILD_CUP_RESULT) &&
           line->guild_target_value1 == finished->guild_cup_schedule_id && line->guild_target_value2 == 1;
  }), 1);
}

// Who moves to the winners on the day after is still second, and the winners are first without those who have left them.
TEST_F(LocalMatches, OfAGuildsWeekCountForWhomTheyWerePlayed) {
  const auto [own, session, winner, winners_session] = FoundTwoGuilds();
  ASSERT_TRUE(WinGuildMatch()->mIsSuccess);
  Change([&](server::Database& db) {
    db.Run("INSERT INTO progress(user_id, kind, id, record) SELECT ?, kind, id, json_set(record, '$.result.week_total_point', 9000) "
           "FROM progress WHERE user_id = ? AND kind = ?", winner, own, int(server::Progress::GuildCup));
  });
  server->MoveClock(8 * 86400), ahead += 8 * 86400;

  const auto moves_to_guild_of = [&](int user, int other) {
    Change([=](server::Database& db) {
      db.Run("UPDATE guild_members SET guild_id = (SELECT guild_id FROM guild_members WHERE user_id = ?) WHERE user_id = ?", other, user);
    });
  };
  Begin("second phone");
  Enter(winners_session, winner);
  const auto first = Wait<MessageGetGuildCupInfo>()->mFinishedGuildCupResult;
  ASSERT_TRUE(first);
  EXPECT_EQ(first->guild_ranking, 1);
  moves_to_guild_of(own, winner);
  Begin("first phone");
  Enter(session, own);
  const auto second = Wait<MessageGetGuildCupInfo>()->mFinishedGuildCupResult;
  ASSERT_TRUE(second);
  EXPECT_EQ(second->guild_ranking, 2);
  EXPECT_EQ(second->in_guild_ranking, 1);
  EXPECT_NE(second->ranking_guild_id, first->ranking_guild_id);
  const auto ranks = Wait<MessageGetGuildCupRanks>(second->guild_cup_schedule_id)->mGuildRankings;
  EXPECT_EQ(ranks.size(), 1u) << "the other guild went with its last member";
}

TEST_F(LocalMatches, OfAGuildsWeekTellOnceThatTheirResultsAreInAlsoWhereNobodyHasLooked) {
  FoundGuild("The Long Table");
  ASSERT_TRUE(WinGuildMatch()->mIsSuccess);
  server->MoveClock(8 * 86400), ahead += 8 * 86400;
  EXPECT_TRUE(Wait<MessageGetGuild>(std::nullopt)->mIsSuccess);   // a new session: badges ask for none
  const auto times = [this] {
    constexpr int kResults = 15;   // NOTICE_TYPE_GUILD_CUP_RESULT
    EXPECT_TRUE(Wait<MessageGetBadge>(0)->mIsSuccess);
    return std::ranges::count(Wait<MessageGetUserNotices>(30, 1, 0)->mUserNotices, kResults, &UserNoticeRecord::notice_type);
  };
  EXPECT_EQ(times(), 1);
  EXPECT_TRUE(Wait<MessageGetGuildCupInfo>()->mFinishedGuildCupResult);
  EXPECT_EQ(times(), 1);
}

TEST_F(LocalMatches, OfAGuildsWeekBringTheirPrizesByPostToWhoeverLeavesFirst) {
  FoundGuild("The Long Table");
  ASSERT_TRUE(WinGuildMatch()->mIsSuccess);
  server->MoveClock(8 * 86400), ahead += 8 * 86400;
  EXPECT_EQ(PrizesInPost(), 0);
  EXPECT_TRUE(Wait<MessageCancelGuildUsers>()->mIsSuccess);
  EXPECT_EQ(PrizesInPost(), 5);
}

// No screen shows him the results.
TEST_F(LocalMatches, OfAGuildsWeekBringTheirPrizesByPostToWhoeverHasNoGuildAtItsEnd) {
  FoundGuild("The Long Table");
  Change([](server::Database& db) { db.Run("UPDATE items SET cnt = 90 WHERE item_id = 104"); });
  ASSERT_TRUE(WinGuildMatch()->mIsSuccess);
  for (int i = 0; i < 2; ++i) ASSERT_TRUE(WinAnother()->mIsSuccess);
  EXPECT_TRUE(Wait<MessageCancelGuildUsers>()->mIsSuccess);
  EXPECT_EQ(PrizesInPost(), 0);
  server->MoveClock(8 * 86400), ahead += 8 * 86400;
  Wait<MessageGetGuild>(std::nullopt);   // a new session: badges ask for none
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(Wait<MessageGetBadge>(0)->mIsSuccess);
  EXPECT_EQ(PrizesInPost(), 2) << "for taking part";
}

TEST_F(LocalMatches, OfAGuildFindWhatOnlyTheirWeekHas) {
  content = testing_support::ChangedContent(folder.path() + "/content", "guild_cup_schedules.en.csv",
                                            {R"(,10,"[{""week_total_point)", R"(,100,"[{""week_total_point)"});
  FoundGuild("The Long Table");
  const auto saved = WinGuildMatch();
  constexpr int kIcedLemon = 1004, kSkillBall = 4007;
  EXPECT_EQ(std::ranges::count_if(saved->mGetItems, [](auto& item) {
    return item->target_value == kIcedLemon || item->target_value == kSkillBall;
  }), 1);
}

TEST_F(LocalMatches, OfAGuildFindAnotherOpponentWhereTheTablesHaveForgottenSomebodyOfTheFirst) {
  const int other = FoundTwoGuilds().rival;
  Change([&](server::Database& db) { db.Run("UPDATE footballers SET footballer_id = 999999 WHERE user_id = ?", other); });
  GoToGuildWeek();
  const auto match = Wait<MessageGetGuildCupMatchOpponent>(1);
  ASSERT_TRUE(match->mIsSuccess);
  EXPECT_NE(match->mOpponent->other_user->user_id, other);
}

TEST_F(LocalMatches, OfAGuildAreNotForWhoeverHasNoElevenYet) {
  Change([](server::Database& db) { db.Run("UPDATE users SET club_name = ''"); });   // its founding was broken off
  const auto founded = Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{
      .guild_name = "The Long Table", .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 51000, .guild_stance_id = 1});
  EXPECT_EQ(founded->mStatusCode, StatusCode::USER_NOT_FOUND);
}

// Its second half may end after midnight, or after the week; and the club may have been sent away at half time.
TEST_F(LocalMatches, OfAGuildCountForTheDayOnWhichTheyBegan) {
  ASSERT_TRUE(Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{
      .guild_name = "The Long Table", .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 51000,
      .guild_stance_id = 1})->mIsSuccess);
  Change([&](server::Database& db) {
    db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 90)", club()->user_id);
    db.Run("UPDATE sessions SET ends_at = ends_at * 2");
  });
  GoToGuildWeek();
  const auto pass = [&](int hours) { server->MoveClock(hours * 3600), ahead += hours * 3600; };
  const auto play_over_midnight = [&](int day) {
    pass(20);
    const std::string key = Wait<MessageGetGuildCupMatchOpponent>(day)->mTransactionKey;
    EXPECT_TRUE(Wait<MessageStartGuildCupMatch>(day, FirstHalf(key, 1, 0), std::nullopt, 1)->mIsSuccess);
    pass(4);
    return Wait<MessageSaveGuildCupMatch>(day, Report(key, 2, 0), std::nullopt);
  };
  const auto first = play_over_midnight(1);
  ASSERT_TRUE(first->mIsSuccess) << int(first->mStatusCode);
  EXPECT_TRUE(first->mUserGuildCupResult->day_1_get_points);
  EXPECT_FALSE(first->mUserGuildCupResult->day_2_get_points);
  pass(5 * 24 - 2);   // the last day ends a little earlier
  const auto last = play_over_midnight(7);
  ASSERT_TRUE(last->mIsSuccess) << int(last->mStatusCode);
  EXPECT_TRUE(last->mUserGuildCupResult->day_7_get_points);
  const auto finished = Wait<MessageGetGuildCupInfo>()->mFinishedGuildCupResult;
  ASSERT_TRUE(finished);
  EXPECT_EQ(finished->guild_ranking, 1);

  GoToGuildWeek();
  const std::string key = Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey;
  EXPECT_TRUE(Wait<MessageStartGuildCupMatch>(1, FirstHalf(key, 1, 0), std::nullopt, 1)->mIsSuccess);
  EXPECT_TRUE(Wait<MessageCancelGuildUsers>()->mIsSuccess);
  const auto alone = Wait<MessageSaveGuildCupMatch>(1, Report(key, 2, 0), std::nullopt);
  EXPECT_TRUE(alone->mIsSuccess) << int(alone->mStatusCode);
  EXPECT_FALSE(alone->mGuildCupResult);
}

TEST_F(LocalMatches, OfGuildsThatTheServerPlaysGoOnWhenTheOthersHaveGivenUpTheGame) {
  const int other = FoundTwoGuilds().rival;
  Wait<MessageGetUserTeam>(std::nullopt, 1);
  GoToGuildWeek();
  const auto match = Wait<MessageGetGuildCupMatchOpponent>(1);
  ASSERT_EQ(match->mOpponent->other_user->user_id, other);
  const MatchReport side = Eleven(match->mTransactionKey);
  ASSERT_TRUE(Wait<MessageStartGuildCupMatchServer>(1, side, std::nullopt)->mIsSuccess);
  Change([&](server::Database& db) { db.Run("DELETE FROM users WHERE id = ?", other); });
  EXPECT_TRUE(Wait<MessageSaveGuildCupMatchServer>(1, side, std::nullopt)->mIsSuccess);
}

TEST_F(LocalMatches, OfAGuildThatWereLeftCountWhenTheOthersHaveGivenUpTheGame) {
  const int other = FoundTwoGuilds().rival;
  GoToGuildWeek();
  const auto match = Wait<MessageGetGuildCupMatchOpponent>(1);
  ASSERT_EQ(match->mOpponent->other_user->user_id, other);
  ASSERT_TRUE(Wait<MessageStartGuildCupMatch>(1, FirstHalf(match->mTransactionKey, 1, 0), std::nullopt, 1)->mIsSuccess);
  Change([&](server::Database& db) { db.Run("DELETE FROM users WHERE id = ?", other); });
  const auto own = Wait<MessageGetGuildCupInfo>()->mCurrentUserGuildCupResult;
  ASSERT_TRUE(own);
  EXPECT_TRUE(own->day_1_max_point);
}

TEST_F(LocalMatches, OfAGuildCloseNothingWhenAnUpdateHasMovedTheirWeek) {
  FoundGuild("The Long Table");
  GoToGuildWeek();
  const std::string key = Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey;
  ASSERT_TRUE(Wait<MessageStartGuildCupMatch>(1, FirstHalf(key, 1, 0), std::nullopt, 1)->mIsSuccess);
  Change([](server::Database& db) { db.Run("UPDATE matches SET created_at = created_at - 30 * 86400"); });   // as seen from the new one
  EXPECT_TRUE(Wait<MessageGetGuildCupInfo>()->mIsSuccess);
}

TEST_F(LocalMatches, OfAGuildGoOnWhenItsMasterHasGivenUpTheGame) {
  ASSERT_TRUE(Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{
      .guild_name = "The Long Table", .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 51000,
      .guild_stance_id = 1})->mIsSuccess);
  const int guild = Wait<MessageGetGuild>(std::nullopt)->mGuild->guild_id, master = club()->user_id;
  const std::string session = NetworkManager::Instance().mSessionId;
  Begin("second phone");
  Found();
  const int heir = club()->user_id;
  const std::string heirs_session = NetworkManager::Instance().mSessionId;
  Wait<MessageProposeGuildJoins>(guild, "We bring cake");
  Enter(session, master);
  Wait<MessageAcceptGuildJoinProposals>(heir);
  for (int deputy : {heir, 0}) {
    EXPECT_TRUE(Wait<MessageSaveGuild>(MessageSaveGuild::Changes{.sub_master1_user_id = deputy, .sub_master2_user_id = 0})->mIsSuccess);
    const auto led = Wait<MessageGetGuild>(std::nullopt)->mGuild;
    EXPECT_EQ(std::tuple(led->master_user_id, led->sub_master1_user_id, led->sub_master2_user_id), std::tuple(master, deputy, 0));
  }
  RunFrames(Ask(std::make_shared<AccountDeleteApiRequester>()));
  Enter(heirs_session, heir);
  EXPECT_EQ(Wait<MessageGetGuild>(std::nullopt)->mGuild->master_user_id, heir);
  constexpr int kLeadsNow = 22;   // NOTICE_TYPE_GUILD_APP_MASTER
  EXPECT_EQ(Wait<MessageGetUserNotices>(1, 1, 0)->mUserNotices.at(0).notice_type, kLeadsNow) << "he hears of it";
}

}  // namespace game

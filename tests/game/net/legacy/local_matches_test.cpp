// Leagues, raids, cups and guilds of the local server, as the older requests play them.
#include "game/net/legacy/requests/career_matches.h"
#include "game/net/legacy/requests/cup_matches.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/guild.h"
#include "server/state.h"
#include "tests/game/net/legacy/local_club.h"

namespace game {

using Network::StatusCode;

struct LocalMatches : testing_net::LocalClub {
  const server::Tables tables{"content"};

  // With the eleven of the main deck. The lists stay empty: what counts here is the score.
  MatchReport Report(const std::string& key, int own, int other) {
    MatchReport report;
    report.transaction_key = key;
    report.user_score = own, report.opponent_score = other;
    report.user_possession = 6, report.opponent_possession = 4;
    auto deck = Wait<MessageGetUserTeam>(std::nullopt, 1)->mUserTeams->at(0);
    report.user_formation = deck.formation_id;
    report.request.emplace();
    report.request->m_GoalKeeperID = deck.user_footballer_id_keeper;
    report.request->m_FieldPlayerID_1 = deck.user_footballer_id1;
    report.experiences = {{*deck.user_footballer_id1, 40}};
    return report;
  }
  std::shared_ptr<MessageSaveCareerMatch> PlayLeagueMatch(int league, int own, int other) {
    const std::string key = Wait<MessageGetCareerMatchOpponent>(league)->mTransactionKey;
    EXPECT_TRUE(Wait<MessageStartCareerMatch>(league, std::nullopt, Report(key, own / 2, 0))->mIsSuccess);
    EXPECT_TRUE(Wait<MessageSaveDummyCareerMatch>(LeagueMatch{league, 1, 0}, Report(key, own, other))->mIsSuccess);
    return Wait<MessageSaveCareerMatch>(key, league, std::nullopt);
  }

  struct Phase {
    int id = 0, cup_schedule_id = 0;
    std::string start_at;
    FIELDS(id, cup_schedule_id, start_at)
  };
  struct Cup {
    int id = 0, regulation_id = 0;
    FIELDS(id, regulation_id)
  };
  struct Week {
    int id = 0;
    std::string day_1_start_at;
    FIELDS(id, day_1_start_at)
  };
  // To the next cup with this regulation.
  CupKey GoToCup(int regulation) {
    std::pair<std::string, CupKey> next{"9", {}};
    for (const Phase& phase : tables.All<Phase>("cup_phases")) {
      auto cup = tables.Get<Cup>("cup_schedules", phase.cup_schedule_id);
      if (cup && cup->regulation_id == regulation && phase.start_at > server::TimeText(time(nullptr)))
        next = std::min(next, {phase.start_at, {1, cup->id, phase.id}}, [](auto& a, auto& b) { return a.first < b.first; });
    }
    MoveClockTo(next.first);
    return next.second;
  }
  int64_t ahead_ = 0;   // the server's clock
  void MoveClockTo(const std::string& text) {
    tm time{};
    strptime(text.c_str(), "%Y-%m-%d %H:%M:%S", &time);
    const int64_t ahead = timegm(&time) + 3600 - ::time(nullptr);
    server->MoveClock(ahead - std::exchange(ahead_, ahead));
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

TEST_F(LocalMatches, ThatAreGivenUpAreLost) {
  Wait<MessageSaveEntryLeague>(kFirstLeague);
  const std::string key = Wait<MessageGetCareerMatchOpponent>(kFirstLeague)->mTransactionKey;
  Wait<MessageStartCareerMatch>(kFirstLeague, std::nullopt, Report(key, 2, 1));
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
  EXPECT_GT(Wait<MessageStartCareerRaidMatch>(1, std::nullopt, Report(key, 1, 0))->mAwardWinFootballerExp, 0);
  Wait<MessageSaveDummyRaidMatch>(1, Report(key, 1, 0));
  auto end = Wait<MessageSaveCareerRaidMatch>(key, 1);
  ASSERT_TRUE(end->mIsSuccess);
  EXPECT_EQ(end->mResultRaidAwards.size(), 1u) << "for the first win";
  auto results = Wait<MessageGetUserCareerRaidResults>(std::nullopt, 1, std::nullopt, 10, 0);
  ASSERT_EQ(results->mTotalCount, 1);
  EXPECT_EQ(results->mUserCareerRaidResults.at(0)->raid_level, 2);
}

TEST_F(LocalMatches, OfACupNeedADeckThatItAllows) {
  const CupKey closed = GoToCup(102);   // for clubs from level 3 on
  auto draw = Wait<MessageGetCupMatchOpponent>(closed);
  ASSERT_TRUE(draw->mIsSuccess);
  auto refused = Wait<MessageStartCupMatch>(closed, Report(draw->mTransactionKey, 0, 0), std::nullopt);
  EXPECT_EQ(refused->mStatusCode, StatusCode::CUP_REGULATION_VIOLATION);
  ASSERT_EQ(refused->mRegulationCheck.size(), 1u);
  EXPECT_EQ(refused->mRegulationCheck[0]->data, "min");

  const CupKey open = GoToCup(0);
  const std::string key = Wait<MessageGetCupMatchOpponent>(open)->mTransactionKey;
  EXPECT_TRUE(Wait<MessageStartCupMatch>(open, Report(key, 1, 0), std::nullopt)->mIsSuccess);
  auto first = Wait<MessageSaveCupMatch>(open, Report(key, 3, 1), std::nullopt);
  ASSERT_TRUE(first->mCurrentCupResult);
  EXPECT_EQ(first->mCurrentCupResult->phase_1_point, 3);
  const std::string second = Wait<MessageGetCupMatchOpponent>(open)->mTransactionKey;
  Wait<MessageStartCupMatch>(open, Report(second, 2, 0), std::nullopt);
  EXPECT_TRUE(Wait<MessageGiveUpCupMatch>(second)->mIsSuccess);
  StartServer();
  auto result = Wait<MessageGetCupInfo>(1, *open.target_schedule_value)->mCurrentCupResult;
  ASSERT_TRUE(result);
  EXPECT_EQ(result->phase_1_lose, 1);
  EXPECT_EQ(result->phase_1_goal_diff, 2 - 1);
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

  Enter(guests_session, guest);
  Wait<MessageGetGuild>(std::nullopt);
  EXPECT_EQ(club()->guild_name, "The Long Table");
  EXPECT_EQ(Wait<MessageSaveGuild>(MessageSaveGuild::Changes{.comment = "Ours"})->mStatusCode, StatusCode::REQUIREMENTS);
  EXPECT_EQ(Wait<MessageForcedWithdrawGuilds>(master)->mStatusCode, StatusCode::REQUIREMENTS);

  std::string next = "9";
  for (const Week& week : tables.All<Week>("guild_cup_schedules"))
    if (week.day_1_start_at > server::TimeText(time(nullptr))) next = std::min(next, week.day_1_start_at);
  MoveClockTo(next);
  EXPECT_EQ(Wait<MessageGetGuildCupMatchOpponent>(2)->mStatusCode, StatusCode::GUILD_CUP_DAY_NOT_MATCH);
  const std::string key = Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey;
  EXPECT_TRUE(Wait<MessageStartGuildCupMatch>(1, Report(key, 1, 0), std::nullopt, 1)->mIsSuccess);
  auto saved = Wait<MessageSaveGuildCupMatch>(1, Report(key, 2, 0), std::nullopt);
  ASSERT_TRUE(saved->mIsSuccess);
  EXPECT_EQ(saved->mResultGetPoint->match_result, 2);
  EXPECT_EQ(saved->mResultGetPoint->match_possession, 6);
  EXPECT_GT(saved->mUserGuildCupResult->day_1_max_point, 0);
  EXPECT_EQ(saved->mGuildCupResult->total_guild_get_point, saved->mUserGuildCupResult->week_total_point);
}

}  // namespace game

#include <gtest/gtest.h>

#include <thread>

#include "engine/core/json.h"
#include "game/match/game_result_data.h"
#include "game/match/player_evaluation_grading.h"
#include "game/match/remembered_side.h"
#include "game/team/effects.h"
#include "tests/game/match/clubs.h"
#include "tests/game/team/sides.h"

namespace game {

using namespace testing_match;

static std::string Recorded(const Match& match) { return engine::ToJson(match.mGameResult.GetGameResultData()); }

TEST(Match, IsTheSameForTheSameSeedOnAnyThread) {
  Match one = Clubs::Meet(5, 9, {.seed = 7}), other = Clubs::Meet(5, 9, {.seed = 7}), another = Clubs::Meet(5, 9, {.seed = 8});
  PlayBothHalves(one);
  std::thread([&] { PlayBothHalves(other); }).join();
  PlayBothHalves(another);
  EXPECT_EQ(Recorded(one), Recorded(other));
  EXPECT_NE(Recorded(one), Recorded(another));
}

TEST(Match, TellsTheSameInAllItsNumbers) {
  for (uint32_t seed = 1; seed <= 60; ++seed) {
    Match match = Clubs::Meet(1 + seed % 7, 20 + seed % 11, {.seed = seed});
    PlayBothHalves(match);
    auto& result = match.mGameResult;
    MatchInSceneRequestData second;
    for (auto& chance : match.mMatchInSceneRequestData) second.AddMatchData(chance);
    EXPECT_EQ(second.user_score, result.playerTeamScoreSecondHalf);
    EXPECT_EQ(second.opponent_score, result.opposingTeamScoreSecondHalf);
    EXPECT_EQ(result.playerTeamScore, result.playerTeamScoreFirstHalf + result.playerTeamScoreSecondHalf);
    EXPECT_EQ(match.mUserPossession + match.mOpponentPossession, 10);
    EXPECT_EQ(match.mUserScorerFootballers.size(), size_t(result.playerTeamScore));
    EXPECT_EQ(result.userRatingList.size(), 12u) << "the eleven and the manager";
    int goals = 0;
    for (auto* footballer : match.mPlayerTeam->PlayersOnThePitch()) {
      goals += footballer->mScore;
      EXPECT_GE(footballer->mEnergy, 1);
      EXPECT_EQ(footballer->mRatingOnThePlay * 2, int(footballer->mRatingOnThePlay * 2)) << "half points";
    }
    EXPECT_EQ(goals, result.playerTeamScore);
    for (int goal = 1; goal < result.playerTeamScore; ++goal)
      EXPECT_LT(result.playerTeamScoredTime[goal - 1], result.playerTeamScoredTime[goal]);
  }
}

TEST(Match, IsWonByTheStrongerMoreOftenButNotAlways) {
  struct Share {
    int wins = 0, losses = 0, goals = 0;
  };
  constexpr int kMatches = 400;
  auto play = [](int power, int other_power) {
    const std::shared_ptr<Team> sides[] = {Clubs::Make(9, power), Clubs::Make(26, other_power)};
    const RememberedSide home(*sides[0]), away(*sides[1]);
    Share share;
    for (int seed = 0; seed < kMatches; ++seed) {
      Match match(sides[seed % 2], sides[1 - seed % 2], GameRandom(seed));
      PlayBothHalves(match);
      const int lead = (match.mUserScore - match.mOpponentScore) * (seed % 2 ? -1 : 1);
      share.wins += lead > 0, share.losses += lead < 0, share.goals += match.mUserScore + match.mOpponentScore;
      home.PutBack(), away.PutBack();
    }
    return share;
  };
  const Share equal = play(7500, 7500), stronger = play(8250, 7500);
  EXPECT_GT(equal.goals, 2.0 * kMatches) << "tools/reporter tells more";
  EXPECT_LT(equal.goals, 3.5 * kMatches);
  EXPECT_GT(stronger.wins, 2 * stronger.losses);
  EXPECT_GT(stronger.losses, 0);
}

TEST(Match, GivesTheBallToWhoPlaysForItButNeverAllOfAHalfsChancesAndMore) {
  Match equal = Clubs::Meet(9, 9, {}), weak = Clubs::Meet(9, 9, {.power = 5000, .other_power = 12000}),
        strong = Clubs::Meet(9, 9, {.power = 12000, .other_power = 5000});
  for (Match* match : {&equal, &weak, &strong}) match->BeginHalf();
  EXPECT_EQ(weak.mPlayerChanceNum, 1);
  EXPECT_EQ(strong.mPlayerChanceNum, 5);
  EXPECT_GT(equal.mPlayerChanceNum, 1);
  EXPECT_LT(equal.mPlayerChanceNum, 4);
}

TEST(Match, ThatIsGivenUpIsLostByOneGoalMore) {
  struct Case { int ours, theirs, then; };
  for (auto [ours, theirs, then] : {Case{2, 0, 3}, Case{0, 0, 1}, Case{0, 1, 2}}) {
    Match match = Clubs::Meet(1, 2, {});
    match.BeginHalf();
    match.mGameResult.playerTeamScore = ours, match.mGameResult.opposingTeamScore = theirs;
    match.GiveUp();
    EXPECT_EQ(match.mOpponentScore, then);
    EXPECT_EQ(match.mUserScore, ours);
    EXPECT_EQ(match.mGameResult.result, GameResult::Loss);
    EXPECT_TRUE(match.mMatchInSceneRequestData.empty());
  }
}

TEST(Match, RewardsWhoClearsTheLastAttackOnEitherSide) {
  struct Case { int lead, shooter, defender; };
  for (auto [lead, shooter, defender] : {Case{1, 10, 104}, Case{-1, 110, 4}}) {
    Match match = Clubs::Meet(1, 2, {});
    PlayBothHalves(match);
    auto& result = match.mGameResult;
    result.playerTeamScore = 5, result.opposingTeamScore = 5 - lead;
    result.result = result.GetResult();
    FinishPattern& last = *result.SecondHalfResults.back();
    last.mResult = FinishPattern::Result::ShotFailed, last.mPKResult = {};
    last.mShooterId = shooter;
    const auto marks_of = [&, shooter = shooter, defender = defender](bool is_cleared) {
      last.mShooterOpponentId = is_cleared ? defender : 0;
      PlayerEvaluationGrading(match).Grading();
      return std::pair(last.GetPlayer(shooter)->mRatingOnThePlay, last.GetPlayer(defender)->mRatingOnThePlay);
    };
    const auto missed = marks_of(false), cleared = marks_of(true);
    EXPECT_EQ(cleared.first, missed.first) << lead;
    EXPECT_EQ(cleared.second, missed.second + 0.5f) << lead;
  }
}

TEST(Match, LeavesFootballersAsTheyWereWhenAHalfDoesNotCount) {
  Match match = Clubs::Meet(1, 2, {});
  const RememberedSide before(*match.mPlayerTeam);
  match.PlayHalf();
  before.PutBack();
  for (auto* footballer : match.mPlayerTeam->PlayersOnThePitch()) {
    EXPECT_EQ(footballer->mEnergy, 100);
    EXPECT_EQ(footballer->mScore, 0);
    EXPECT_FALSE(footballer->IsCreatedEvaluationLog());
  }
}

TEST(Match, KnowsAtHalfTimeThatNobodyHasComeOnYet) {
  Match match = Clubs::Meet(1, 4, {});   // some on either side are better as substitutes
  match.PlayHalf();
  ApplyPassiveSkill(*match.mPlayerTeam, match.mOpposingTeam.get());
  const auto strengths = [&] {
    std::vector<int> strengths;
    for (auto& side : {match.mPlayerTeam, match.mOpposingTeam})
      for (auto* footballer : side->PlayersOnThePitch()) strengths.push_back(footballer->PlayerPower());
    return strengths;
  };
  const auto before = strengths();
  ApplyPassiveSkill(*match.mPlayerTeam, match.mOpposingTeam.get(), match.GetHalfTime());
  EXPECT_EQ(strengths(), before);
}

// Its boards show that also where a server plays the half.
TEST(Match, KnowsFromKickOffWhatEverybodyCanDo) {
  Match match = Clubs::Meet(1, 2, {});
  match.BeginHalf();
  for (auto& side : {match.mPlayerTeam, match.mOpposingTeam})
    for (auto* footballer : side->PlayersOnThePitch())
      for (auto& ability : footballer->mParameters) EXPECT_EQ(ability.firstHalf, footballer->Boosted(ability.value));
}

TEST(Match, KnowsNothingOfTheLastOneThatItsFootballersPlayed) {
  const std::shared_ptr<Team> home = testing_team::MakeSide(), away = testing_team::MakeSide(6);
  auto exchange = [&] { home->ChangePlayer(home->GetFieldPlayerData(9), home->GetSubPlayerData(3), false); };
  auto play = [&](uint32_t seed) {
    for (auto& side : {home, away}) side->ResetPlayersStamina();
    Match match(home, away, GameRandom(seed));
    match.mWinExp = 30, match.mDrawExp = 20, match.mLoseExp = 10;
    match.PlayHalf();
    EXPECT_EQ(home->GetFirstHalfPlayerFromSubPlayersNum(), 0) << "nobody has gone off yet";
    exchange();
    match.mIsSecondHalf = true;
    match.PlayHalf();
    exchange();   // for the next one
    return Recorded(match) + engine::ToJson(match.mExperiences);
  };
  const std::string first = play(7);
  play(8);
  EXPECT_EQ(play(7), first);
}

TEST(Match, OfAServerIsTakenWholeOrNotAtAll) {
  Match played = Clubs::Meet(1, 2, {.seed = 3}), shown = Clubs::Meet(1, 2, {.seed = 4});
  PlayBothHalves(played);
  const GameResultData sent = played.mGameResult.GetGameResultData();
  shown.PlayHalf();
  shown.mIsSecondHalf = true;
  shown.PlayHalf();
  const std::string before = Recorded(shown);
  auto refuse = [&](const char* why, auto break_it) {
    GameResultData broken = sent;
    break_it(broken);
    EXPECT_FALSE(shown.mGameResult.LoadGameResultData(true, broken)) << why;
    EXPECT_EQ(Recorded(shown), before) << why;
  };
  refuse("a chance is missing", [](auto& d) { d.SecondhalfResults.pop_back(); });
  refuse("an unknown pattern", [](auto& d) { d.FirsthalfResults[2].finish_pattern_id = 99; });
  refuse("an unknown skill", [](auto& d) { d.FirsthalfResults[0].skill_emit_data[3] = 99999; });
  refuse("too many energies", [](auto& d) { d.PlayerTeamFirstHalfEnergys.resize(19); });
  refuse("no number", [](auto& d) { d.SecondhalfResults[4].player_selections[1] = "12,x"; });
  refuse("a result that there isn't", [](auto& d) { d.SecondhalfResults[0].level_of_success = 8; });
  refuse("more goals than chances", [](auto& d) { d.PlayerTeamScore = 11; });
  ASSERT_TRUE(shown.mGameResult.LoadGameResultData(true, sent));
  EXPECT_EQ(engine::ToJson(shown.mGameResult.GetGameResultData().SecondhalfResults), engine::ToJson(sent.SecondhalfResults));
  EXPECT_EQ(shown.mGameResult.playerTeamScore, played.mGameResult.playerTeamScore);
}

}  // namespace game

// What a player finds after a match, from the final whistle on.
#include "game/app/match/raid_reports.h"
#include "game/app/match/the_game.h"
#include "game/features.h"
#include "game/net/network_define.h"
#include "game/scenes/career/ceremony/championship_controller.h"
#include "game/scenes/career/result/league_promotion_result.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/review_utility.h"
#include "tests/game/net/legacy/server_of_tests.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct AfterMatch : GrownClub {
  void TearDown() override {
    TheGame::End();
  }
  // Plays the next match of the first league without showing it.
  void Play() {
    GoHome();
    EnterLeague();
    PlayNext();
  }
  void PlayNext() {
    CareerRoad::GetLeagueInfo();
    ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
    player.RunSeconds(0.5);
    player.Tap("Before/Start");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    const auto game = TheGame::Current();
    game->match.mIsTutorialMatch = true;   // his attacks succeed: after a defeat, nobody may have risen
    const auto show = std::exchange(TheGame::show_half, [](TheGame& half) { half.EndOfScenes(); });
    for (int half = 0; half < 2; ++half) Await(game->StartGame());
    TheGame::show_half = show;
    ASSERT_TRUE(game->IsOver());
    Enter(SceneName::MATCH);
  }
  bool IsTold(const char* dialog) { return Comes([&] { return player.Sees(dialog); }); }
};

TEST_F(AfterMatch, TellsScoreGrowthAndNumbers) {
  Play();
  ASSERT_TRUE(IsTold("LevelUpDialog/Frame"));
  Look("level_up");
  player.RunSeconds(1);
  player.Tap("LevelUpDialog/Frame/Ok");
  player.RunSeconds(0.5);
  Look("match_result");
  const GameResult& result = TheGame::Current()->match.mGameResult;
  EXPECT_EQ(player.Read("Result/Panel/Score/Ours"), std::to_string(result.playerTeamScore));
  EXPECT_EQ(player.Read("Result/Panel/Score/Theirs"), std::to_string(result.opposingTeamScore));
  EXPECT_EQ(player.Sees("Result/Panel/Win"), result.playerTeamScore > result.opposingTeamScore);

  player.Tap("Result/Stats");
  player.RunSeconds(1);
  Look("match_statistics");
  player.Tap("Stats/Right");
  Look("match_statistics_theirs");
  EXPECT_FALSE(player.Sees("Stats/Right"));
  player.Fling("Stats/Pages", {500, 0});
  player.RunSeconds(0.5);
  player.Tap("Stats/Left");
  Look("match_statistics_ratings");
  player.Tap("Stats/Advice");
  Look("match_statistics_advice");
  while (player.Sees("SecretaryDialog/Frame")) player.Tap("SecretaryDialog/Frame"), player.RunSeconds(0.5);
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_TRUE(player.Sees("Result/Next"));
  EXPECT_FALSE(player.Sees("LevelUpDialog")) << "it has been told";
}

TEST_F(AfterMatch, IsSettledOnceAndLeadsToTheNextOpponent) {
  Play();
  ASSERT_TRUE(IsTold("LevelUpDialog/Frame"));
  player.RunSeconds(1);
  player.Tap("LevelUpDialog/Frame/Ok");
  player.RunSeconds(0.5);
  const std::string opponent = player.Read("Result/Panel/Theirs/Name");
  const auto league = LeaguesDataManager::Get(3000001);
  const bool has_won = player.Sees("Panel/Win");
  const int tokens = GameStateManager::mUserData.mValue()->goal_token + (has_won ? league->award_win_goal_token : 0);
  EXPECT_GT(GameStateManager::mUserData.mValue()->supporter_cnt, 0);

  server.reset();
  player.Tap("Result/Next");
  ASSERT_TRUE(IsTold("MessageDialog/Frame"));
  Look("not_settled");
  EXPECT_FALSE(ask::waiting.is_marked());
  player.Tap("MessageDialog/Frame/Buttons/Ok");
  Serve();
  player.RunSeconds(0.5);
  player.Tap("Result/Next");
  while (Comes([&] { return player.Sees("Buttons/Ok") || player.Sees("AwardDialog/Frame/Ok") || player.Sees("Before/Start"); }) &&
         !player.Sees("Before/Start")) {
    player.RunSeconds(0.5);
    player.Tap(player.Sees("Buttons/Ok") ? "Buttons/Ok" : "AwardDialog/Frame/Ok");
    player.RunSeconds(0.5);
  }
  ASSERT_TRUE(IsAt(SceneName::MATCH));
  player.RunSeconds(1);
  Look("next_opponent");
  EXPECT_NE(player.Read("Opponent/Name"), opponent);
  EXPECT_EQ(CareerDataManager::Instance().PlayedGames(), 1);
  EXPECT_EQ(GameStateManager::mUserData.mValue()->goal_token, tokens) << "once";
  EXPECT_EQ(TheGame::Current(), nullptr);
  EXPECT_FALSE(ask::waiting.is_marked());
}

TEST_F(AfterMatch, IsSettledAlsoOnTheWayHome) {
  Play();
  ASSERT_TRUE(IsTold("LevelUpDialog/Frame"));
  player.RunSeconds(1);
  player.Tap("LevelUpDialog/Frame/Ok");
  player.RunSeconds(0.5);
  player.Tap("Home");
  const auto is_home = [] { return SceneChanger::Instance().GetNowScene() == SceneName::TOP; };
  while (Comes([&] { return player.Sees("Buttons/Ok") || player.Sees("AwardDialog/Frame/Ok") || is_home(); }) && !is_home()) {
    player.RunSeconds(0.5);
    player.Tap(player.Sees("Buttons/Ok") ? "Buttons/Ok" : "AwardDialog/Frame/Ok");
    player.RunSeconds(0.5);
  }
  EXPECT_EQ(CareerDataManager::Instance().PlayedGames(), 1);
  EXPECT_GE(GameStateManager::mUserData.mValue()->goal_token, 30u);
}

// ---- against touring clubs

struct TouringClubGone : testing_net::LegacyTest {};

TEST_F(TouringClubGone, DoesNotKeepThePlayerAtTheResult) {
  using enum Network::StatusCode;
  for (auto [status, has_left] : {std::pair(NOT_ENOUGH_MATCH_POINT, false), {CAREER_EVENT_AREA_EXPIRED, true}}) {
    Answer({Reply(static_cast<int>(status))});
    RaidReports reports("key", 3);
    const auto settling = reports.Settle();
    RunFrames([&] { return !settling.running(); });
    EXPECT_FALSE(reports.settled);
    EXPECT_EQ(reports.has_left, has_left);
  }
}

// ---- at the end of a league

struct LeagueEnd : GrownClub {
  static ResultCareerAward Star(int number, int type, int value) {
    return {.evaluation_type = number, .result_bonus_item = {{{type, value, 2}}}};
  }
  void WinLeague() {   // and go up, with a star for it and one for its area
    GoHome();
    EnterLeague();
    Await(CareerRoad::AskForLeagues(1));
    auto& career = CareerDataManager::Instance();
    for (auto& league : career.mAreaStatusResponse.leagues) if (league.id == 3000001) league.clear = 3;
    career.mResultLeagueAwards = {Star(2, 2, 1001)};
    career.mResultAreaAwards = {Star(1, 2, 1002)};
    career.mNextMatchUser.reset();
    career.mIsLeagueResult = career.mIsResultRanking = career.m_isPromoted = true;
    career.mUserCareerLeagueResult->ranking = 1;
    career.m_getRankUpAward = 12;
    Enter(SceneName::LEAGUE_PROMOTION_RESULT);
  }
  static bool IsCelebrated() {
    auto* ceremony = engine::FindComponent<ChampionshipController>();
    return ceremony && ceremony->State() == ChampionshipController::STATE::A_PART;
  }
  void HearOut(const std::string& name) {
    ASSERT_TRUE(Comes([&] { return player.Sees("SecretaryWindow"); }));
    player.RunSeconds(2);
    Look(name);
    const std::string ok = "SecretaryWindow/Frame/Ok";
    player.Tap(player.Sees(ok) ? ok : "SecretaryWindow/Frame");
    player.RunSeconds(0.5);
  }
};

TEST_F(LeagueEnd, ShowsStarsAndPrizesThenTheFinalTable) {
  WinLeague();
  Look("promotion");
  player.Tap("Panel/Ok");
  player.RunSeconds(0.5);
  Look("promotion_tokens");
  player.Tap("MessageDialog/Frame/Buttons/Ok");
  ASSERT_TRUE(Comes(IsCelebrated)) << "for the first";
  player.RunSeconds(2);
  Look("league_ceremony");
  player.Tap("Controls/Safe/Skip");
  ASSERT_TRUE(Comes([&] { return player.Sees("Result/Panel/Ok"); }));
  Look("league_result");
  player.Tap("Result/Panel/Ok");
  HearOut("league_prizes");
  ASSERT_TRUE(Comes([&] { return player.Sees("Result/Panel"); }));
  player.Run(2);
  EXPECT_FALSE(player.Sees("Result/Panel/Ok"));
  player.Tap("Result/Panel");
  player.Run(2);
  ASSERT_TRUE(player.Sees("Result/Panel/Ok")) << "a touch brings all stars";
  Look("area_result");
  player.Tap("Result/Panel/Ok");
  HearOut("area_prizes");
  ASSERT_TRUE(Comes([&] { return player.Sees("Table/Own/Ok"); }));
  Look("final_table");
}

TEST_F(LeagueEnd, IsHeardOutWithTheBackKeyAlone) {
  SaveDataManager::Data().m_ReviewRequestData.m_isDisplayData.fill(true);
  WinLeague();
  bool is_celebrated = false;
  EXPECT_TRUE(Comes([&] {
    player.RunSeconds(0.5);
    is_celebrated |= IsCelebrated();
    if (!player.Sees("Table/Own/Ok")) player.Back();
    return player.Sees("Table/Own/Ok");
  })) << Told();
  EXPECT_TRUE(is_celebrated);
}

TEST_F(LeagueEnd, AsksWhetherTheGameIsFunBeforeTheCupIsLifted) {
  GoHome();
  EnterLeague();
  CareerDataManager::Instance().m_isPromoted = true;
  Enter(SceneName::LEAGUE_PROMOTION_RESULT);
  engine::FindComponent<LeaguePromotionResult>()->e_showReviewMinLeagueId = 0;
  ReviewRequester::Page() = "https://store.example/scarf/review";
  player.Tap("Panel/Ok");
  WaitForText("good time");
  ReviewRequester::Page() = "none";
  player.RunSeconds(1);
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::LEAGUE_PROMOTION_RESULT);
  player.Tap("MessageDialog/Frame/Buttons/No");
  EXPECT_TRUE(Comes([] { return SceneChanger::Instance().GetNowScene() != SceneName::LEAGUE_PROMOTION_RESULT; }));
}

}  // namespace game

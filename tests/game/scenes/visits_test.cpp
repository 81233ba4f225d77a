// Whoever looks at a club's line-up, his own or another one's, comes back to what he has left: wherever he was.
#include "game/app/career/career_data_manager.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/session/team_manager.h"
#include "tests/game/scenes/skipped_match.h"

namespace game {

struct Visits : SkippedMatch {
  static constexpr int kOther = 7;
  void OpenPage(bool is_own) {
    is_own ? ask::club.open_own() : ask::club.open_other(kOther);
    ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation/Window") && !ask::waiting.is_busy(); })) << Told();
    player.RunSeconds(0.5);
  }
  void PressLineUp() { player.Tap("ClubInformation/Window/Frame/List/Content/Basic/LineUp"); }
  void ClosePage() {
    player.RunSeconds(0.5);
    player.Back();
    ASSERT_TRUE(Comes([this] { return !player.Sees("ClubInformation"); }));
    player.RunSeconds(0.5);
  }
  // To the line-up and back, and to the club's own one.
  void LookAround(const std::function<void(bool is_own)>& there = [](bool) {}) {
    const SceneName here = SceneChanger::Instance().GetNowScene();
    const auto mode = GameStateManager::mGameMode;
    for (bool is_own : {false, true}) {
      SCOPED_TRACE(is_own ? "the own club's" : "another club's");
      ASSERT_NO_FATAL_FAILURE(OpenPage(is_own));
      PressLineUp();
      ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
      player.RunSeconds(0.5);
      EXPECT_EQ(engine::FindComponent<FormationEditMenu>()->type(), is_own ? FormationMenu::Type::EDIT : FormationMenu::Type::SURVEY);
      there(is_own);
      player.Back();
      ASSERT_TRUE(IsAt(here)) << Told();
      ASSERT_NO_FATAL_FAILURE(ClosePage());
      EXPECT_EQ(GameStateManager::mGameMode, mode);
      EXPECT_FALSE(TeamManager::mOtherClubInfo);
    }
  }
  void KickOff() {
    player.RunSeconds(1);
    player.Tap("Start/Button");
  }
  void PlayToHalfTime() {
    player.Tap("Before/Start");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    KickOff();
    SkipHalf(SceneName::FORMATION);
  }
};

TEST_F(Visits, LeaveTheMatchBehindThemAlone) {
  GoToMatch();
  const std::string rival = player.Read("Opponent/Name");
  ASSERT_NO_FATAL_FAILURE(LookAround());
  EXPECT_EQ(player.Read("Opponent/Name"), rival);
  Look("before_match_after_visits");
  PlayToHalfTime();

  const auto game = TheGame::Current();
  for (bool is_own : {false, true}) {   // there, his line-up is open already
    ASSERT_NO_FATAL_FAILURE(OpenPage(is_own));
    PressLineUp();
    player.RunSeconds(0.5);
    if (is_own) EXPECT_FALSE(player.Sees("ClubInformation")) << "his line-up lies behind it";
    else EXPECT_TRUE(player.Sees("Toasts/Toast"));
    if (!is_own) ASSERT_NO_FATAL_FAILURE(ClosePage());
  }
  EXPECT_EQ(TheGame::Current(), game);
  EXPECT_EQ(TeamManager::GetInstance().mOpposingTeam, game->match.mOpposingTeam);
  KickOff();
  SkipHalf(SceneName::MATCH);

  // Full time: what it was worth is told once, and "Next" settles it.
  player.RunSeconds(1);
  if (player.Sees("LevelUpDialog/Frame/Ok")) player.Tap("LevelUpDialog/Frame/Ok"), player.RunSeconds(1);
  const std::string score = player.Read("Result/Panel/Score/Ours") + player.Read("Result/Panel/Score/Theirs");
  const auto& striker = *game->match.mPlayerTeam->mFieldPlayers.back();
  const auto nickname = [&]() -> std::string& { return TeamManager::GetOwnedFootballer(striker)->other_user_footballer_name; };
  ASSERT_NO_FATAL_FAILURE(LookAround([&](bool is_own) { if (is_own) nickname() = "Kettle"; }));   // as in his profile
  Look("full_time_after_visits");
  EXPECT_FALSE(player.Sees("LevelUpDialog")) << "it has been told";
  EXPECT_EQ(nickname(), "Kettle") << "what was done there holds";
  EXPECT_EQ(player.Read("Result/Panel/Score/Ours") + player.Read("Result/Panel/Score/Theirs"), score);
  EXPECT_EQ(TheGame::Current(), game);
  player.Tap("Result/Stats");
  player.RunSeconds(1);
  Look("statistics_after_visits");
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Result/Next");
  ASSERT_TRUE(Comes([&] {
    for (const char* ok : {"Buttons/Ok", "AwardDialog/Frame/Ok"}) if (player.Sees(ok)) player.RunSeconds(0.5), player.Tap(ok), player.RunSeconds(0.5);
    return !TheGame::Current();
  })) << Told();
  EXPECT_EQ(CareerDataManager::Instance().PlayedGames(), 1);
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << "and the next opponent waits";
}

// From full time he goes wherever he likes: the match is settled first.
TEST_F(Visits, ToTheShopSettleTheMatch) {
  GoToMatch();
  PlayToHalfTime();
  KickOff();
  SkipHalf(SceneName::MATCH);
  player.RunSeconds(1);
  if (player.Sees("LevelUpDialog/Frame/Ok")) player.Tap("LevelUpDialog/Frame/Ok"), player.RunSeconds(1);
  player.Tap("Status/Tokens");
  ASSERT_TRUE(Comes([&] {
    for (const char* ok : {"Buttons/Ok", "AwardDialog/Frame/Ok"}) if (player.Sees(ok)) player.RunSeconds(0.5), player.Tap(ok), player.RunSeconds(0.5);
    return SceneChanger::Instance().GetNowScene() == SceneName::ITEM_SHOP;
  })) << Told();
  EXPECT_EQ(CareerDataManager::Instance().PlayedGames(), 1);
  EXPECT_FALSE(TheGame::Current());
}

TEST_F(Visits, LeadBackToTheSamePage) {
  GoHome();
  Enter(SceneName::PLAYER_LIST);
  player.RunSeconds(0.5);
  player.Tap("Right/ClubHouse");
  ASSERT_TRUE(Comes([this] { return player.Sees("List/Nobody"); }));
  ASSERT_NO_FATAL_FAILURE(LookAround());
  EXPECT_TRUE(player.Sees("List/Nobody")) << "nobody stays in the club house";
  player.Tap("Tabs/Kits");
  ASSERT_NO_FATAL_FAILURE(LookAround());
  EXPECT_EQ(player.Read("Header/Safe/Title"), "Kits");

  Enter(SceneName::PVP_LEADER_BOARD_SCENE);
  player.RunSeconds(0.5);
  player.Tap("Tabs/Second");
  ASSERT_TRUE(Comes([] { return !ask::waiting.is_busy(); }));
  ASSERT_NO_FATAL_FAILURE(LookAround());
  Look("leader_board_after_visits");
  EXPECT_TRUE(player.Sees("Safe/AllTime"));

  Enter(SceneName::PVP_TOURNAMENT_DETAILS);
  player.RunSeconds(0.5);
  player.Tap("Right/Schedule");
  ASSERT_NO_FATAL_FAILURE(LookAround());
  EXPECT_TRUE(player.Sees("Safe/Coming"));
  ASSERT_NO_FATAL_FAILURE(OpenPage(true));
  PressLineUp();
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  player.RunSeconds(0.5);
  player.Tap("Right/Home");
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  Enter(SceneName::PVP_TOURNAMENT_DETAILS);
  EXPECT_TRUE(player.Sees("Safe/Entry")) << "whoever has gone home begins anew";
}

TEST_F(Visits, LeadBackToEveryScreen) {
  GoHome();
  for (SceneName screen : {SceneName::CUP, SceneName::DAILY_TRAINING, SceneName::PLAYER_LIST}) {
    SCOPED_TRACE(std::string(SCENE_NAME_TBL[int(screen)]));
    Enter(screen);
    player.RunSeconds(0.5);
    ASSERT_NO_FATAL_FAILURE(LookAround());
  }
}

}  // namespace game

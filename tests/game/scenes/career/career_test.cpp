// Career as a player sees it. With PICTURES=/some/folder its pictures stay there.
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/app/match/raid_reports.h"
#include "game/app/match/the_game.h"
#include "game/models/opponent_data.h"
#include "game/platform/sound.h"
#include "game/render/avatar/portrait.h"
#include "game/scenes/career/ceremony/championship_controller.h"
#include "game/session/team_manager.h"
#include "game/stage/stadium_manager.h"
#include "game/ui/career/raid_battle_log_window.h"
#include "game/ui/rewards/award_dialog.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct AwayDays : GrownClub {
  static CareerDataManager& career() { return CareerDataManager::Instance(); }
  void SetUp() override {
    GrownClub::SetUp();
    GoHome();
  }
  void TearDown() override { CareerDataManager::Forget(); }
  bool Shows(const std::string& name) {   // first, and everything stands still
    return Comes([&] { return player.Sees("Words/Name") && !player.Sees("Lists/Mask") && player.Read("Words/Name") == name; });
  }
  void OpenLeagues() {
    ask::menu.press_career();
    ASSERT_TRUE(IsAt(SceneName::CAREER));
    ASSERT_TRUE(Shows("Home Steps"));
    Look("career_areas");
    player.Tap("Head/ChooseOpen");
    ASSERT_TRUE(Shows("Allotment League"));
    Look("career_leagues");
  }
  void VisitOneOf(const std::vector<LeagueRanking>& table) {   // looks at its line-up, and comes back
    const std::string rival = table.at(1).club_name;
    player.Tap("Table/List/Content/" + rival);
    ASSERT_TRUE(Comes([&] { return player.Sees("ClubInformation") && !ask::waiting.is_busy(); })) << Told();
    Look("league_rival");
    EXPECT_EQ(player.Read("ClubInformation/Window/Frame/List/Content/Basic/Name/View"), rival);
    player.Tap("Basic/LineUp");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    player.RunSeconds(0.5);
    player.Back();
    ASSERT_TRUE(IsAt(SceneName::CAREER)) << Told();
    player.RunSeconds(0.5);
    player.Back();
    player.RunSeconds(0.5);
    EXPECT_FALSE(player.Sees("ClubInformation"));
  }
  using GrownClub::Enter;
  void Enter() {
    player.Tap("Head/ChooseOpen");
    WaitForText("Enter Allotment League?");
    player.Tap("Yes");
    ASSERT_TRUE(IsAt(SceneName::MATCH));
  }
};

TEST_F(AwayDays, LeadIntoALeagueAndFromThereToTheMatchScreen) {
  OpenLeagues();
  Enter();
  ASSERT_TRUE(career().mOpponentData);
  EXPECT_EQ(career().mOpponentData->user.club_name, career().mNextMatchUser->club_name);
  Enter(SceneName::TOP);

  ask::menu.press_career();   // it offers to go on, and shows how the club stands
  WaitForText("You’re still playing in Allotment League");
  Look("career_carry_on");
  player.Tap("No");
  player.RunSeconds(0.5);
  player.Tap("Finds/Look");
  ASSERT_TRUE(Comes([this] { return player.Sees("Situation"); }));
  EXPECT_EQ(player.Read("Situation/Heading"), "Home Steps, Allotment League: match 1 of 7");
  Look("league_situation");
  player.Tap("Situation/Right/All");
  player.RunSeconds(0.5);
  Look("league_prizes");
  player.Tap("MissionAwardDialog/Frame/Ok");
  player.RunSeconds(0.5);
  player.Tap("Left/Ways/Table");
  ASSERT_TRUE(Comes([this] { return player.Sees("Table/List"); }));
  Look("league_table");
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Situation/Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH));
}

// Nothing has been played there yet.
TEST_F(AwayDays, LeadToALineUpForTheLeaguesPitchAndBack) {
  EnterLeague();
  ask::menu.press_career();
  WaitForText("You’re still playing in Allotment League");
  player.Tap("No");
  player.RunSeconds(0.5);
  player.Tap("Finds/Look");
  ASSERT_TRUE(Comes([this] { return player.Sees("Situation"); }));
  const auto& own = *TeamManager::GetInstance().mPlayerTeam;
  const int at_home = own.mTotalParameter;
  player.Tap("Situation/LineUp");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  player.RunSeconds(0.5);
  Look("league_line_up");
  EXPECT_GT(own.mTotalParameter, at_home) << "its pitch helps some of them";
  player.Tap("Left/Formation");
  player.RunSeconds(0.5);
  Look("league_formations");
  EXPECT_EQ(TeamManager::GetInstance().GetFieldEffectGroupId(), 21);
  player.Back();
  player.RunSeconds(0.6);
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::CAREER)) << Told();
  EXPECT_EQ(player.Read("Situation/Heading"), "Home Steps, Allotment League: match 1 of 7") << "he is back where he left it";
  EXPECT_EQ(own.mTotalParameter, at_home);
}

// A question would lie over the club's page, to which he comes back first.
TEST_F(AwayDays, WaitAsTheyAreDuringALookAtALineUp) {
  EnterLeague();
  ask::menu.press_career();
  WaitForText("You’re still playing in Allotment League");
  player.Tap("No");
  ASSERT_TRUE(Shows("Allotment League"));
  player.Back();
  ASSERT_TRUE(Shows("Home Steps"));
  ask::club.open_own();
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation/Window") && !ask::waiting.is_busy(); })) << Told();
  player.RunSeconds(0.5);
  player.Tap("Basic/LineUp");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  player.RunSeconds(0.5);
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::CAREER)) << Told();
  player.RunSeconds(2);
  EXPECT_EQ(Told(), "");
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("ClubInformation"));
  EXPECT_TRUE(Shows("Home Steps")) << "the areas, as before";
}

TEST_F(AwayDays, EndALeagueWithItsTableAndThenAtHome) {
  OpenLeagues();
  Enter();
  career().mNextMatchUser.reset();   // all matches are over
  CareerRoad::GoOn();
  ASSERT_TRUE(IsAt(SceneName::CAREER));
  ASSERT_TRUE(player.Sees("Table/Own/Ok"));
  Look("league_final_table");
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_TRUE(player.Sees("Table/Own/Ok")) << "one reads it first";
  VisitOneOf(career().mLeagueRanking);
  ASSERT_TRUE(player.Sees("Table/Own/Ok")) << "it is still the last one";
  player.Tap("Table/Own/Ok");
  EXPECT_TRUE(IsAt(SceneName::TOP));
}

// He has gone home from a rival's line-up, and not by the table's button.
TEST_F(AwayDays, ShowAFinalTableAtOneVisitOnly) {
  OpenLeagues();
  Enter();
  career().mNextMatchUser.reset();   // all matches are over
  CareerRoad::GoOn();
  ASSERT_TRUE(IsAt(SceneName::CAREER));
  ASSERT_TRUE(player.Sees("Table/Own/Ok"));
  player.RunSeconds(0.5);
  player.Tap("Table/List/Content/" + career().mLeagueRanking.at(1).club_name);
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation") && !ask::waiting.is_busy(); })) << Told();
  player.RunSeconds(0.5);
  player.Tap("Basic/LineUp");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  Enter(SceneName::TOP);
  ask::menu.press_career();
  ASSERT_TRUE(IsAt(SceneName::CAREER)) << Told();
  EXPECT_TRUE(Shows("Allotment League")) << "he can go on";
}

TEST_F(AwayDays, ShowWhatThereWasToWin) {
  AwardDialog::Awards awards;
  for (AwardItem award : {AwardItem{2, 3001, 1}, {1, 12, 5}, {5, 2, 1}, {4, 101, 1}, {2, 1, 5000}})
    awards.push_back({award, award.target_type == 1});
  AwardDialog::Open("For you", "The league sent these over.", awards, {});
  EXPECT_TRUE(Comes([this] { return player.Find("AwardDialog").GetBelow<Portrait>(false)->IsShown(); }));
  Look("awards");
  EXPECT_EQ(player.Read("Panel/Name"), "Scout ticket");
  player.Tap("AwardDialog/Frame/Ok");
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("AwardDialog"));
}

// After a cup's final. Nobody but the first holds a trophy.
struct Ceremonies : AwayDays, testing::WithParamInterface<int> {};

TEST_P(Ceremonies, ShowMedalsAndThenTheBoard) {
  const int place = GetParam();
  bool has_ended = false;
  auto* ceremony = ChampionshipController::Open({.place = place, .stadium_id = 8, .cup_name = "Harbour Cup"}, {engine::kAlways, [&] { has_ended = true; }});
  ceremony->m_a_part->eTotalTime = 2;
  Sound::StopSe();
  ASSERT_TRUE(Comes([] { return Sound::IsPlaySe(); }));
  EXPECT_FALSE(Sound::IsPlayBgm()) << "the band waits for the end of the peal";
  const auto reaches = [&](ChampionshipController::STATE state) { return Comes([&] { return ceremony->State() == state; }); };
  ASSERT_TRUE(reaches(ChampionshipController::STATE::A_PART));
  EXPECT_FALSE(player.Sees("Buttons/Game")) << "the screen beneath is hidden";
  player.RunSeconds(1.2);
  EXPECT_TRUE(Sound::IsPlayBgm());
  Look("ceremony_" + std::to_string(place));
  EXPECT_EQ(ceremony->m_a_part->eTrophy->active(), place == 1);
  EXPECT_TRUE(ceremony->m_a_part->eMedal[10]->active());
  ASSERT_TRUE(reaches(ChampionshipController::STATE::B_PART));
  ASSERT_TRUE(Comes([&] { return player.Sees("Board/Cup"); }));
  player.RunSeconds(0.5);
  Look("ceremony_board_" + std::to_string(place));
  EXPECT_EQ(player.Read("Board/Cup"), "Harbour Cup");
  EXPECT_EQ(ceremony->m_b_part->eConfetti[0]->active(), place == 1);
  player.Tap("Controls/Safe/Skip");
  ASSERT_TRUE(Comes([&] { return has_ended; }));
  EXPECT_TRUE(Comes([&] { return player.Sees("Buttons/Game"); }));
  EXPECT_FALSE(StadiumManager::GetStadiumObj());
}
INSTANTIATE_TEST_SUITE_P(, Ceremonies, testing::Values(1, 2));

TEST(CeremonySlots, BeginWithTheCaptain) {
  for (int captain : {-1, 0, 7}) {
    const std::vector<int> slots = DrawChampionshipSlots(captain);
    EXPECT_EQ(std::set(slots.begin(), slots.end()).size(), 11u);
    if (captain >= 0) EXPECT_EQ(slots[0], captain);
  }
}

// Touring clubs that the server knows of. Each month another one tours.
struct TouringClubs : AwayDays {
  static constexpr int kOfSeptember = 21, kOfJanuary = 13;
  void SetUp() override {
    GrownClub::SetUp();
    GoTo("2027-09-12 12:00:00");
    GoHome();
  }
  int64_t Now() { return int64_t(GameTime::GetCurrentTime()); }
  void Meet(int from, int to, int64_t stays_until) {
    ChangeClub(*this, [&](server::Call& call) {
      for (int club = from; club <= to; ++club)
        call.db.Run("REPLACE INTO progress(user_id, kind, id, record) VALUES(?, 3, ?, ?)", call.user, club,
                    R"({"level":7,"win":2,"lose":1,"draw":0,"league_id":3000001,"drops":"10010","stays_until":)" +
                        std::to_string(stays_until) + "}");
    });
  }
  void PlayUnseen() {
    auto game = TheGame::Current();
    const auto show = std::exchange(TheGame::show_half, [](TheGame& half) { half.EndOfScenes(); });
    for (int half = 1; half <= 2; ++half) {
      const auto playing = game->StartGame();
      EXPECT_TRUE(Comes([&] { return !playing.running(); }));
    }
    TheGame::show_half = show;
    auto reports = std::dynamic_pointer_cast<RaidReports>(game->reports);
    ASSERT_TRUE(reports && reports->changed) << "the server knows of both halves";
    EXPECT_GT(game->match.mWinExp, 0);
    const auto settling = reports->Settle();
    EXPECT_TRUE(Comes([&] { return !settling.running(); }));
    EXPECT_TRUE(reports->settled);
  }
};

TEST_F(TouringClubs, AreRememberedPageByPage) {
  Meet(1, 12, 0);
  RaidBattleLogWindow::Open("MSG_LEGENDLIST_T_LEAGUEHEADLINE", {}, 3000001);
  ASSERT_TRUE(Comes([this] { return player.Sees("TouringClubs/Safe/Pages/Next"); }));
  EXPECT_EQ(player.Read("Pages/Number"), "1 / 2");
  Look("touring_clubs");
  player.Tap("TouringClubs/Safe/List/Content/Row");
  EXPECT_TRUE(Comes([this] { return player.Sees("Toasts/Toast"); })) << "nothing can be won against them: a tap is told so";
  player.Tap("Pages/Next");
  ASSERT_TRUE(Comes([this] { return player.Sees("Pages/Previous"); }));
  EXPECT_EQ(player.Read("Pages/Number"), "2 / 2");
  EXPECT_FALSE(player.Sees("Pages/Next"));
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("TouringClubs"));

  RaidBattleLogWindow::Open("MSG_LEGENDLIST_T_LEAGUEHEADLINE", {}, 3000002);
  ASSERT_TRUE(Comes([this] { return player.Sees("TouringClubs/Safe/Nobody"); }));
  EXPECT_EQ(player.Read("Pages/Number"), "1 / 1");
}

TEST_F(TouringClubs, StayForAMatch) {
  Meet(kOfSeptember, kOfSeptember, Now() + 2500);
  engine::Preferences::SetInt("debug_raid", 1);
  Enter(SceneName::CAREER);
  ASSERT_TRUE(Comes([this] { return player.Sees("Raid/Club/Name") && !player.Read("Raid/Club/Name").empty(); }));
  const auto club = CareerRaidsDataManager::Get(kOfSeptember);
  EXPECT_EQ(player.Read("Raid/Club/Name"), club->club_name);
  EXPECT_EQ(player.Read("Raid/Next/Condition"), "Wins to go: 1");
  EXPECT_TRUE(Comes([this] { return player.Find("Raid/Star").Get<Portrait>()->IsShown(); }));
  Look("raid");
  player.Tap("Raid/LineUp");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  player.RunSeconds(0.5);
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::CAREER)) << "they are still in town";
  player.RunSeconds(0.6);
  player.Tap("Raid/Ready");
  ASSERT_TRUE(IsAt(SceneName::MATCH));
  EXPECT_EQ(career().mNpcOpponent->club_name, club->club_name);
  EXPECT_EQ(career().GetNpcClubStatus().club_power, 4000 + 300 * 7);
  EXPECT_EQ(career().mOpponentData->userFootballers.size(), 11u);
  player.RunSeconds(1);   // the curtain goes up
  player.Tap("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION));
  PlayUnseen();
  Enter(SceneName::MATCH);
  ASSERT_TRUE(Comes([this] { return player.Sees("LevelUpDialog/Frame"); }));
  player.RunSeconds(1);
  player.Tap("LevelUpDialog/Frame/Ok");
  player.RunSeconds(0.5);
  Look("raid_result");
  player.Tap("Result/Next");
  const auto is_away = [] { return SceneChanger::Instance().GetNowScene() == SceneName::CAREER && !SceneChanger::Instance().IsSceneChanging(); };
  while (Comes([&] { return player.Sees("AwardDialog/Frame/Ok") || is_away(); }) && !is_away()) {
    player.RunSeconds(0.5);
    player.Tap("AwardDialog/Frame/Ok");
    player.RunSeconds(0.5);
  }
  EXPECT_FALSE(TheGame::Current());
  Look("after_the_raid");
}

// Its place in town was kept for longer than its tour.
TEST_F(TouringClubs, PlayNobodyOnceTheirTourIsOver) {
  Meet(kOfJanuary, kOfJanuary, Now() + 2500);
  engine::Preferences::SetInt("debug_raid", 1);
  Enter(SceneName::CAREER);
  ASSERT_TRUE(Comes([this] { return player.Sees("Raid/Club/Name") && !player.Read("Raid/Club/Name").empty(); }));
  player.RunSeconds(0.6);   // the curtain goes up
  player.Tap("Raid/Ready");
  WaitForText("Their bus has just left.\nThere’ll be another one.");
  player.Tap("Ok");
  ASSERT_TRUE(Shows("Home Steps")) << "one can choose again";
  Look("after_the_tour");
  EXPECT_FALSE(player.Sees("Raid/Club/Name"));
  EXPECT_TRUE(Comes([] { return !career().mCareerStatusResponse.mChallengeRaid; }));
}

// After its first scout, a new club is one tap away from each next step.
struct FirstTrip : GrownClub {
  void TearDown() override { CareerDataManager::Forget(); }
  void Reach(TutorialData::Define::EventFlag step) {
    auto& steps = SaveDataManager::Data().m_TutorialEventData;
    steps.SetEventFlag(step);
    ASSERT_TRUE(Comes([save = TutorialData::SendUserSaveData(steps)] { return save.finished(); }));
  }
};

TEST_F(FirstTrip, LeadsFromHomeToTheFirstMatchTapByTap) {
  OpenGame();
  tour.GoToClub();
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));
  DialogManager::Instance().AllClose();
  Reach(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_PLAY_GACHA);
  Enter(SceneName::OTHERS);
  Enter(SceneName::TOP);
  Look("first_trip_home");
  player.Tap("Buttons/Game");
  player.RunSeconds(1);
  Look("first_trip_game");
  player.Tap("Tiles/Away");
  ASSERT_TRUE(IsAt(SceneName::CAREER));
  ASSERT_TRUE(Comes([this] { return player.Sees("Body/Finger") && !player.Sees("Lists/Mask"); }));
  Look("first_trip_league");
  player.Tap("Head/ChooseOpen");
  ASSERT_TRUE(IsAt(SceneName::MATCH));
  EXPECT_EQ(CareerDataManager::Instance().GetLeagueId(), 3000001);
}

}  // namespace game

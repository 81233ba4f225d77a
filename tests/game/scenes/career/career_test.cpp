// Career as a player sees it. With PICTURES=/some/folder its pictures stay there.
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/scenes/career/career_entry.h"
#include "game/team/opponent_data.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct AwayDays : GrownClub {
  static CareerDataManager& career() { return CareerDataManager::Instance(); }
  void SetUp() override {
    GrownClub::SetUp();
    GoHome();
  }
  bool Shows(const std::string& name) {
    return Comes([&] { return player.Sees("Content/Entry") && player.Read("Content/Entry/Content/Name") == name; });
  }
  void OpenLeagues() {
    ask::menu.press_career();
    ASSERT_TRUE(IsAt(SceneName::CAREER));
    ASSERT_TRUE(Shows("Home Steps"));
    Look("career_areas");
    player.Tap("Content/Entry");
    ASSERT_TRUE(Shows("Allotment League"));
    Look("career_leagues");
  }
  void Enter() {
    player.Tap("Content/Entry");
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
  GrownClub::Enter(SceneName::TOP);

  ask::menu.press_career();   // it offers to go on, and shows how the club stands
  WaitForText("You’re still playing in Allotment League");
  Look("career_carry_on");
  player.Tap("No");
  player.RunSeconds(0.5);
  player.Tap("UnderWay/Look");
  ASSERT_TRUE(Comes([this] { return player.Sees("Situation"); }));
  EXPECT_EQ(player.Read("Situation/Heading"), "Home Steps, Allotment League: match 1 of 7");
  Look("league_situation");
  player.Tap("Situation/Right/All");
  player.RunSeconds(0.5);
  Look("league_prizes");
  player.Tap("MissionAwardDialog/Frame/Ok");
  player.RunSeconds(0.5);
  player.Tap("Situation/Left/Table");
  ASSERT_TRUE(Comes([this] { return player.Sees("Table/List"); }));
  Look("league_table");
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Situation/Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH));
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

// After its first scout, a new club is one tap away from each next step.
struct FirstTrip : GrownClub {
  void Reach(TutorialData::Define::EventFlag step) {
    auto& steps = SaveDataManager::Data().m_TutorialEventData;
    steps.SetEventFlag(step);
    steps.SendUserSaveData({});
    ASSERT_TRUE(Comes([&] { return steps.IsEndSendUserSaveData(); }));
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
  player.Tap("GameSubMenu/Career");
  ASSERT_TRUE(IsAt(SceneName::CAREER));
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry/Finger"); }));
  Look("first_trip_league");
  player.Tap("Content/Entry");
  ASSERT_TRUE(IsAt(SceneName::MATCH));
  EXPECT_EQ(CareerDataManager::Instance().GetLeagueId(), 3000001);
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game

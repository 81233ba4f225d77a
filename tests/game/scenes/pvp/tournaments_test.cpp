// Tournaments as a player sees them, from the first look to the table of his group. The tables' dates stay: the server's
// clock moves. With PICTURES=/some/folder the pictures stay there.
#include "game/data/date_text.h"
#include "game/scenes/pvp/tournament_list.h"
#include "game/ui/widgets/ui_button.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct TournamentScreens : GrownClub {
  const std::string first = "View/Content/Tournament(Clone)/";
  int64_t ahead = 0;   // of the server's clock
  void GoTo(std::string_view moment) {
    const int64_t wanted = *ParseDateTime(moment) - time(nullptr);
    server->MoveClock(wanted - std::exchange(ahead, wanted));
  }
  void RaiseClub() {
    server->RaiseClubs(5);
    GameStateManager::mUserData.mValue()->level = 5;
  }
  void OpenTournaments() {
    ask::menu.press_pvp();
    ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();
  }
  void Press(const std::string& button) {
    player.RunSeconds(0.5);
    player.Tap(button);
  }
  void Agree(const std::string& question) {
    WaitForText(question);
    Press("Yes");
  }
  std::string FirstOf(const std::string& list) { return player.Read(list + "/" + first + "Facts/Title/Name"); }
};

// The Long Weekend costs 30 tokens, which every new club has, and takes any line-up.
TEST_F(TournamentScreens, LeadOnceIntoATournamentAndToItsTableWhenItIsOn) {
  GoTo("2027-07-15 12:00:00");
  GoHome();
  ask::menu.press_pvp();
  player.RunSeconds(4);   // and what the player was told has gone
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::TOP) << "it isn't open to new clubs";
  RaiseClub();
  OpenTournaments();
  Look("tournaments");
  ASSERT_EQ(FirstOf("Open"), "The Long Weekend");
  player.Tap("Open/" + first + "Buttons/Prizes");
  Look("tournament_prizes");
  player.Back();

  player.RunSeconds(0.5);
  auto& panel = *player.Find("Open/" + first + "Buttons").GetAbove<PvpTournamentPanelBase>();
  for (int press : {1, 2}) panel.ClickPanel();
  Agree("The Long Weekend");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << "one press has been enough";
  Look("tournament_line_up");
  Press("Start/Button");
  Agree("Enter the tournament with this line-up?");
  Agree("It costs 30 goal tokens");
  WaitForText("You’re signed up for The Long Weekend");
  EXPECT_EQ(GameStateManager::mUserData.mValue()->goal_token, 0);
  Press("Ok");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();
  EXPECT_EQ(FirstOf("Open"), "Three Left Behind") << "one enters once";
  Press("Tabs/Second");
  player.RunSeconds(0.5);
  EXPECT_EQ(FirstOf("Entered"), "The Long Weekend");
  Look("tournaments_entered");

  GoTo("2027-07-18 12:00:00");
  Press("Right/Enter");   // the server tells the time, and the screen counts anew
  ASSERT_TRUE(Comes([&] { return player.Find("Right/Play").Get<UiButton>()->interactable; }));
  Press("Right/Home");
  Agree("Your tournament is on");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS));
  Press("Right/Play");
  ASSERT_TRUE(IsAt(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY)) << Told();
  Look("tournament_table");
  Press("Right/Home");
  ASSERT_TRUE(IsAt(SceneName::TOP));
  player.RunSeconds(1);
  EXPECT_EQ(Told(), "") << "one invitation is enough";
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

TEST_F(TournamentScreens, LeadToTheTitleWhenNoServerAnswers) {
  GoHome();
  RaiseClub();
  server.reset();
  SceneChanger::Instance().SceneChange(SceneName::PVP_TOURNAMENT_DETAILS, true);
  ASSERT_TRUE(Comes([] { return DialogManager::Instance().IsExistErrorDialog(); }));
  player.RunSeconds(1);
  player.Tap("Ok");
  EXPECT_TRUE(IsAt(SceneName::TITLE));
}

}  // namespace game

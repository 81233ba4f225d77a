// Tournaments as a player sees them, from the first look to the table of his group.
#include "engine/testing/reading.h"
#include "game/scenes/pvp/tournament_list.h"
#include "game/session/team_manager.h"
#include "game/ui/widgets/ui_button.h"
#include "tests/game/scenes/pvp/tournament_days.h"

namespace game {

struct TournamentScreens : TournamentDays {
  const std::string first = "View/Content/Tournament(Clone)/";
  void Press(const std::string& button) {
    player.RunSeconds(0.5);
    player.Tap(button);
  }
  std::string FirstOf(const std::string& list) { return player.Read(list + "/" + first + "Facts/Title/Name"); }
};

// The Long Weekend costs 30 tokens, which every new club has, and takes any line-up.
TEST_F(TournamentScreens, LeadOnceIntoATournamentAndToItsTableWhenItIsOn) {
  MoveTo("2027-07-15 12:00:00");
  GoHome();
  const int enough = std::exchange(GameStateManager::mUserData.mValue()->level, 1);
  ask::menu.press_pvp();
  player.RunSeconds(4);   // and what the player was told has gone
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::TOP) << "it isn't open to new clubs";
  GameStateManager::mUserData.mValue()->level = enough;
  ask::menu.press_pvp();
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();
  Look("tournaments");
  ASSERT_EQ(FirstOf("Open"), "The Long Weekend");
  player.Tap("Open/" + first + "Corner/Rules");
  Look("tournament_pitch");
  EXPECT_TRUE(player.Sees("Rules/Frame/RulesPage/Content/Pitch")) << "it has one without a rule, too";
  player.Back();
  player.Tap("Open/" + first + "Prizes");
  Look("tournament_prizes");
  player.Back();

  Press("Safe/Filter");
  Press("FilterWindow/Frame/Column/Rules/Formation");
  Press("FilterWindow/Frame/Ok");
  ASSERT_TRUE(Comes([&] { return FirstOf("Open") == "Three Left Behind"; }));
  Press("Safe/Filter");
  Press("FilterWindow/Frame/Ok");
  ASSERT_TRUE(Comes([&] { return FirstOf("Open") == "The Long Weekend"; })) << "it opens with nothing chosen";

  player.RunSeconds(0.5);
  auto& panel = *player.Find("Open/" + first + "Prizes").GetAbove<PvpTournamentPanelBase>();
  panel.ClickPanel();
  panel.ClickPanel();
  Answer("The Long Weekend", "Yes");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << "one press has been enough";
  Look("tournament_line_up");
  Press("Start/Button");
  Answer("Enter the tournament with this line-up?", "Yes");
  Answer("It costs 30 goal tokens", "Yes");
  WaitForText("You’re signed up for The Long Weekend");
  EXPECT_EQ(GameStateManager::mUserData.mValue()->goal_token, 0);
  Press("Ok");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();
  EXPECT_EQ(FirstOf("Open"), "Three Left Behind") << "one enters once";
  Press("Tabs/Second");
  player.RunSeconds(0.5);
  EXPECT_EQ(FirstOf("Entered"), "The Long Weekend");
  Look("tournaments_entered");

  MoveTo("2027-07-18 12:00:00");
  Press("Right/Enter");   // the server tells the time, and the screen counts anew
  ASSERT_TRUE(Comes([&] { return player.Find("Right/Play").Get<UiButton>()->interactable; }));
  Press("Right/Home");
  Answer("Your tournament is on", "Yes");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS));
  Press("Right/Play");
  ASSERT_TRUE(IsAt(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY)) << Told();
  Look("tournament_table");
  Press("Right/Home");
  ASSERT_TRUE(IsAt(SceneName::TOP));
  player.RunSeconds(1);
  EXPECT_EQ(Told(), "") << "one invitation is enough";
  EXPECT_TRUE(player.Sees("Buttons/Game/Tournament")) << "but the way there stays marked";
}

// Nobody goes home in the belief that he is in. Who is in isn't asked again.
TEST_F(TournamentScreens, AskWhoeverLeavesTheSignUpWithoutSigningUp) {
  const auto open_line_up = [this](const std::string& list) {
    ASSERT_TRUE(Comes([&] { return FirstOf(list) == "The Long Weekend"; })) << Told();
    player.RunSeconds(0.5);
    player.Find(list + "/" + first + "Prizes").GetAbove<PvpTournamentPanelBase>()->ClickPanel();
    Answer("The Long Weekend", "Yes");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    player.RunSeconds(0.5);
  };
  EditTeamData& edited = TeamManager::GetInstance().mEditTeam;
  MoveTo("2027-07-15 12:00:00");
  GoHome();
  Enter(SceneName::PVP_TOURNAMENT_DETAILS);
  open_line_up("Open");
  player.Back();
  Look("sign_up_left");
  Answer("You haven’t signed up yet", "No");
  Answer("Go back without signing up?", "Yes");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();

  open_line_up("Open");
  player.Tap("Left/Deck");
  player.Tap("Decks/Deck2");
  Answer("doesn’t exist yet", "Ok");
  Answer("Copy your main line-up", "Yes");
  ASSERT_TRUE(Comes([&] { return edited.GetCurrentEditDeckNum() == 2; })) << Told();
  player.Back();
  Answer("You haven’t signed up yet", "Yes");
  Answer("Enter the tournament with this line-up?", "Yes");
  Answer("It costs 30 goal tokens", "Yes");
  WaitForText("You’re signed up for The Long Weekend");
  Press("Ok");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();

  Press("Tabs/Second");
  open_line_up("Entered");
  EXPECT_EQ(edited.GetCurrentEditDeckNum(), 2) << "which he has entered";
  Look("sign_up_changed");
  player.Tap("Left/Deck");
  player.Tap("Decks/Deck1");
  ASSERT_TRUE(Comes([&] { return edited.GetCurrentEditDeckNum() == 1; })) << Told();
  edited.m_isEditing = true;
  player.Back();
  Answer("Save your changes", "Yes");
  Answer("Enter the tournament with this line-up?", "Yes");
  Answer("entry has changed", "Ok");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();

  Press("Tabs/Second");
  open_line_up("Entered");
  EXPECT_EQ(edited.GetCurrentEditDeckNum(), 1) << "which has come in its place";
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();
}

// The See-Saw's entries opened in January.
TEST_F(TournamentScreens, TellTheirPitchAndOfferNothingAfterItsHour) {
  GoHome();
  Enter(SceneName::OTHERS);
  MoveTo("2026-02-01 12:00:00");
  Enter(SceneName::PVP_TOURNAMENT_DETAILS);
  Look("tournaments_pitch");
  ASSERT_EQ(FirstOf("Open"), "The See-Saw");
  EXPECT_EQ(player.Read("Open/" + first + "Corner/Rules/Content/Lines/Pitch/Text"), "Footballers from the middle of Europe");
  EXPECT_EQ(player.Read("FieldEffect/Content/Text"), "British and Irish footballers") << "for those that open today";
  EXPECT_EQ(player.Read("FieldEffect/Content/Opening/Days/End"), "28 Feb");

  MoveTo("2026-02-08 12:00:00");
  ASSERT_TRUE(Comes([&] { return FirstOf("Open") == "Blue Sky Week"; }));
  MoveTo("2026-02-09 06:01:00");
  EXPECT_TRUE(Comes([&] { return FirstOf("Open") == "First Trip Away"; })) << "the large button counts to another one's end";

  MoveTo("2027-01-03 12:00:00");
  ASSERT_TRUE(Comes([&] { return FirstOf("Open") == "Open Gate"; }));
  Look("tournaments_long_pitch");
  EXPECT_EQ(player.Read("Open/" + first + "Corner/Rules/Content/Lines/Pitch/Text"), "Footballers from Australia and New Zealand");
  EXPECT_EQ(engine::WhatReadsBadly(), "");
}

TEST_F(TournamentScreens, LeadToTheTitleWhenNoServerAnswers) {
  GoHome();
  server.reset();
  SceneChanger::Instance().SceneChange(SceneName::PVP_TOURNAMENT_DETAILS, true);
  ASSERT_TRUE(Comes([] { return DialogManager::Instance().IsExistErrorDialog(); }));
  player.RunSeconds(1);
  player.Tap("Ok");
  EXPECT_TRUE(IsAt(SceneName::TITLE));
}

}  // namespace game

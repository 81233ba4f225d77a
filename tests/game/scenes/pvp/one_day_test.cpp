// A tournament of one day, as a player goes through it: the line-up goes in, each match is against somebody new, and in the
// end there is a place.
#include <set>

#include "game/save/save_data.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/admission.h"
#include "tests/game/scenes/pvp/tournament_days.h"

namespace game {

struct OneDay : TournamentDays {
  void SignUp() {
    player.Tap("EntryPage/Play");
    PressStart();
    Answer("Enter", "Yes");
    Answer("Sign up", "Yes");
    Answer("signed up", "Ok");
    Answer("for you", "Ok");
    ASSERT_TRUE(HasCome(SceneName::PVP_1DAY)) << Told();
  }
  void EnterAt(const std::string& time) {
    Enter(SceneName::OTHERS);
    MoveTo(time);
    Enter(SceneName::PVP_1DAY);
    player.Run(3);
  }
  bool HomeTells(const std::string& line) {   // once nothing more lies over it
    return Comes([&, calm = 0]() mutable {
      LoginBonusManager::Close();
      DialogManager::Instance().AllClose();
      calm = RestsAtHome() && player.Sees("OneDay/Card/Content/" + line) ? calm + 1 : 0;
      return calm > 30;
    });
  }
};

TEST_F(OneDay, TakesALineUpAndPlaysEverybodyOnce) {
  GoHome();
  EnterAt("2026-01-07 12:00:00");
  Look("day_entry");
  SignUp();
  Look("day_entered");
  EXPECT_EQ(player.Read("EntryPage/Play"), "Signed up");

  MoveTo("2026-01-10 13:00:00");
  ASSERT_TRUE(Comes([this] { return player.Sees("Page/Play"); })) << "also for whoever has stayed there";
  ASSERT_TRUE(HasCome(SceneName::PVP_1DAY)) << Told();
  Look("day_play");
  player.Tap("Page/Play");
  std::set<std::string> met;
  for (int i = 0; i < 5; ++i) {
    ASSERT_TRUE(HasCome(SceneName::PVP_1DAY_MATCH)) << i << Told();
    if (i == 2) Look("day_match");
    EXPECT_TRUE(met.insert(player.Read("Theirs/Name")).second) << "once more";
    player.Tap("Next/Play");
    PlayMatch();
    EXPECT_EQ(their_record, "") << "nobody has told it";
  }
  ASSERT_TRUE(HasCome(SceneName::PVP_1DAY)) << Told();
  Look("day_all_played");
  EXPECT_EQ(player.Read("Page/Play"), "All played");
  player.Tap("Page/History");
  ASSERT_TRUE(Comes([this] { return player.Sees("History/Frame"); }));
  Look("day_history");
  EXPECT_EQ(player.Read("History/Frame/List/Content/Row"), "Match 5");
  player.Back();
  player.RunSeconds(0.5);

  Enter(SceneName::TOP);
  ASSERT_TRUE(HomeTells("Match"));
  MoveTo("2026-01-11 13:00:00");
  ASSERT_TRUE(HomeTells("Over")) << "also when it is left open";
  Look("day_home");
  player.Tap("OneDay/Card");
  HearOfPlace("day_place", SceneName::PVP_1DAY);
  Look("day_interval");
  EXPECT_EQ(player.Read("Page/Play"), "Closed for now");
  EXPECT_EQ(player.Read("Closed/Bubble/Words"), "The next one opens 12 Jan 12:00.");
  EXPECT_TRUE(SaveDataManager::Data().mPlayedPvp1DayIds.empty());
}

TEST_F(OneDay, OpensWithoutAnyBeforeItAndRefusesWhoeverHasntSignedUp) {
  GoHome();
  EnterAt("2025-12-28 12:00:00");
  Look("day_none_yet");
  EXPECT_TRUE(player.Sees("NoneYet"));
  EnterAt("2025-12-30 12:00:00");
  Look("day_first");
  EXPECT_TRUE(player.Sees("Table/NotYet"));

  EnterAt("2026-01-03 13:00:00");
  player.Tap("Page/Play");
  ASSERT_TRUE(Comes([this] { return player.Sees("Toasts/Toast"); }));
  EXPECT_NE(player.Read("Toasts/Toast").find("haven’t signed up"), std::string::npos);
  Look("day_not_signed_up");
}

TEST_F(OneDay, LeavesTheWayToTheTitleOpenWithoutAServer) {
  GoHome();
  Enter(SceneName::OTHERS);
  MoveTo("2026-01-10 13:00:00");
  server.reset();
  SceneChanger::Instance().SceneChange(SceneName::PVP_1DAY, true);
  WaitForText("Code 14");
  Look("day_no_server");
  player.Tap("Ok");
  EXPECT_TRUE(Comes([] { return SceneChanger::Instance().GetNowScene() == SceneName::TITLE; })) << Told();
}

// That day has its own rules, and a pitch that helps some: neither holds for what a club's page shows over its screen, nor
// at home.
TEST_F(OneDay, LeavesNothingBehindOnceItsLineUpIsLeft) {
  const auto is_helped = [] { return std::ranges::any_of(TeamManager::GetInstance().mPlayerTeam->Players(), &Player::IsFieldEffect); };
  const auto has_rules = [] { return engine::FindComponent<Admission>()->regulation.IsExist(); };
  const auto visit_line_up = [&] {
    ask::club.open_own();
    ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation/Window") && !ask::waiting.is_busy(); })) << Told();
    EXPECT_FALSE(is_helped()) << "nor shall the list of helpers say so";
    player.RunSeconds(0.5);
    player.Tap("ClubInformation/Window/Frame/List/Content/Basic/LineUp");
    ASSERT_TRUE(HasCome(SceneName::FORMATION)) << Told();
    EXPECT_FALSE(has_rules());
    EXPECT_FALSE(is_helped());
  };
  MoveTo("2027-06-08 12:00:00");
  GoHome();
  Enter(SceneName::PVP_1DAY);
  player.Run(3);
  player.Tap("EntryPage/Play");
  ASSERT_TRUE(HasCome(SceneName::FORMATION)) << Told();
  EXPECT_TRUE(has_rules() && is_helped());
  player.Back();
  ASSERT_TRUE(HasCome(SceneName::PVP_1DAY)) << Told();
  visit_line_up();
  Look("home_line_up_from_tournament");
  player.Back();
  ASSERT_TRUE(HasCome(SceneName::PVP_1DAY)) << Told();
  player.RunSeconds(0.5);
  player.Back();   // from the page
  player.RunSeconds(0.5);
  player.Tap("EntryPage/Play");
  ASSERT_TRUE(HasCome(SceneName::FORMATION)) << Told();
  EXPECT_TRUE(has_rules() && is_helped()) << "they hold again";
  player.Back();
  ASSERT_TRUE(HasCome(SceneName::PVP_1DAY)) << Told();
  player.Back();
  ASSERT_TRUE(HasCome(SceneName::TOP)) << Told();

  player.RunSeconds(1);
  DialogManager::Instance().AllClose();   // the assistant's
  player.RunSeconds(1);
  visit_line_up();
}

}  // namespace game

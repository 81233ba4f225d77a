// A tournament of one day, as a player goes through it: the line-up goes in, each match is against somebody new, and in the
// end there is a place.
#include <set>

#include "tests/game/scenes/pvp/tournament_days.h"

namespace game {

using OneDay = TournamentDays;

TEST_F(OneDay, SignsUpALineUpAndPlaysEverybodyOnce) {
  GoHome();
  MoveTo("2026-01-07 12:00:00");
  Enter(SceneName::PVP_1DAY);
  Look("day_entry");
  player.Tap("EntryPage/Play");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  player.RunSeconds(1);
  player.Tap("Start/Button");
  Answer("Enter", "Yes");
  Answer("Sign up", "Yes");
  Answer("signed up", "Ok");
  Answer("for you", "Ok");
  ASSERT_TRUE(IsAt(SceneName::PVP_1DAY)) << Told();
  Look("day_entered");
  EXPECT_EQ(player.Read("EntryPage/Play"), "Signed up");

  Enter(SceneName::OTHERS);
  MoveTo("2026-01-10 13:00:00");
  Enter(SceneName::PVP_1DAY);
  Look("day_play");
  player.Tap("Page/Play");
  std::set<std::string> met;
  for (int i = 0; i < 5; ++i) {
    ASSERT_TRUE(IsAt(SceneName::PVP_1DAY_MATCH)) << i << Told();
    Look("day_match" + std::to_string(i));
    EXPECT_TRUE(met.insert(player.Read("Theirs/Name")).second) << "once more";
    player.Tap("Next/Play");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    PlayMatch();
  }
  ASSERT_TRUE(IsAt(SceneName::PVP_1DAY)) << Told();
  Look("day_all_played");
  EXPECT_EQ(player.Read("Page/Play"), "All played");
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game

// From home to kick-off, as a player goes there.
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "game/app/match/the_game.h"
#include "game/scenes/match/match_scene.h"
#include "game/team/team_manager.h"
#include "game/ui/widgets/ui_button.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct MatchDays : GrownClub {
  void GoToMatch() {
    GoHome();
    CareerDataManager::Forget();
    const auto entry = CareerRoad::EnterLeague(CareerLists::League(3000001));
    ASSERT_TRUE(Comes([&] { return entry.finished(); }));
    CareerRoad::GetLeagueInfo();
    ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  }
};

TEST_F(MatchDays, LeadToTheLineUpAndToKickOff) {
  GoToMatch();
  player.RunSeconds(3);   // the captains come
  Look("before_match");
  player.Tap("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  ASSERT_TRUE(Comes([&] { return player.Sees("Start/Button"); }));
  Look("line_up_before_match");
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

TEST_F(MatchDays, SayWhyNoMatchIsToBeHad) {
  GoToMatch();
  Enter(SceneName::TOP);
  player.RunSeconds(1);   // each reply there tells of the club anew
  auto& club = *GameStateManager::mUserData.mValue();
  club.match_point = club.match_point_over_flow = 0;
  Enter(SceneName::MATCH);
  player.RunSeconds(1);
  player.Tap("Before/Start");
  player.RunSeconds(0.5);
  Look("no_match_points");
  EXPECT_NE(player.Read("Toast").find("match points"), std::string::npos);
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::MATCH);
}

}  // namespace game

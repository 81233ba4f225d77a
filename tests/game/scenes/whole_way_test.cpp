// A new player's first evening: a club, a scout, a match, and home again. PICTURES=/some/folder keeps what he sees.
#include "game/app/match/the_game.h"
#include "game/session/team_manager.h"
#include "tests/game/scenes/title/stage.h"

namespace game {

struct WholeWay : TitleTest {
  WholeWay() : TitleTest(getenv("PICTURES") ? engine::Screen::Mode::Offscreen : engine::Screen::Mode::None, Folder()) {}
  void TearDown() override { TheGame::End(); }   // where the way has ended early
  static std::string Folder() {
    const char* wanted = getenv("PICTURES");
    if (wanted) engine::MakeFolder(wanted);
    return wanted ? wanted : "";
  }
};

TEST_F(WholeWay, LeadsFromTheLogoThroughTheFirstMatchToTheNextDay) {
  OpenGame();
  tour.GoToClub();
  tour.SendFirstScout();
  tour.PlayFirstMatch();
  EXPECT_GE(std::ranges::count(tour.seen(), "scene"), 10);
  EXPECT_FALSE(TheGame::Current());
  for (const char* stop : {"match_points", "before_match", "half_time", "full_time", "level_up", "result", "home_after_the_match"})
    EXPECT_EQ(std::ranges::count(tour.seen(), stop), 1) << stop;
  for (auto& player : TeamManager::GetInstance().mPlayerTeam->mFieldPlayers)
    EXPECT_GT(player->Aptitude(), 0) << player->mName << " was sent where he can't play, by her who leads the way";
}

}  // namespace game

// A league match of one's own club, seen: from the line-up through both halves to the result.
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "game/stage/player_body.h"
#include "tests/game/scenes/seen_match.h"

namespace game {

struct SeenLeagueMatch : SeenMatch {
  void GoToMatch() {
    GoHome();
    CareerDataManager::Forget();
    const auto entry = CareerRoad::EnterLeague(CareerLists::League(3000001));
    ASSERT_TRUE(Comes([&] { return entry.finished(); }));
    CareerRoad::GetLeagueInfo();
    ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
    PressWhenThere("Before/Start");
  }
};

TEST_F(SeenLeagueMatch, IsSeenFromKickOffToItsResult) {
  GoToMatch();
  for (SceneName after : {SceneName::FORMATION, SceneName::MATCH}) {
    PressWhenThere("Start/Button");
    ASSERT_TRUE(Comes([] { return Shown() != nullptr; })) << Told();
    EXPECT_FALSE(player.Sees("Header")) << "nothing leads out of a match";
    EXPECT_TRUE(Shown()->mShooter && Shown()->mShooter->Get<PlayerBody>()->GetPlayer()->mBody.shown);
    WatchTo(after, "league");
  }
  EXPECT_TRUE(TheGame::Current()->IsOver());
  Look("league_result");
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

TEST_F(SeenLeagueMatch, LeavesNothingOnTheWayToTheTitle) {
  GoToMatch();
  PressWhenThere("Start/Button");
  ASSERT_TRUE(Comes([] { return Shown() != nullptr; })) << Told();
  player.RunSeconds(2);
  GameStateManager::GotoTitle(false);
  ASSERT_TRUE(IsAt(SceneName::TITLE)) << Told();
  player.RunSeconds(1);
  EXPECT_FALSE(TheGame::Current());
  EXPECT_TRUE(engine::GameObject::Root().AllBelow<CutScene>().empty());
  EXPECT_TRUE(engine::GameObject::Root().AllBelow<PlayerBody>().empty());
  EXPECT_EQ(FaderGame::Instance().GetState(), FaderGame::State::FADE_NONE) << "the title can be seen";
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game

// A whole league: all days but the last without a picture, then its last match and what follows, as a player finds it.
#include "game/app/career/last_match.h"
#include "game/app/game_common_manager.h"
#include "tests/game/scenes/career/league_days.h"

namespace game {

struct SeasonEnd : LeagueDays {
  void TearDown() override {
    TheGame::End();
    CareerDataManager::Forget();
  }
};

TEST_F(SeasonEnd, LeadsFromTheLastMatchOverItsTableHome) {
  GoHome();
  EnterLeague(3000001);
  const int days = CareerLeaguesDataManager::Get(3000001)->official_game_num;
  while (career().PlayedGames() < days - 1) PlayDay();
  EXPECT_TRUE(career().mNextMatchUser);

  ask::menu.press_career();
  WaitForText("You’re still playing in Allotment League");
  player.Tap("No");
  ASSERT_TRUE(Comes([this] { return player.Sees("LeagueDetail/Standing") && !player.Sees("Lists/Mask"); }));
  Look("season_so_far");
  const std::string place = GameCommonManager::GetRankString(career().GetMyRanking());
  EXPECT_TRUE(player.Read("LeagueDetail/Standing").starts_with(place + "   6 of 7 played")) << player.Read("LeagueDetail/Standing");
  player.Tap("Head/ChooseOpen");
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  player.RunSeconds(1);
  player.Tap("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  Play(TheGame::Current());
  Enter(SceneName::MATCH);
  tour.PressOn([this] { return player.Sees("Table/Own/Ok"); });
  player.RunSeconds(0.5);
  Look("season_end_table");
  EXPECT_EQ(career().PlayedGames(), days);
  for (const char* stop : {"result", "promotion", "ceremony", "league_result", "prizes"})
    EXPECT_TRUE(std::ranges::count(tour.seen(), stop)) << stop;
  player.Tap("Table/Own/Ok");
  ASSERT_TRUE(IsAt(SceneName::TOP));

  ask::menu.press_career();   // what it has opened
  ASSERT_TRUE(IsAt(SceneName::CAREER));
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));
  DialogManager::Instance().AllClose();
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry3000002/Body/Head") && !player.Sees("Lists/Mask"); }));
  Look("season_end_leagues");
}

TEST_F(SeasonEnd, TellsOfAPromotionAlsoWhenTheLastMatchIsGivenUp) {
  GoHome();
  EnterLeague(3000001);
  const int days = CareerLeaguesDataManager::Get(3000001)->official_game_num;
  while (career().PlayedGames() < days - 1) PlayDay();
  CareerRoad::GetLeagueInfo();
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  player.RunSeconds(1);
  player.Tap("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  const auto shown = std::exchange(TheGame::show_half, [](TheGame& half) { half.EndOfScenes(); });
  Await(TheGame::Current()->StartGame());
  TheGame::show_half = shown;
  Enter(SceneName::MATCH);
  Enter(SceneName::FORMATION);
  player.RunSeconds(1);
  player.Back();
  WaitForText("Give up this league match?");
  player.Tap("Yes");
  tour.PressOn([this] { return player.Sees("Table/Own/Ok"); });
  EXPECT_TRUE(std::ranges::count(tour.seen(), "promotion"));
}

// The phone closes the game at the last final whistle. Nothing of it is lost.
TEST_F(SeasonEnd, IsToldAtTheNextVisitIfTheGameWasClosed) {
  GoHome();
  EnterLeague(3000001);
  const int days = CareerLeaguesDataManager::Get(3000001)->official_game_num;
  while (career().PlayedGames() < days - 1) PlayDay();
  ASSERT_TRUE(PlayUnsettled());
  TheGame::End();
  CareerDataManager::Forget();

  Enter(SceneName::OTHERS);
  Enter(SceneName::TOP);
  player.RunSeconds(1);
  Look("untold_home");
  ask::menu.press_career();
  ASSERT_TRUE(Comes([this] { return player.Sees("AwardDialog/Frame"); })) << Told();
  player.RunSeconds(1);
  Look("untold_match");
  player.Tap("AwardDialog/Frame/Ok");
  tour.PressOn([this] { return player.Sees("Table/Own/Ok"); });
  EXPECT_EQ(career().PlayedGames(), days);
  for (const char* stop : {"promotion", "ceremony", "league_result", "prizes"})
    EXPECT_TRUE(std::ranges::count(tour.seen(), stop)) << stop;
  EXPECT_FALSE(LastMatch::IsUntold());
}

}  // namespace game

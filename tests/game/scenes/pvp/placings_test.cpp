// How tournaments have ended, told one after the other.
#include "game/save/save_data.h"
#include "tests/game/scenes/pvp/tournament_days.h"

namespace game {

using Placings = TournamentDays;

TEST_F(Placings, ComeOneAfterTheOther) {
  GoHome();
  constexpr int kOpenGate = 26002, kInNoTable = 9;
  GameStateManager::mCurrentPvpTournamentData.mFinishedUserPvpResults = {{.pvp_schedule_id = kOpenGate, .pvp_ranking = 1},
                                                                          {.pvp_schedule_id = kInNoTable, .pvp_ranking = 5}};
  Enter(SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT);
  HearOfPlace("placings_first", SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT);
  EXPECT_FALSE(player.Sees("Screen/Cup"));
  HearOfPlace("placings_fifth", SceneName::PVP_TOURNAMENT_DETAILS);
  EXPECT_EQ(SaveDataManager::Data().mSeenPvpPlacings, (std::vector{kOpenGate, kInNoTable}));
}

TEST_F(Placings, GoOnWithTheBackKey) {
  GoHome();
  GameStateManager::mCurrentPvpTournamentData.mFinishedUserPvpResults = {{.pvp_schedule_id = 26002, .pvp_ranking = 1}};
  Enter(SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT);
  ASSERT_TRUE(Comes([this] { return player.Sees("Screen/Ok"); }));
  player.RunSeconds(1);
  player.Back();
  EXPECT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); })) << "the same as OK";
}

}  // namespace game

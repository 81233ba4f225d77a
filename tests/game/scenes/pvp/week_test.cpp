// What is told of tournaments that are over: each place once, one after the other, and all tables later.
#include "game/net/pvp_requesters.h"
#include "game/scenes/pvp/tournament_calls.h"
#include "game/ui/pvp/pvp_way.h"
#include "tests/game/scenes/pvp/tournament_days.h"

namespace game {

struct TournamentEnds : TournamentDays {
  void EnterTournament(int tournament) {
    const auto entry = Ask(std::make_shared<SavePvpEntryApiRequester>(tournament, *GameStateManager::GetTeamData(1), 1000));
    ASSERT_TRUE(Comes([&] { return !entry.running(); })) << Told();
  }
  void HearOfAPlace(SceneName next) {
    ASSERT_TRUE(HasCome(SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT)) << Told();
    ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame") || player.Sees("Screen/Ok"); }));
    Look("week_place");
    if (player.Sees("Screen/Ok")) player.Tap("Screen/Ok");
    ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));
    player.RunSeconds(2);
    player.Tap("SecretaryDialog/Frame");
    ASSERT_TRUE(IsAt(next)) << Told();
  }
};

TEST_F(TournamentEnds, AreToldOnceAndTheirTablesStay) {
  GoHome();
  MoveTo("2025-12-30 12:00:00");
  EnterTournament(26002);
  MoveTo("2026-01-12 12:00:00");
  const auto way = PvpWay::Enter();
  HearOfAPlace(SceneName::PVP_TOURNAMENT_DETAILS);
  Enter(SceneName::TOP);
  const auto again = PvpWay::Enter();
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << "he has been told";

  Enter(SceneName::PVP_RANKING_TOURNAMENT_SELECTION);
  Look("week_past");
  player.Tap("Content/Panel");
  ASSERT_TRUE(IsAt(SceneName::PVP_RANKING_DETAILS)) << Told();
  Look("week_final_table");
  Enter(SceneName::PVP_LEADER_BOARD_SCENE);
  Look("week_leader_board");
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game

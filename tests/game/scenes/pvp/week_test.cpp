// A tournament of a week, from its table to the place in the end.
#include "game/net/pvp_requesters.h"
#include "game/scenes/pvp/ranking/league_details.h"
#include "game/scenes/pvp/tournament_calls.h"
#include "game/ui/pvp/pvp_way.h"
#include "tests/game/scenes/pvp/played_match.h"

namespace game {

struct Group : TournamentMatches {
  static constexpr int kTournament = 26002;
  template <class T> void Ends(const T& call) { ASSERT_TRUE(Comes([&] { return !call.running(); })) << Told(); }
  void EnterTournament() {
    MoveTo("2025-12-30 12:00:00");
    auto entry = std::make_shared<SavePvpEntryApiRequester>(kTournament, *GameStateManager::GetTeamData(1), 1000);
    Ends(Ask(entry));
    ASSERT_TRUE(entry->mIsSuccess);
  }
  void OpenTable() {
    Ends(TakeTable(kTournament));
    Enter(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY);
  }
};

TEST_F(Group, LeadsFromMatchToMatchAndToItsEnd) {
  GoHome();
  EnterTournament();
  MoveTo("2026-01-05 12:00:00");
  OpenTable();
  const char* count = std::getenv("MATCHES");
  for (int i = 0; i < (count ? atoi(count) : 1); ++i) {
    Look("group_" + std::to_string(i));
    for (int thumb = 0; thumb < 2; ++thumb) engine::FindComponent<PvpLeagueDetailsPresenter>()->clickPlayButton();
    ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
    player.RunSeconds(1);
    Look("group_match_" + std::to_string(i));
    player.Tap("Before/Start");
    PressStart();
    Answer("Play with this", "Yes");
    PlayToTheEnd();
    ASSERT_TRUE(IsAt(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY)) << Told();
  }
  Look("group_after");
  GameStateManager::mCurrentPvpTournamentData.mCurrentResult.win += 7;
  Enter(SceneName::OTHERS);
  Enter(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY);
  Look("group_all_played");
  EXPECT_EQ(player.Read("Safe/Next"), "All played");

  Enter(SceneName::TOP);
  MoveTo("2026-01-12 12:00:00");
  const auto way = PvpWay::Enter();
  ASSERT_TRUE(IsAt(SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT)) << Told();
  Look("group_place");
  if (player.Sees("Screen/Ok")) player.Tap("Screen/Ok");
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));
  player.RunSeconds(2);
  player.Tap("SecretaryDialog/Frame");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();
  Enter(SceneName::TOP);
  const auto again = PvpWay::Enter();
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << "he has been told";

  Enter(SceneName::PVP_RANKING_TOURNAMENT_SELECTION);
  Look("group_past");
  player.Tap("Content/Panel");
  ASSERT_TRUE(IsAt(SceneName::PVP_RANKING_DETAILS)) << Told();
  Look("group_final_table");
  Enter(SceneName::PVP_LEADER_BOARD_SCENE);
  Look("group_leader_board");
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game

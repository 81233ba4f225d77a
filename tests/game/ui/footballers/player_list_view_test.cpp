// One footballer is picked from the squad, and exactly he is framed.
#include "game/ui/footballers/player_list_view.h"

#include "engine/ui/button.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/player_list_panel.h"
#include "game/ui/kit/footballer_card.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct PickOne : GrownClub {
  std::vector<PlayerListPanel*> Panels(PlayerListView& view) { return view.object().AllBelow<PlayerListPanel>(false); }
  int Framed(PlayerListView& view) {
    return std::ranges::count_if(Panels(view), [](auto* panel) { return panel->card->ring->active_self(); });
  }
};

TEST_F(PickOne, FromTheBench) {
  GoHome();
  auto& view = *player.Show("Footballers/Pick").Get<PlayerListView>();
  view.Setup();
  player.Run(2);
  std::vector<int64_t> told;
  view.OnSelectPlayer().Subscribe(&view, [&](auto& one) { told.push_back(one->mOwnedFootballerInfo.userFootballerId); });
  view.e_lineupToggles[2]->Set(true);
  player.Run(2);
  const auto bench = TeamManager::GetInstance().GetLineupFilteringPlayers(PlayerSort::Define::ELineupFilter::BenchPlayer);
  EXPECT_EQ(player.Read("Count/Number"), std::to_string(bench.size()));
  EXPECT_EQ(SaveDataManager::Data().m_PlayerSortSettingPlayerList.mLineupFilter, PlayerSort::Define::ELineupFilter::BenchPlayer);
  ASSERT_GE(Panels(view).size(), 2u);
  EXPECT_EQ(Framed(view), 0);
  for (int i : {0, 1, 1}) {
    auto& panel = *Panels(view)[i];
    view.e_selectionManager->ShortPress(panel);
    EXPECT_EQ(told.back(), panel.player()->mOwnedFootballerInfo.userFootballerId);
    EXPECT_EQ(Framed(view), 1);
    EXPECT_TRUE(panel.card->ring->active_self()) << "also when he is pressed again";
  }
  Look("pick_a_footballer");
}

}  // namespace game

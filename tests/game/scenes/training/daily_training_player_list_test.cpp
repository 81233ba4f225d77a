#include "game/scenes/training/daily_training_player_list.h"

#include "game/session/training_choice.h"
#include "game/team/player.h"
#include "game/ui/footballers/player_list_panel.h"
#include "game/ui/widgets/ui_button.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct WhoTrains : GrownClub {};

TEST_F(WhoTrains, IsChosenByOneTapAndNotByTwo) {
  GoHome();
  TrainingChoice::sPreviousPlayerInfo = GameStateManager::mOwnedFootballerData.mValue().rbegin()->first;
  auto& list = *player.Show("Training/PlayerList").Get<DailyTrainingPlayerList>();
  list.Init();
  auto& selection = *list.e_selManager;
  ASSERT_TRUE(Comes([&] { return selection.SelectPlayer() != nullptr; })) << "whoever trained last";
  MenuCommon::Instance().SetActive(false);
  Look("who_trains");
  EXPECT_EQ(selection.SelectPlayer()->mOwnedFootballerInfo, TrainingChoice::sPreviousPlayerInfo);
  EXPECT_TRUE(player.Find("PlayerList/Play").Get<UiButton>()->Usable());
  const auto sorted = DailyTrainingPlayerList::GetSortList();
  EXPECT_TRUE(std::ranges::is_sorted(sorted, {}, &Player::mPositionCategory)) << "all are of one kind";

  auto& panel = *list.object().AllBelow<PlayerListPanel>(false)[1];
  selection.ShortPress(panel);
  EXPECT_EQ(TrainingChoice::sSelectPlayerInfo, panel.player()->mOwnedFootballerInfo);
  selection.ShortPress(panel);
  EXPECT_EQ(TrainingChoice::sSelectPlayerInfo, OwnedFootballerInfo());
  player.Run(2);
  EXPECT_TRUE(player.Sees("PlayerList/Choose"));
  EXPECT_FALSE(player.Find("PlayerList/Play").Get<UiButton>()->Usable());
}

}  // namespace game

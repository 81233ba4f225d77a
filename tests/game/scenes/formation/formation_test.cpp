// The tactics board as a player uses it. With PICTURES=/some/folder its pictures stay there.
#include "engine/ui/text.h"
#include "game/scenes/formation/bench_manager.h"
#include "game/scenes/formation/field_player_manager.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/formation/formation_pivots.h"
#include "game/scenes/formation/reserve_manager.h"
#include "game/team/team_manager.h"
#include "game/ui/footballers/player_panel.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

using Mode = GameStateManager::GameMode;

struct FormationBoard : GrownClub {
  void GoThere(Mode mode = Mode::Top) {
    GoHome();
    GameStateManager::mGameMode = mode;
    Enter(SceneName::FORMATION);
  }
  FormationEditMenu& Menu() { return *engine::FindComponent<FormationEditMenu>(); }
  Team& Side() { return *TeamManager::GetInstance().mPlayerTeam; }
  EditTeamData& Edit() { return TeamManager::GetInstance().mEditTeam; }

  void Drop(PlayerPanel& dragged, PlayerPanel& target) {
    const auto place = [](PlayerPanel& panel) { return engine::Touches::ToPixel(panel.object(), panel.object().LocalRect().center()); };
    const engine::Vec2 from = place(dragged), to = place(target);
    engine::Touches::Down(0, from);
    player.Run();
    for (int step = 1; step <= 8; ++step) {   // a reserve is picked up sideways: upwards, the list scrolls
      engine::Touches::Move(0, from + engine::Vec2{-40.f * step / 8, 0});
      player.Run();
    }
    engine::Touches::Move(0, to);
    player.RunSeconds(0.4);
    Look("dragging_" + std::to_string(++drags_));
    engine::Touches::Up(0, to);
    player.RunSeconds(0.4);
  }
  int drags_ = 0;
};

TEST_F(FormationBoard, AReserveComesInAndTheStrengthCountsUp) {
  GoThere();
  Look("formation");
  for (int slot = 0; slot < 10; ++slot) EXPECT_EQ(Menu().e_field->GetPanel(slot).player(), Side().GetFieldPlayerData(slot));
  const std::string strength = player.Read("Power/Total/Number");

  const int captain = Side().mRolePositions[Team::Captain];
  ASSERT_LT(captain, 10);
  Player *comes = Menu().e_reserve->GetPanel(0)->player(), *goes = Side().GetFieldPlayerData(captain);
  Drop(*Menu().e_reserve->GetPanel(0), Menu().e_field->GetPanel(captain));
  Look("after_drop");
  EXPECT_EQ(Side().GetFieldPlayerData(captain), comes);
  EXPECT_EQ(Menu().e_reserve->GetPanel(0)->player(), goes) << "he stands where the other one stood";
  EXPECT_EQ(Side().GetRolePlayerData(Team::Captain), comes) << "the armband is passed on";
  EXPECT_NE(player.Read("Power/Total/Number"), strength);
  EXPECT_TRUE(Edit().m_isEditing);

  // Keepers and field players never change places, whoever tries it.
  Player* keeper = Side().GetGoalKeeperData();
  Drop(Menu().e_field->GetPanel(0), Menu().e_field->GetPanel(FieldPlayerManager::KEEPER));
  EXPECT_EQ(Side().GetGoalKeeperData(), keeper);
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

TEST(FormationPivots, NoCardCoversAnother) {
  for (int formation = 0; formation < 38; ++formation) {
    std::vector<engine::Vec2> all{FormationPivots::GetGKPosition(formation)};
    for (int slot = 0; slot < 10; ++slot) all.push_back(FormationPivots::GetFormationPosition(formation, slot));
    for (auto& one : all)
      for (auto& other : all) {
        const bool is_clear = &one == &other || std::abs(one.x - other.x) >= 112 || std::abs(one.y - other.y) >= 129;
        EXPECT_TRUE(is_clear) << "formation " << formation << ": " << one.x << " " << one.y << " and " << other.x << " " << other.y;
      }
  }
}

}  // namespace game

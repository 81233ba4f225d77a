// The tactics board as a player uses it. With PICTURES=/some/folder its pictures stay there.
#include "game/scenes/formation/field_player_manager.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/formation/formation_pivots.h"
#include "game/team/team_manager.h"
#include "game/ui/footballers/player_panel.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct FormationBoard : GrownClub {
  void GoThere() {
    GoHome();
    GameStateManager::mGameMode = GameStateManager::GameMode::Top;
    Enter(SceneName::FORMATION);
  }
  FormationEditMenu& Menu() { return *engine::FindComponent<FormationEditMenu>(); }
  Team& Side() { return *TeamManager::GetInstance().mPlayerTeam; }
};

TEST_F(FormationBoard, ShowsTheElevenOfTheMainDeck) {
  GoThere();
  Look("formation");
  for (int slot = 0; slot < 10; ++slot) EXPECT_EQ(Menu().e_field->GetPanel(slot).player(), Side().GetFieldPlayerData(slot));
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

// What a drop changes in the side.
#include "engine/motion/animator.h"
#include "game/data/say.h"
#include "game/render/effects/panel_effects.h"
#include "game/scenes/formation/bench_manager.h"
#include "game/scenes/formation/field_player_manager.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/formation/reserve_manager.h"
#include "game/scenes/formation/select_role_window.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/footballers/club_house_panel.h"

namespace game {

static Team& Shown() { return *TeamManager::GetInstance().mNowShowing; }

// None: nobody has come, or several have.
static const Player* NewcomerSince(const Team::PlayerList& before, const Team& team) {
  Team::PlayerList came = team.PlayersOnThePitch();
  std::erase_if(came, [&](Player* player) { return std::ranges::count(before, player) > 0; });
  return came.size() == 1 ? came.front() : nullptr;
}

bool FormationEditMenu::TakeDrop(PlayerPanel& dragged, PlayerPanelBase& target, Drop drop) {
  const auto before = Shown().PlayersOnThePitch();
  Player& player = *dragged.player();
  const bool is_twice = drop == Drop::Exchange && IsSameFootballerCoreId(Shown(), dragged, target);
  bool has_changed = false;
  switch (drop) {
    case Drop::Exchange: has_changed = Exchange(player, target, is_twice); break;
    case Drop::JoinBench: has_changed = JoinBench(player); break;
    case Drop::TakeRole: has_changed = TakeRole(target.Get<RolePlayerPanel>()->e_Role, &player); break;
    case Drop::MoveOut:
      e_clubHousePanel->IconAction(dragged, nullptr);
      return e_clubHousePanel->mActionEnable();   // who moves in takes his time
    case Drop::None: case Drop::Nothing: break;
  }
  if (!has_changed) return false;
  Refresh();
  ShowNewTactics(NewcomerSince(before, Shown()));
  return true;
}

static bool IsReserve(const Player& player) { return player.mPositionID >= TeamDefine::INDEX_START_RESERVER; }

bool FormationEditMenu::Exchange(Player& dragged, PlayerPanelBase& target, bool is_twice) {
  if (is_twice) {
    Answer({.text = Say("MSG_ERROR_D_PLAYERS_DUPLICATE")});
    return false;
  }
  Player& other = *target.player();
  const bool comes_in = IsReserve(dragged), goes_out = IsReserve(other);
  if (!Shown().ChangePlayer(&other, &dragged, true)) return false;
  if (comes_in) e_reserve->ExchangePlayer(dragged, other);
  if (goes_out) e_reserve->ExchangePlayer(other, dragged);
  return true;
}
bool FormationEditMenu::JoinBench(Player& player) {
  if (!Shown().ChangePlayer(nullptr, &player, true)) return false;
  e_reserve->MovePlayer(player);
  return true;
}
// None: nobody has it any more.
bool FormationEditMenu::TakeRole(int role, const Player* player) {
  if (player && !SelectRoleWindow::CanSetRole(role, *player)) return false;
  int position = TeamDefine::ROLE_NONE;
  if (player) position = player->IsKeeper() ? TeamDefine::ROLE_GK_POSITION_ID : player->mPositionID;
  Shown().SetRole(static_cast<Team::TeamRole>(role), position);
  TeamManager::GetInstance().mEditTeam.m_isEditing = true;
  return true;
}

// He alone has brought other tactics along: they fly from his card to the button that tells of them.
void FormationEditMenu::ShowNewTactics(const Player* bringer) {
  if (!std::exchange(Shown().IsUpdatedTacticsSkill, false) || !bringer) return;
  const auto panel = std::ranges::find(e_field->ePlayer, bringer, [](auto& panel) { return panel->player(); });
  if (panel == e_field->ePlayer.end()) return;
  TeamManager::GetInstance().IsPlayingTacticsSkillEffect = true;
  e_tacticsSkillChangeEffect->PlayFireAnimation((*panel)->object(), *e_tacticsButton);
}

}  // namespace game

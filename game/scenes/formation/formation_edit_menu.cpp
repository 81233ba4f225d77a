#include "game/scenes/formation/formation_edit_menu.h"

#include "engine/core/component.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/match/the_game.h"
#include "game/app/session/game_state_manager.h"
#include "game/scenes/formation/field_player_manager.h"
#include "game/scenes/formation/start/start_button.h"
#include "game/team/team_manager.h"
#include "game/ui/footballers/drag_and_drop.h"
#include "game/ui/loading/now_loading_image.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(FormationEditMenu, engine::Component, e_field, e_start)

static Team& Shown() { return *TeamManager::GetInstance().mNowShowing; }
bool FormationEditMenu::IsOwnSide() const {
  auto& teams = TeamManager::GetInstance();
  return teams.mNowShowing && teams.mNowShowing == teams.mPlayerTeam;
}

void FormationEditMenu::Exit() {
  loading_.Stop();
  GameStateManager::mFormationEditIs2ndHalf = false;
  TeamManager::mOtherClubInfo = false;
}
void FormationEditMenu::ShowTitle() {}

// ---- the side on the board

void FormationEditMenu::ShowTeam(bool animated) {
  Refresh();
  SetFormation(animated);
  if (NowLoadingImage::IsEnable()) NowLoadingImage::Instance().Disable(true);
}
void FormationEditMenu::Refresh() {
  auto& teams = TeamManager::GetInstance();
  if (IsOwnSide()) teams.UpdateTeamData();
  teams.ApplyEffects();
  e_field->SetTeamPlayer(Shown());
}
void FormationEditMenu::SetFormation(bool animated) {
  m_isPanelMove = true;
  TakeInput(false);
  e_field->SetFormation(Shown().SelectedFormationIndex(), animated, [this] {
    m_isPanelMove = false;
    TakeInput(true);
  });
}
void FormationEditMenu::TakeInput(bool takes) {
  DragAndDrop::mClickable(takes);
  DragAndDrop::mDraggable(takes && IsOwnSide());
}

void FormationEditMenu::ChangeFormation(int formation_index, bool animated) {
  auto& teams = TeamManager::GetInstance();
  const bool is_known = std::ranges::count(teams.mPlayerTeam->mFormationList, formation_index + 1) > 0;
  if (!is_known || !IsOwnSide()) return;
  if (formation_index != teams.mPlayerTeam->SelectedFormationIndex()) teams.mEditTeam.m_isEditing = true;
  teams.ChangeFormation(formation_index);
  ShowTeam(animated);
}
void FormationEditMenu::DeckChange(int deck_num) {
  auto& teams = TeamManager::GetInstance();
  if (!teams.mEditTeam.ChangeCurrentDeck(deck_num)) return;
  teams.SwitchPlayerTeam();
  ShowTeam(true);
}

// ---- what is wrong with it

static int CoreIdOf(const Player& player) {
  auto* row = player.rules().pc_footballers.Find(player.FootballerID());
  return row ? row->footballer_core_id : 0;
}
bool FormationEditMenu::CheckDuplicateFootballer() const {
  std::vector<int> ids;
  for (const Player* player : Shown().MatchPlayers())
    if (int id = CoreIdOf(*player)) ids.push_back(id);
  std::ranges::sort(ids);
  return std::ranges::adjacent_find(ids) != ids.end();
}
void FormationEditMenu::ShowRegulationErrorDialog(const std::vector<std::string>& errors, std::function<void()> closed) {}

}  // namespace game

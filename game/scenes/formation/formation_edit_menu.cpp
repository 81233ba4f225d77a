#include "game/scenes/formation/formation_edit_menu.h"

#include "engine/core/component.h"
#include "engine/motion/animator.h"
#include "engine/scene/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/app/match/the_game.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/platform/sound.h"
#include "game/render/effects/panel_effects.h"
#include "game/scenes/formation/bench_manager.h"
#include "game/scenes/formation/deck_switch_btn.h"
#include "game/scenes/formation/drag_panel.h"
#include "game/scenes/formation/field_player_manager.h"
#include "game/scenes/formation/formartion_list.h"
#include "game/scenes/formation/front_board_manager.h"
#include "game/scenes/formation/reserve_manager.h"
#include "game/scenes/formation/select_role_window.h"
#include "game/scenes/formation/start/rules_of_play.h"
#include "game/scenes/formation/start/start_button.h"
#include "game/scenes/formation/tactical_manager.h"
#include "game/scenes/formation/tactics/tactics_skill_window.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/footballers/admission.h"
#include "game/ui/footballers/club_house_panel.h"
#include "game/ui/help/help_window_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/profile/open_profile.h"
#include "game/ui/regulation/regulation_window.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(FormationEditMenu, engine::Component, e_field, e_bench, e_reserve, e_selectRoleWindow, e_drag, e_tacticalList,
          e_deckSwitchBtn, e_formationList, e_frontboard, e_start, e_clubHousePanel, e_tacticsSkillChangeEffect,
          e_pitch, e_tacticsButton, e_substitutionPanel, e_lockerRoom, e_reserveButton, e_substitutionText, e_fieldGroup, BackToScene,
          OnClickFormation, OnClickTacticsSkillViewBtn, OnClickChangeOpposeBtn, OnClickSortBtn,
          OnClickLockerRoomBtn, OnClickInfo)

static Team& Shown() { return *TeamManager::GetInstance().mNowShowing; }
bool FormationEditMenu::IsOwnSide() const {
  auto& teams = TeamManager::GetInstance();
  return teams.mNowShowing && teams.mNowShowing == teams.mPlayerTeam;
}

void FormationEditMenu::OnCreate() {
  e_drag->on_drop = {this, [this](auto& dragged, auto& target, Drop drop) { return TakeDrop(dragged, target, drop); }};
  e_drag->on_tap = {this, [this](PlayerPanelBase& panel) { OpenProfileOf(panel); }};
  e_drag->mOnBeginDrag.Subscribe(this, [this](auto* panel) { e_selectRoleWindow->ShowWhoMay(panel->player()); });
  e_drag->mOnEndDrag.Subscribe(this, [this](auto*, bool) { e_selectRoleWindow->ShowWhoMay(nullptr); });
  e_selectRoleWindow->on_remove = {this, [this](int role) { if (TakeRole(role, nullptr)) Refresh(); }};
  e_clubHousePanel->on_moved_in = {this, [this](PlayerPanelBase& panel) { e_reserve->MovePlayer(*panel.player()); }};
  e_clubHousePanel->on_closed = {this, [this] { OpenClubHouse(false); }};
  e_deckSwitchBtn->e_formationEditMenu = this;
  e_formationList->on_choose = {this, [this](int index) { ChangeFormation(index, true); }};
  e_formationList->on_close = {this, [this] { making_room_ = MakeRoomForButtons(); }};
}

// ---- the side on the board

void FormationEditMenu::ShowTeam(bool animated) {
  Refresh();
  SetFormation(animated);
  Shown().IsUpdatedTacticsSkill = false;   // it is another side, whose tactics aren't new
  auto& effect = *e_tacticsSkillChangeEffect;
  const bool is_new = IsOwnSide() && TeamManager::GetInstance().IsPlayingTacticsSkillEffect;
  is_new ? effect.PlayLoopAnimation() : effect.StopAllAnimation();
}
void FormationEditMenu::ShowReserves() {
  if (IsOwnSide()) e_reserve->SetTeam(Shown());
}
void FormationEditMenu::Refresh() {
  auto& teams = TeamManager::GetInstance();
  if (IsOwnSide()) teams.UpdateTeamData();
  teams.ApplyEffects();
  object().Get<Admission>()->regulation = IsOwnSide() ? RulesOfPlay::Of(m_game.get()).regulation : PvpRegulationData(nullptr);
  e_field->SetTeamPlayer(Shown());
  e_tacticalList->SetTeam(Shown());
  if (!IsOwnSide()) return;
  e_bench->SetTeam(Shown());
  e_selectRoleWindow->SetPlayers(Shown());
  e_reserve->UpdateParam();
  if (e_deckSwitchBtn->active()) e_deckSwitchBtn->Refresh();
  UpdateSubstitutionPanel();
}
void FormationEditMenu::SetFormation(bool animated) {
  m_isPanelMove = true;
  TakeInput(false);
  e_field->SetFormation(Shown().SelectedFormationIndex(), animated, {this, [this] {
    m_isPanelMove = false;
    TakeInput(true);
  }});
}
void FormationEditMenu::TakeInput(bool takes) {
  DragAndDrop::mClickable(takes);
  DragAndDrop::mDraggable(takes && IsOwnSide());
}
// Changes of a match are counted here, and limited nowhere.
void FormationEditMenu::UpdateSubstitutionPanel() {
  const int changes = m_isHalf ? Shown().GetFirstHalfPlayerFromSubPlayersNum() : 0;
  const int most = GameConstantDataManager::Get("SUBSTITUTION_NUM_MAX")->intValue;
  e_substitutionText->SetText(Say(changes > most ? "MSG_FORMATION_T_TOO_MANY_CHANGES" : "MSG_FORMATION_T_SUBSTITUTION", changes, most));
}

void FormationEditMenu::ChangeFormation(int formation_index, bool animated) {
  auto& teams = TeamManager::GetInstance();
  const bool is_known = std::ranges::count(teams.mPlayerTeam->mFormationList, formation_index + 1) > 0;
  if (!is_known || !IsOwnSide()) return;
  if (formation_index != teams.mPlayerTeam->SelectedFormationIndex()) teams.mEditTeam.m_isEditing = true;
  teams.ChangeFormation(formation_index);
  ShowTeam(animated);
  if (e_formationList->IsOpen()) e_formationList->ShowChoice(Shown());
}
void FormationEditMenu::DeckChange(int deck_num) {
  auto& teams = TeamManager::GetInstance();
  if (!teams.mEditTeam.ChangeCurrentDeck(deck_num)) return;
  teams.SwitchPlayerTeam();
  ShowTeam(true);
  ShowReserves();
  if (e_formationList->IsOpen()) e_formationList->UpdateFormartionList(Shown());
}

// ---- buttons

static engine::Tween MovePitch(engine::GameObject& pitch, float x) {
  return engine::MoveTo(pitch, {x, -80, 0}, {.seconds = 0.24, .ease = engine::Ease::OutCubic});
}

void FormationEditMenu::OnClickFormation() {
  Sound::PlayDecideSE();
  making_room_.Stop();
  e_tacticalList->SetDisp(false, false);
  MovePitch(*e_pitch, -345);
  e_formationList->Open(Shown());
}
// Until the pitch has moved, its footballers stand where the buttons on the left belong.
engine::Step<> FormationEditMenu::MakeRoomForButtons() {
  e_tacticalList->SetDisp(false, true);
  co_await MovePitch(*e_pitch, -99);
  e_tacticalList->SetDisp(true, true);
}
void FormationEditMenu::OnClickTacticsSkillViewBtn() {
  Sound::PlayDecideSE();
  TeamManager::GetInstance().IsPlayingTacticsSkillEffect = Shown().IsUpdatedTacticsSkill = false;
  e_tacticsSkillChangeEffect->StopAllAnimation();
  if (!e_tacticsSkillWindow) e_tacticsSkillWindow = TacticsSkillWindow::CreateWindow(&object());
  e_tacticsSkillWindow->Open(Shown());
}
void FormationEditMenu::OnClickChangeOpposeBtn() {
  auto& teams = TeamManager::GetInstance();
  if (m_isPanelMove || !teams.mOpposingTeam) return;
  Sound::PlayDecideSE();
  const bool shows_own = !IsOwnSide();
  teams.mNowShowing = shows_own ? teams.mPlayerTeam : teams.mOpposingTeam;
  e_tacticalList->ChangeEnemyWindow(!shows_own);
  e_start->SetDisp(shows_own);
  ShowTeam(true);
}
void FormationEditMenu::OnClickSortBtn() {
  Sound::PlayDecideSE();
  e_reserve->Sort();
}
void FormationEditMenu::OnClickLockerRoomBtn() {
  Sound::PlayDecideSE();
  OpenClubHouse(!e_drag->m_isClubHouseMode);
}
// Its door lies over the bench. Meanwhile only reserves move, which the pitch shows.
void FormationEditMenu::OpenClubHouse(bool open) {
  e_drag->m_isClubHouseMode = open;
  e_clubHousePanel->object().SetActive(open);
  e_lockerRoom->Find("Open")->SetActive(!open);
  e_fieldGroup->SetAlpha(open ? 0.5f : 1);
}
void FormationEditMenu::OnClickInfo() {
  Sound::PlayDecideSE();
  if (DialogManager::Instance().IsExistDialogAll()) return;
  const RulesOfPlay rules = RulesOfPlay::Of(m_game.get());
  const auto& teams = TeamManager::GetInstance();
  const int pitch = m_type == Type::SURVEY ? 0 : teams.GetFieldEffectGroupId();
  if (!rules.regulation.IsExist() && !pitch) return HelpWindowManager::Instance().Open(HelpDefine::HelpID::LINE_UP);
  RegulationWindow::Footballers eleven;
  auto players = teams.mPlayerTeam->PlayersOnThePitch();
  std::ranges::stable_partition(players, &Player::IsKeeper);   // the keeper first
  for (const Player* player : players)
    if (auto record = player->IsHelper() ? player->mHelperData->user_footballer : TeamManager::GetOwnedFootballer(*player))
      eleven.push_back(record);
  if (!e_RegWindow) e_RegWindow = engine::Create<RegulationWindow>("Regulation/Window", &object());
  e_RegWindow->CallRegulationWindow(rules.regulation, pitch, {}, eleven);
}

void FormationEditMenu::OpenProfileOf(PlayerPanelBase& panel) {
  Sound::PlayDecideSE();
  const auto player = panel.player()->shared_from_this();
  ProfileFrom from = player->IsHelper() ? ProfileFrom::FRIEND : ProfileFrom::DEFAULT;
  if (!IsOwnSide()) from = ProfileFrom::OPPOSING_TEAM;
  OpenProfile(player, from, {this, [this, player](bool) {
    Refresh();
    ShowNewTactics(player.get());
  }});
}

template <class T> static void Dismiss(engine::Ref<T>& window, void (T::*close)()) {
  if (!window) return;
  if (window->object().active_self()) (window.Get()->*close)();
  window->object().Destroy();
}
// Whoever is led away from one doesn't find it open next time.
void FormationEditMenu::CloseWindows() {
  Dismiss(e_tacticsSkillWindow, &TacticsSkillWindow::Close);
  Dismiss(e_RegWindow, &RegulationWindow::Close);
  Dismiss(m_regulationErrorUiPresenter, &RegulationErrorUiPresenter::OnClickReturn);   // a start waits for its end
}

// ---- what is wrong with it

bool FormationEditMenu::CheckDuplicateFootballer() const { return HasSomebodyTwice(Shown()); }
void FormationEditMenu::ShowRegulationErrorDialog(const std::vector<std::string>& errors,
                                                  engine::Callback<void()> closed) {
  auto& panel = m_regulationErrorUiPresenter;
  if (!panel) panel = engine::Create<RegulationErrorUiPresenter>("Regulation/Error", &object());
  panel->Setup(errors, std::move(closed));
}

}  // namespace game

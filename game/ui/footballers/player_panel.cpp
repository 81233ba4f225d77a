#include "game/ui/footballers/player_panel.h"

#include "engine/core/component.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/admission.h"
#include "game/ui/footballers/panel_header.h"
#include "game/ui/footballers/player_facts.h"

namespace game {

COMPONENT(PlayerPanel, PlayerPanelBase, m_canFocused, card, empty, focus, eHeaderParam, eHeaderStamina)

// Only who can give them away hears of points that are left.
static int PointsToGive(const Player& player) {
  if (!TeamManager::IsExistInstance() || player.IsHelper() || player.m_NpcFootballerID) return 0;
  auto& teams = TeamManager::GetInstance();
  return teams.mPlayerTeam && teams.mNowShowing == teams.mPlayerTeam ? player.mAllocatablePt : 0;
}
static CardFacts::Pin PinOf(const Player& player, bool is_on_pitch) {
  auto* field = dynamic_cast<const FieldPlayer*>(&player);
  if (!is_on_pitch) return CardFacts::Pin::None;
  if (field && field->Aptitude() == 0) return CardFacts::Pin::Misplaced;
  const bool leads = std::ranges::count(player.mTeamRoleIds, Team::Captain) > 0;
  return leads ? CardFacts::Pin::Captain : CardFacts::Pin::None;
}

void PlayerPanel::SetPlayer(Player* player, int category, bool display) {
  PlayerPanelBase::SetPlayer(player, category, display);
  if (!player) return;
  if (empty) empty->SetActive(false);
  SetParam();
}
void PlayerPanel::SetParam() {
  const Player* shown = player();
  if (!shown) return;
  CardFacts facts = FactsOf(*shown);
  facts.nationality = 0;   // there is no room for flags
  facts.pin = PinOf(*shown, ePanelCategory == Field);
  facts.points = ePanelCategory == Role ? 0 : PointsToGive(*shown);   // a role's cross lies there
  facts.unavailable = ePanelCategory <= Reserve ? Admission::WhyNot(object(), *shown) : "";   // not in hand, nor for a role
  card->Show(facts);
  ShowView();
  if (eHeaderParam) eHeaderParam->SetParam(*shown);
  if (eHeaderStamina) eHeaderStamina->SetParam(*shown, ePanelCategory <= Bench && facts.unavailable.empty());
  if (focus) focus->SetActive(m_canFocused && shown->IsFieldEffect());
}
void PlayerPanel::UpdateParam() {
  SetParam();
  if (auto* base = IsClone() ? dynamic_cast<PlayerPanel*>(&GetBase()) : nullptr) base->UpdateParam();
}
void PlayerPanel::UpdateBonusParam() {
  if (eHeaderParam && player()) eHeaderParam->SetBonusParam(*player());
}
void PlayerPanel::SetForceGauge(float share) {
  if (eHeaderStamina) eHeaderStamina->SetForceGaugeParam(share, ePanelCategory <= Bench);
}
void PlayerPanel::SetHeaderStaminaEnable(bool on) {
  if (eHeaderStamina) eHeaderStamina->object().SetActive(on);
}

void PlayerPanel::SetPanelObjectActive(bool active, bool gauge) {
  if (!active) PlayerPanelBase::SetPlayer(nullptr);
  object().SetActive(true);
  Disp(active);
  if (empty) empty->SetActive(!active);
  SetHeaderStaminaEnable(gauge);
}

PlayerPanel::View PlayerPanel::NextView() {
  Show(mNextView == View::Status ? View::Type : View::Status);
  return mNextView;
}
void PlayerPanel::Show(View view) {
  mNextView = view;
  for (auto* panel : engine::GameObject::Root().AllBelow<PlayerPanel>(false)) panel->ShowView();
}
void PlayerPanel::ShowView() {
  if (eHeaderParam) eHeaderParam->SetShowType(mNextView == View::Status, ePanelCategory == Drag);
}

}  // namespace game

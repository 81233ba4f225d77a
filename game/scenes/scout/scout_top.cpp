#include "game/scenes/scout/scout_top.h"

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"
#include "game/data/tables/gacha_tables.h"
#include "game/net/gacha_requesters.h"
#include "game/platform/sound.h"
#include "game/scenes/scout/scout_banner_view.h"
#include "game/scenes/scout/scout_steps.h"
#include "game/scenes/scout/trip_price.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(ScoutTopContent, engine::Component, e_bannerView, e_panelButton, e_content, OnClickPanel)
COMPONENT(ScoutTop, engine::Component, e_contentRoot, finger, way_back, e_gToggle, e_ticketToggle, e_itemGachaToggle, all,
          e_historyButton, OnTab)

void ScoutTopContent::Show(const GachaSchedulesData& scout, engine::Callback<void(int)> on_click) {
  schedule_id_ = scout.id;
  m_OnClick = std::move(on_click);
  e_bannerView->Setup(&scout);
}
void ScoutTopContent::SetLocked(bool locked) {
  const auto scout = GachaSchedulesDataManager::Get(schedule_id_);
  const auto refusal = scout ? WhyNotSend(*scout) : std::nullopt;
  const bool is_for_others = refusal && refusal->ends_visit;   // he says why
  e_panelButton->SetInteractable(!locked);
  e_content->SetAlpha(locked || is_for_others ? 0.45f : 1);
}
void ScoutTopContent::OnClickPanel() {
  m_OnClick(schedule_id_);
}

// ---- the list

void ScoutTop::OnEnable() { Rebuild(); }
void ScoutTop::ShowTab(engine::Toggle& wanted) {   // while all are hidden, none switches another off
  for (auto& tab : {e_gToggle, e_ticketToggle, e_itemGachaToggle}) tab->Set(tab.Get() == &wanted);
}
void ScoutTop::ShowFirstTab() { ShowTab(*e_gToggle); }
void ScoutTop::ShowTabOf(const GachaSchedulesData& scout) {
  const bool takes_tickets = scout.cost_type == GachaCostType::TICKET;
  ShowTab(scout.IsItemGacha() ? *e_itemGachaToggle : takes_tickets ? *e_ticketToggle : *e_gToggle);
}
void ScoutTop::OnTab(bool on) {
  if (!on || !object().active()) return;
  Sound::PlayDecideSE();
  Rebuild();
}
GachaHistoryType ScoutTop::HistoryType() const {
  return e_itemGachaToggle->on ? GachaHistoryType::ITEMS : GachaHistoryType::FOOTBALLERS;
}
bool ScoutTop::IsOnTab(const GachaSchedulesData& scout) const {
  if (e_itemGachaToggle->on) return scout.IsItemGacha();
  return scout.cost_type == (e_ticketToggle->on ? GachaCostType::TICKET : GachaCostType::MONEY);
}

void ScoutTop::Rebuild() {
  for (auto& panel : m_scoutTopContents) if (panel) panel->object().Destroy();
  m_scoutTopContents.clear();
  for (auto& scout : GachaSchedulesDataManager::GetGachaSchedulesDatas(GameStateManager::TutorialStatus())) {
    if (!IsOnTab(*scout) || !scout->GetStep(scout->step_num)) continue;
    auto* panel = engine::Create<ScoutTopContent>("Scout/Banner", e_contentRoot.Get());
    panel->Show(*scout, {this, [this](int id) { on_choose(id); }});
    m_scoutTopContents.push_back(panel);
  }
  Guide();
}

// ---- the first steps of a new club: its scout, and then the way back

void ScoutTop::Guide() {
  const bool is_first = ScoutSteps::IsFirst(), goes_back = !is_first && ScoutSteps::IsGuided();
  finger->SetActive(is_first);
  way_back->SetActive(goes_back);
  all->SetInteractable(!goes_back);
  MenuCommon::Instance().SetRayCasterEnable(!is_first);
  e_historyButton->SetInteractable(!is_first);
  for (auto& tab : {e_gToggle, e_ticketToggle, e_itemGachaToggle}) tab->SetInteractable(!is_first);
  if (auto* list = e_contentRoot->GetAbove<engine::ScrollView>()) list->Enable(!is_first);
  for (auto& panel : m_scoutTopContents) panel->SetLocked(goes_back || (is_first && panel != m_scoutTopContents[0]));
}

}  // namespace game

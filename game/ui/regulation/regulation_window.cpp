#include "game/ui/regulation/regulation_window.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/tables/club_tables.h"
#include "game/models/owned_footballer_data.h"
#include "game/platform/sound.h"
#include "game/team/deck_limit.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/profile/profile_window.h"
#include "game/ui/regulation/rule_list.h"

namespace game {

COMPONENT(RegulationFootballer, engine::Component, card, name_text, e_nationalityText, OnClickProfile)
COMPONENT(RegulationWindow, engine::Component, rules, field_effects, e_tabRoot, first_tab, footballer, rules_scroll,
          OnClickOk, OnClickReturn)
COMPONENT(RegulationErrorUiPresenter, engine::Component, rules, OnClickReturn)

static void Open(engine::GameObject& window) {
  window.SetActive(true);
  BackButtonManager::Instance().AddList(&window, false);
}
static void Hide(engine::GameObject& window) {
  BackButtonManager::Instance().DeleteList(&window);
  window.SetActive(false);
}

// ---- the rules

static std::vector<std::string> TextsOf(const PvpRegulationData& regulation) {
  std::vector<std::string> texts;
  for (int i = 0; i < int(PvpRegulationData::Category::LENGTH); ++i)
    if (const auto category = PvpRegulationData::Category(i); regulation.IsExist(category))
      texts.push_back(regulation.GetRegulationDescription(category));
  return texts;
}
void RegulationWindow::CallRegulationWindow(const PvpRegulationData& regulation, int field_effect_group, CallbackFunc agreed,
                                            const Footballers& footballers) {
  m_cbb = std::move(agreed);
  Open(object());
  rules->Show(TextsOf(regulation));
  field_effects->Show(GetFieldEffectTextListByGroup(field_effect_group));
  e_tabRoot->SetActive(!footballers.empty());
  first_tab->Set(true);
  rules_scroll->object().SetActive(true);   // no tab does it when there are none
  rules_scroll->SetNormalizedPosition({0, 1});
  ShowFootballers(footballers);
}
void RegulationWindow::ShowFootballers(const Footballers& footballers) {
  for (auto& cell : cells_) if (cell) cell->Destroy();
  cells_.clear();
  for (auto& somebody : footballers) {
    engine::GameObject& cell = footballer->object().Clone(footballer->object().parent());
    cell.SetActive(true);
    cell.Get<RegulationFootballer>()->Setup(somebody);
    cells_.push_back(&cell);
  }
}
void RegulationFootballer::Setup(std::shared_ptr<const OwnedFootballerData> footballer) {
  m_playerData = std::move(footballer);
  const CardFacts facts = CardFacts::Of(*m_playerData);
  card->Show(facts);
  name_text->SetText(facts.FullName());
  auto country = NationalityDataManager::Get(facts.nationality);
  e_nationalityText->SetText(country ? country->name : "");
}
void RegulationFootballer::OnClickProfile() {
  Sound::PlayDecideSE();
  ProfileWindow::Open(*m_playerData, ProfileWindow::Type::SCOUT_LIST);
}

void RegulationWindow::OnClickOk() {
  Sound::PlayDecideSE();
  const CallbackFunc agreed = std::exchange(m_cbb, nullptr);
  Close();
  agreed();
}
void RegulationWindow::OnClickReturn() {
  Sound::PlayCancelSE();
  Close();
}
void RegulationWindow::Close() {
  m_cbb = nullptr;
  Hide(object());
}
void RegulationWindow::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickReturn(); });
}

// ---- those that are broken

void RegulationErrorUiPresenter::Setup(const std::vector<std::string>& errors, CallbackFunc closed) {
  m_cbb = std::move(closed);
  Open(object());
  rules->Show(errors);
}
void RegulationErrorUiPresenter::OnClickReturn() {
  Sound::PlayCancelSE();
  const CallbackFunc closed = std::exchange(m_cbb, nullptr);
  Close();
  closed();
}
void RegulationErrorUiPresenter::Close() {
  m_cbb = nullptr;
  Hide(object());
}
void RegulationErrorUiPresenter::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickReturn(); });
}

}  // namespace game

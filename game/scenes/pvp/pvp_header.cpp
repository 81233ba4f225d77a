#include "game/scenes/pvp/pvp_header.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/button_exclusive_control.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/date_views.h"
#include "game/ui/widgets/switcher_toggle.h"

namespace game {

using Lock = ButtonExclusiveControl;

COMPONENT(PvpHeaderUiPresenter, engine::Component, e_switcherBehaviour, e_explanationButtonText, e_leagueNameText, e_tabInfos,
          e_leaguePeriodView, OnClickExplanation)

void PvpHeaderUiPresenter::OnCreate() {
  for (int i = 0; i < static_cast<int>(e_tabInfos.size()); ++i) {
    e_tabInfos[i]->Setup(i == tab_);
    e_tabInfos[i]->OnValueChangedSkipLatestValueAsObservable().Subscribe(this, [this, i](bool on) {
      if (on) onTabChange(i);
    });
  }
}

void PvpHeaderUiPresenter::ChangeMode(int modes, ChangeTab change_tab) {
  static constexpr const char* SWITCHER_TAG[] = {"EXPLANATION", "TAB", "TIMER", "LEAGUE_INFO"};
  std::string tag;
  for (int i = 0; i < static_cast<int>(std::size(SWITCHER_TAG)); ++i) if (modes & 1 << i) tag += SWITCHER_TAG[i];
  if (!tag.empty()) e_switcherBehaviour->GetSwitcher().OnUpdate(tag);
  m_changeTabEvent = std::move(change_tab);
}
void PvpHeaderUiPresenter::onTabChange(int tab) {
  if (tab == tab_) return;
  if (!Lock::GetInstance().Lock(Lock::Layer::Global)) return e_tabInfos[tab_]->Toggle()->Set(true);   // not now
  tab_ = tab;
  const auto done = [] { Lock::GetInstance().Unlock(Lock::Layer::Global); };
  m_changeTabEvent ? m_changeTabEvent(tab, done) : done();
}

void PvpHeaderUiPresenter::SetTabInfo(const std::vector<std::string>& texts) {
  for (size_t i = 0; i < e_tabInfos.size(); ++i) e_tabInfos[i]->UpdateText(i < texts.size() ? texts[i] : "");
}
void PvpHeaderUiPresenter::SetLeagueInfo(const std::string& name, const std::string& start, const std::string& end) {
  e_leagueNameText->SetText(name);
  e_leaguePeriodView->SetTime(start, end);
}
void PvpHeaderUiPresenter::SetButtonText(const std::string& text) { e_explanationButtonText->SetText(text); }

}  // namespace game

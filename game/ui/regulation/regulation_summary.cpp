#include "game/ui/regulation/regulation_summary.h"

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/platform/sound.h"
#include "game/ui/regulation/regulation_window.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(PvpRegulationUiPresenter, engine::Component, m_regulations, m_openDialogButton, any_team, OnClickOpenDialog)

static std::string WordsOf(const PvpRegulationData& rules) {
  std::string words;
  for (int i = 0; i < int(PvpRegulationData::Category::LENGTH); ++i)
    if (const auto category = PvpRegulationData::Category(i); rules.IsExist(category))
      words += rules.GetRegulationDescription(category) + "\n";
  while (words.ends_with('\n')) words.pop_back();
  return words;
}
void PvpRegulationUiPresenter::Setup(MasterRow<RegulationData> regulation, engine::GameObject* windows) {
  regulation_ = std::move(regulation);
  windows_ = windows;
  const PvpRegulationData rules(regulation_);
  if (!rules.IsExist()) return Disable();
  if (m_regulations) m_regulations->SetText(WordsOf(rules));
  if (m_openDialogButton) m_openDialogButton->object().SetActive(true);
  if (any_team) any_team->SetActive(false);
}
void PvpRegulationUiPresenter::Disable() {
  if (m_regulations) m_regulations->SetText("");
  if (m_openDialogButton) m_openDialogButton->object().SetActive(false);
  if (any_team) any_team->SetActive(true);
}
void PvpRegulationUiPresenter::OnClickOpenDialog() {
  Sound::PlayDecideSE();
  if (!window_) window_ = engine::Create<RegulationWindow>("Regulation/Window", windows_.Get());
  window_->CallRegulationWindow(PvpRegulationData(regulation_), 0, {});
}

}  // namespace game

#include "game/ui/result/level_up_dialog.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/result/level_up_panel.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(LevelUpDialog, Dialog, eButtonOk, eTitleText, eTextLevelUp, otherLevelupPlayerCount, ePanelTemplate, eContentsPanel,
          e_DialogRect, OnButtonClickOk)

LevelUpDialog* LevelUpDialog::Open(const std::string& title, const std::string& headline,
                                   const LevelUpReportData::ListItemParams& params, Callback callback) {
  if (params.empty()) return nullptr;
  const bool is_single = params.size() == 1 && params[0].mIsSingle;
  return &DialogManager::Instance().Open<LevelUpDialog>(
      DialogCallType::Level, DialogCanvas::Dialog, is_single ? "LevelUp/SingleDialog" : "LevelUp/Dialog", std::move(callback),
      [&](LevelUpDialog& dialog) {
        dialog.eTitleText->SetText(title);
        dialog.eTextLevelUp->SetText(headline);
        dialog.eButtonOk->SetInteractable(false);
        const size_t shown = std::min(params.size(), kPanels);
        for (size_t i = 0; i < shown; ++i) dialog.AddParam(params[i]);
        const float spare = is_single ? 0 : (kPanels - shown) * 142;   // a panel and its gap
        dialog.e_DialogRect->SetSize(dialog.e_DialogRect->placement().size - engine::Vec2{0, spare});
        const std::string others = Say("MSG_TEAMTRAINING_T_LEVELUP_OTHERS");
        dialog.otherLevelupPlayerCount->SetText(params.size() > shown ? Utility::StringFormat(others, params.size() - shown) : "");
        if (!is_single) Sound::Play(Sound::JINGLE::ID_004);
      });
}
void LevelUpDialog::AddParam(const LevelUpReportData::ListItemParam& param) {
  engine::GameObject& made = ePanelTemplate->object().Clone(eContentsPanel.Get());
  made.SetActive(true);
  auto& panel = *made.Get<LevelUpPanel>();
  panel.SetParam(param, m_levelUpPanelList.size() % 2 == 0);
  m_levelUpPanelList.push_back(&panel);
}

bool LevelUpDialog::isAllPanelLevelupEnd() const {
  return std::ranges::all_of(m_levelUpPanelList, [](auto& panel) { return panel->IsLevelupEnd(); });
}
void LevelUpDialog::OnFrame() {
  if (!isAllPanelLevelupEnd()) m_wait_timer = SKIP_WAIT_TIME;
  else if (m_wait_timer > 0) m_wait_timer -= static_cast<float>(engine::Clock::delta);
  else eButtonOk->SetInteractable(true);
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickOk(); });
}
void LevelUpDialog::OnButtonClickOk() {
  if (!eButtonOk->Usable()) return;
  Sound::PlayDecideSE();
  Finish(static_cast<int>(Result::Ok));
}

}  // namespace game

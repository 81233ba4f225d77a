#include "game/ui/dialogs/warning_dialog.h"

#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_resize_manager.h"

namespace game {

COMPONENT(WarningDialog, Dialog, e_yesButtonText, e_cancelButtonText, e_warningText, e_resizer, OnClickButtonYes,
          OnClickButtonCancel, OnClickButtonClose)

void WarningDialog::OnStart() {
  Dialog::OnStart();
  object().SetPosition({0, 0, object().placement().position.z});
}
void WarningDialog::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickButtonClose(); });
}

void WarningDialog::SetParameterWarning(const std::string& message) {
  m_result = Result::NONE;
  if (e_yesButtonText) e_yesButtonText->SetText(Say("MSG_COMMON_B_YES"));
  if (e_cancelButtonText) e_cancelButtonText->SetText(Say("MSG_COMMON_B_CANCEL"));
  if (e_warningText) e_warningText->SetText(message);
  if (e_resizer) e_resizer->ScrollToTop();
}

void WarningDialog::OnClickButtonYes() {
  if (m_result != Result::NONE) return;
  Sound::PlayDecideSE();
  setResult(Result::YES);
}
void WarningDialog::OnClickButtonCancel() {
  if (m_result != Result::NONE) return;
  Sound::PlayCancelSE();
  setResult(Result::CANCEL);
}
void WarningDialog::OnClickButtonClose() {
  if (m_result != Result::NONE) return;
  Sound::PlayCancelSE();
  setResult(Result::CLOSE);
}
void WarningDialog::setResult(Result result) {
  m_result = result;
  Finish(static_cast<int>(result));
}

}  // namespace game

#include "game/ui/dialogs/dialog.h"

#include "game/app/back_button.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(Dialog, engine::Component)

void Dialog::OnStart() { BackButtonManager::Instance().AddList(&object(), false); }
void Dialog::OnDestroy() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
  if (DialogManager::IsExistInstance()) DialogManager::Instance().Forget(*this);
}

void Dialog::Finish(int result) {
  engine::Ref<Dialog> self(this);
  m_callback(*this, result);
  if (self && mIsClose) object().Destroy();
}

}  // namespace game

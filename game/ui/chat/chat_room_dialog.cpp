#include "game/ui/chat/chat_room_dialog.h"

#include "engine/core/component.h"
#include "game/app/back_button.h"
#include "game/features.h"
#include "game/platform/sound.h"
#include "game/ui/chat/chat_room_ui.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(ChatRoomDialog, Dialog, e_chatRoomUi, OnCloseButton)

void ChatRoomDialog::Open() {
  DialogManager::Instance().Open<ChatRoomDialog>(DialogCallType::Chat, DialogCanvas::Dialog, "Chat/ChatRoomDialog",
                                                 {}, [](ChatRoomDialog& dialog) { dialog.Setup(); });
}
void ChatRoomDialog::Setup() { e_chatRoomUi->Setup(); }
void ChatRoomDialog::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnCloseButton(); });
}
void ChatRoomDialog::Visit(int user) {
  Sound::PlayDecideSE();
  Finish(0);
  ask::club.open_other(user);
}
void ChatRoomDialog::OnCloseButton() {
  Sound::PlayCancelSE();
  Finish(0);
}

}  // namespace game

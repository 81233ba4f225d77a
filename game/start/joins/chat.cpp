#include "game/features.h"
#include "game/ui/chat/chat_room_dialog.h"

namespace game {

void JoinChat() { ask::chat.open = ChatRoomDialog::Open; }

}  // namespace game

#pragma once
// The chat, over wherever the player is.
#include "game/ui/dialogs/dialog.h"

namespace game {

class ChatRoomUi;

class ChatRoomDialog : public Dialog {
 public:
  static void Open();
  void Setup();
  void Visit(int user);   // makes room for that club's page
  void OnCloseButton();
  engine::Ref<ChatRoomUi> e_chatRoomUi;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

}  // namespace game

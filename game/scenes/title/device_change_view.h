#pragma once
// Over the title: a club moves here from another device, with its user ID and its transfer password.
//
//   view->OpendWindow({this, [this](bool has_changed) { ... }});
#include <string>

#include "engine/core/component.h"

namespace engine { class InputField; }

namespace game {

class UiButton;
struct MessageChangeUserTerminal;

class DeviceChangeView : public engine::Component {
 public:
  using Callback = engine::Callback<void(bool is_changed)>;
  void OpendWindow(Callback callback);
  void CloseWindow();

  // What the window's controls call.
  void OnInputEndCheck();                 // OK waits for both fields
  void OnButtonClickOK() { if (!m_isPushButton) Press(), sendChangeUserTerminal(false); }
  void OnButtonClickCancel();
  void OnButtonClickPasswordReset();      // in the phone's browser

  engine::Ref<engine::InputField> eInputFieldId, eInputFieldPass;
  engine::Ref<UiButton> eButtonOk;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  static void Press();
  void sendChangeUserTerminal(bool rewrite);   // rewrite: in place of the club that this device has
  bool callbackMessage(MessageChangeUserTerminal& sent);
  void MoveIn(const MessageChangeUserTerminal& sent);
  void AskToReplace(const MessageChangeUserTerminal& sent);

  Callback m_callback;
  bool m_isPushButton = false, m_isDeviceChanged = false;
};

}  // namespace game

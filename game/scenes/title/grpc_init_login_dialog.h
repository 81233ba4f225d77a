#pragma once
// Asks for a mail address and a password.
//
//   GrpcInitLoginDialog::Open([](Dialog& dialog, int button) {
//     if (button == int(GrpcInitLoginDialog::Result::OK)) SignIn(static_cast<GrpcInitLoginDialog&>(dialog));
//   });
#include "game/ui/dialogs/dialog.h"

namespace engine { class InputField; class Text; }

namespace game {

class GrpcInitLoginDialog : public Dialog {
 public:
  static GrpcInitLoginDialog& Open(Callback callback);
  enum class Result { NONE = -1, OK, Cancel, KIND };
  void Init();   // both fields empty
  std::string GetInputMailAddress() const;
  std::string GetInputPassword() const;

  void OnClickButtonOK() { Press(Result::OK); }
  void OnClickButtonCancel() { Press(Result::Cancel); }
  void setResult(Result result);
  void close() { Finish(static_cast<int>(Result::NONE)); }
  void InputValueChange();
  void InputEndEditMailAddress() { InputValueChange(); }
  void InputEndEditPassword() { InputValueChange(); }

  engine::Ref<engine::GameObject> e_okButton, e_cancelButton;
  engine::Ref<engine::InputField> e_mailAdressInputField, e_passwordInputField;
  void Describe(engine::Fields& fields) override;

 private:
  void Press(Result result);
  Result m_result = Result::NONE;
};

}  // namespace game

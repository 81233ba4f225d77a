#include "game/scenes/title/grpc_init_login_dialog.h"

#include "engine/ui/input_field.h"
#include "game/data/tables/language_data_manager.h"
#include "game/platform/sound.h"
#include "game/save/utility.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

// Letters, of which each is one UTF-16 unit: others are not taken.
static constexpr size_t inputMailAdressStringLen = 128, inputPasswordStringLen = 64;

COMPONENT(GrpcInitLoginDialog, Dialog, e_okButton, e_cancelButton, e_mailAdressInputField, e_passwordInputField,
          OnClickButtonOK, OnClickButtonCancel, InputValueChange, InputEndEditMailAddress, InputEndEditPassword)

GrpcInitLoginDialog& GrpcInitLoginDialog::Open(Callback callback) {
  return DialogManager::Instance().Open<GrpcInitLoginDialog>(
      DialogCallType::GrpcInitLogin, DialogCanvas::Dialog, "Title/GrpcInitLoginDialog", std::move(callback),
      [](GrpcInitLoginDialog& dialog) { dialog.Init(); });
}

void GrpcInitLoginDialog::Init() {
  m_result = Result::NONE;
  for (auto& button : {e_okButton, e_cancelButton}) button->SetActive(true);
  for (auto& field : {e_mailAdressInputField, e_passwordInputField}) field->SetText("");
}
std::string GrpcInitLoginDialog::GetInputMailAddress() const { return e_mailAdressInputField->text; }
std::string GrpcInitLoginDialog::GetInputPassword() const { return e_passwordInputField->text; }

static void Limit(engine::InputField& field, size_t letters) {
  std::string text = LanguageDataManager::Return4byteStringDelete(field.text);
  std::erase_if(text, [](char c) { return c == '\n' || c == '\r'; });
  size_t end = 0;
  for (; end < text.size() && letters > 0; --letters) end += Utility::LetterSize(std::string_view(text).substr(end));
  text.resize(end);
  if (text != field.text) field.SetText(text);
}
void GrpcInitLoginDialog::InputValueChange() {
  Limit(*e_mailAdressInputField, inputMailAdressStringLen);
  Limit(*e_passwordInputField, inputPasswordStringLen);
}

void GrpcInitLoginDialog::Press(Result result) {
  if (m_result != Result::NONE) return;
  Sound::PlayDecideSE();
  setResult(result);
}
void GrpcInitLoginDialog::setResult(Result result) {
  m_result = result;
  Finish(static_cast<int>(result));
}

}  // namespace game

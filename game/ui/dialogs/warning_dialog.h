#pragma once
// A warning that may be long, with Yes, Cancel and a cross. Only the first press counts.
#include <string>

#include "game/ui/dialogs/dialog.h"

namespace engine { class Text; }

namespace game {

class DialogResizeManager;

class WarningDialog : public Dialog {
 public:
  enum class Result { NONE = -1, CLOSE, YES, CANCEL, KIND };
  void SetParameterWarning(const std::string& message);
  void OnClickButtonYes();
  void OnClickButtonCancel();
  void OnClickButtonClose();
  void setResult(Result result);   // ends it without a sound

  engine::Ref<engine::Text> e_yesButtonText, e_cancelButtonText, e_warningText;
  engine::Ref<DialogResizeManager> e_resizer;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  Result m_result = Result::NONE;
};

}  // namespace game

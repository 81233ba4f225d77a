#pragma once
// The message dialog: a text of one or several pages, an optional title, one of ten sets of buttons, and at times a
// field to write in. DialogManager opens it.
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/text.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class Button; class InputField; }

namespace game {

class DialogResizeManager;

class BaseDialog : public Dialog {
 public:
  enum class Result { Ok, Yes, No, Close, Left, Right, Ad, OkRevers, CancelRevers, Kind };
  enum class ButtonType {
    SystemNotSet = -1, Ok, OkClose, YesNo, YesNoClose, LeftRight, LeftRightClose, YesNoAd, YesNoAdClose,
    OkCancelRevers, Kind
  };
  static constexpr std::string_view CODE_NEW_PAGE = "#%$p#";   // between the pages of a message

  void SetMessage(const std::string& message);   // all pages but the last have only OK
  const std::string& GetMessage() const { return pageMessage; }   // of the page that is shown
  void SetButtonType(ButtonType type);
  void SetTitle(const std::optional<std::string>& title);   // none: without the scarf
  void SetRichText(bool is_rich);
  void SetAlignment(engine::Align align, engine::VerticalAlign vertical);
  void SetTapHere(bool on);   // only the right button can be pressed, and a finger points at it
  void AgreeInRed();          // to what can't be undone; before any button gets its name

  void SetOkButtonName(const std::string& name) { SetButtonLabel(Result::Ok, name); }
  void SetYesButtonName(const std::string& name) { SetButtonLabel(Result::Yes, name); }
  void SetNoButtonName(const std::string& name) { SetButtonLabel(Result::No, name); }
  void SetButtonName(const std::string& left, const std::string& right);
  void SetButtonLabel(Result button, const std::string& name);
  engine::GameObject* GetButton(Result button) const;   // throws for a number that is no button

  // The field takes `length` wide characters, or twice as many narrow ones.
  void SetInputFieldParam(const std::string& text, const std::string& placeholder, int length);
  void SetDisableInputField();
  std::string GetInputText() const;

  // What the template's buttons and its field call.
  void OnButtonClickOk();   // the next page, if there is one
  void OnButtonClickYes() { Press(Result::Yes); }
  void OnButtonClickNo() { Press(Result::No); }
  void OnButtonClickClose() { Press(Result::Close); }
  void OnButtonClickLeft() { Press(Result::Left); }
  void OnButtonClickRight() { Press(Result::Right); }
  void OnButtonClickAd() { Press(Result::Ad); }
  void InputValueChange();
  void InputEndEdit() { InputValueChange(); }

  engine::Ref<engine::GameObject> e_buttonOk, e_buttonClose, e_buttonYes, e_buttonNo, e_buttonLeft, e_buttonRight,
      e_buttonAd, e_buttonOkReversPosition, e_buttonCancelReversPosition, e_buttonRightTapHere;
  engine::Ref<engine::Text> e_title, e_messageText;
  std::vector<engine::Ref<engine::GameObject>> e_titleBase, e_untitledBase;   // shown with a title, and without one
  engine::Ref<engine::InputField> e_inputField;
  engine::Ref<DialogResizeManager> e_resizer;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  enum class Status { None, In, Normal, Out };
  void ShowPage();
  void ShowButtons();
  void Press(Result button);
  void PressBack();
  ButtonType ShownType() const;

  std::vector<std::string> messages;
  std::string pageMessage;
  size_t page = 0;
  ButtonType buttonType = ButtonType::SystemNotSet;
  int inputStringLen = 0;
  Result mResult = Result::Ok;
  bool m_isTapHere = false;
  Status state = Status::None;
};

}  // namespace game

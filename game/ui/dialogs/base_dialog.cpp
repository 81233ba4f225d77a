#include "game/ui/dialogs/base_dialog.h"

#include "engine/core/fields.h"
#include "engine/core/quote.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_resize_manager.h"
#include "game/ui/widgets/label.h"

namespace game {

using Result = BaseDialog::Result;
using ButtonType = BaseDialog::ButtonType;

COMPONENT(BaseDialog, Dialog, e_buttonOk, e_buttonClose, e_buttonYes, e_buttonNo, e_buttonLeft, e_buttonRight,
          e_buttonAd, e_buttonOkReversPosition, e_buttonCancelReversPosition, e_buttonRightTapHere, e_title,
          e_messageText, e_titleBase, e_untitledBase, e_inputField, e_resizer, OnButtonClickOk, OnButtonClickYes,
          OnButtonClickNo, OnButtonClickClose, OnButtonClickLeft, OnButtonClickRight, OnButtonClickAd, InputValueChange,
          InputEndEdit)

// ---- its life

void BaseDialog::OnStart() {
  Dialog::OnStart();
  object().SetPosition({0, 0, object().placement().position.z});
  state = Status::In;
}

void BaseDialog::OnFrame() {
  switch (state) {
    case Status::None: return;
    case Status::In: state = Status::Normal; return;
    case Status::Normal:
      if (!m_isTapHere) BackButtonManager::Instance().BackButtonProc(&object(), [this] { PressBack(); });
      return;
    case Status::Out: {
      engine::Ref<BaseDialog> self(this);
      Finish(static_cast<int>(mResult));
      if (self && !GetClose()) state = Status::Normal;
    }
  }
}

// ---- buttons

static std::vector<Result> ButtonsOf(ButtonType type) {
  switch (type) {
    case ButtonType::Ok: return {Result::Ok};
    case ButtonType::OkClose: return {Result::Ok, Result::Close};
    case ButtonType::YesNo: return {Result::Yes, Result::No};
    case ButtonType::YesNoClose: return {Result::Yes, Result::No, Result::Close};
    case ButtonType::LeftRight: return {Result::Left, Result::Right};
    case ButtonType::LeftRightClose: return {Result::Left, Result::Right, Result::Close};
    case ButtonType::YesNoAd: return {Result::Yes, Result::No, Result::Ad};
    case ButtonType::YesNoAdClose: return {Result::Yes, Result::No, Result::Ad, Result::Close};
    case ButtonType::OkCancelRevers: return {Result::OkRevers, Result::CancelRevers};
    case ButtonType::SystemNotSet:
    case ButtonType::Kind: return {};
  }
  return {};
}

void BaseDialog::PressBack() {
  switch (ShownType()) {
    case ButtonType::Ok: return OnButtonClickOk();
    case ButtonType::OkClose:
    case ButtonType::YesNoClose:
    case ButtonType::LeftRightClose:
    case ButtonType::YesNoAdClose: return OnButtonClickClose();
    case ButtonType::YesNo:
    case ButtonType::YesNoAd: return OnButtonClickNo();
    default: return;
  }
}

void BaseDialog::Press(Result button) {
  if (state != Status::Normal) return;
  button == Result::No || button == Result::Close ? Sound::PlayCancelSE() : Sound::PlayDecideSE();
  mResult = button;
  state = Status::Out;
}
void BaseDialog::OnButtonClickOk() {
  if (state != Status::Normal) return;
  if (page + 1 >= messages.size()) return Press(Result::Ok);
  Sound::PlayDecideSE();
  ++page;
  ShowPage();
  ShowButtons();
}

void BaseDialog::SetButtonType(ButtonType type) {
  buttonType = type;
  ShowButtons();
}
ButtonType BaseDialog::ShownType() const { return page + 1 < messages.size() ? ButtonType::Ok : buttonType; }
void BaseDialog::ShowButtons() {
  auto shown = ButtonsOf(ShownType());
  for (int i = 0; i < static_cast<int>(Result::Kind); ++i) {
    auto button = static_cast<Result>(i);
    if (auto* o = GetButton(button)) o->SetActive(std::ranges::find(shown, button) != shown.end());
  }
}

engine::GameObject* BaseDialog::GetButton(Result button) const {
  switch (button) {
    case Result::Ok: return e_buttonOk.Get();
    case Result::Yes: return e_buttonYes.Get();
    case Result::No: return e_buttonNo.Get();
    case Result::Close: return e_buttonClose.Get();
    case Result::Left: return e_buttonLeft.Get();
    case Result::Right: return e_buttonRight.Get();
    case Result::Ad: return e_buttonAd.Get();
    case Result::OkRevers: return e_buttonOkReversPosition.Get();
    case Result::CancelRevers: return e_buttonCancelReversPosition.Get();
    case Result::Kind: break;
  }
  std::string name(engine::EnumName(button));
  throw std::invalid_argument("wrong button idnt=" + (name.empty() ? std::to_string(static_cast<int>(button)) : name));
}
void BaseDialog::SetButtonLabel(Result button, const std::string& name) {
  auto* o = GetButton(button);
  auto* text = o ? o->GetBelow<engine::Text>() : nullptr;
  if (!text) return;
  if (auto* label = text->Get<Label>()) label->textId.clear();   // the template's own word
  text->SetText(name);
}
void BaseDialog::SetButtonName(const std::string& left, const std::string& right) {
  SetButtonLabel(Result::Left, left);
  SetButtonLabel(Result::Right, right);
}
void BaseDialog::AgreeInRed() {
  engine::GameObject &green = *e_buttonYes, &red = *object().FindBelow("ForGood");
  green.SetActive(false);
  std::swap(green.name, red.name);   // it takes its place
  e_buttonYes = &red;
}
void BaseDialog::SetTapHere(bool on) {
  m_isTapHere = on;
  if (e_buttonRightTapHere) e_buttonRightTapHere->SetActive(on);
  for (auto& other : {e_buttonLeft, e_buttonNo, e_buttonClose}) {
    if (!other) continue;
    for (auto* button : other->AllBelow<engine::Button>()) button->SetInteractable(!on);
  }
}

// ---- words

void BaseDialog::SetMessage(const std::string& message) {
  messages.clear();
  page = 0;
  for (std::string_view rest = message;;) {
    size_t end = rest.find(CODE_NEW_PAGE);
    messages.emplace_back(rest.substr(0, end));
    if (end == rest.npos) break;
    rest.remove_prefix(end + CODE_NEW_PAGE.size());
  }
  ShowPage();
}
void BaseDialog::ShowPage() {
  pageMessage = messages[page];
  if (e_messageText) e_messageText->SetText(pageMessage);
  if (e_resizer) e_resizer->ScrollToTop();
}

void BaseDialog::SetTitle(const std::optional<std::string>& title) {
  if (title && e_title) e_title->SetText(*title);
  for (auto& part : e_titleBase) if (part) part->SetActive(title.has_value());
  for (auto& part : e_untitledBase) if (part) part->SetActive(!title);
}
void BaseDialog::SetRichText(bool is_rich) {
  if (!e_messageText) return;
  e_messageText->rich = is_rich;
  e_messageText->SetText(e_messageText->text);
}
void BaseDialog::SetAlignment(engine::Align align, engine::VerticalAlign vertical) {
  if (!e_messageText) return;
  e_messageText->align = align;
  e_messageText->vertical = vertical;
  e_messageText->object().MarkChanged();
}

// ---- the field

void BaseDialog::SetInputFieldParam(const std::string& text, const std::string& placeholder, int length) {
  inputStringLen = length;
  if (!e_inputField) return;
  e_inputField->object().SetActive(true);
  e_inputField->SetText(engine::Unquote(text));
  if (auto* hint = e_inputField->placeholder ? e_inputField->placeholder->Get<engine::Text>() : nullptr)
    hint->SetText(placeholder);
  if (e_resizer) e_resizer->SetInputFieldEnable(true);
}
void BaseDialog::SetDisableInputField() {
  if (e_inputField) e_inputField->object().SetActive(false);
}
std::string BaseDialog::GetInputText() const { return e_inputField ? e_inputField->text : ""; }

void BaseDialog::InputValueChange() {
  std::string limited = GameCommonManager::ConvertDialogInputString(e_inputField->text, inputStringLen);
  if (limited != e_inputField->text) e_inputField->SetText(limited);
}

}  // namespace game

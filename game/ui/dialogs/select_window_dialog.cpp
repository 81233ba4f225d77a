#include "game/ui/dialogs/select_window_dialog.h"

#include "engine/core/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/platform/sound.h"

namespace game {

using engine::GameObject;

COMPONENT(SelectToggle, LabelToggle, OnValueChange)
COMPONENT(SelectWindowDialog, Dialog, eButtonOk, eButtonClose, eContentsPanel, eButtonOkText, eTitleText,
          eLanguageText, eLanguageTitleText, eScroll, e_entry, OnButtonClickOk, OnButtonClickClose)

// ---- an entry

void SelectToggle::OnCreate() { m_toggle = Get<engine::Toggle>(); }
void SelectToggle::Init(int id, const std::string& name, std::string text, bool is_on, Callback callback) {
  m_id = id;
  m_text = std::move(text);
  if (view) view->SetText(name);
  Change(is_on);
  m_callback = std::move(callback);
}
void SelectToggle::Change(bool is_on) {
  if (!m_toggle) return;
  m_toggle->Set(is_on);
  m_toggle->SetInteractable(!is_on);
  UpdateView();
}
void SelectToggle::OnValueChange(bool is_on) {
  if (!m_callback) return;
  m_callback(m_id, is_on);
  Change(is_on);
  if (is_on) Sound::PlayDecideSE();
}

// ---- the list

void SelectWindowDialog::AddObjectParam(const DataParam& param, bool is_on) {
  GameObject& entry = e_entry->object().Clone(eContentsPanel.Get());
  entry.name = param.name;
  AddObject(&entry, param, is_on);
}
void SelectWindowDialog::AddObject(GameObject* object, const DataParam& param, bool is_on) {
  auto* entry = object ? object->Get<SelectToggle>() : nullptr;
  if (!entry) return;
  object->SetParent(eContentsPanel.Get(), engine::Keep::Local);
  object->SetActive(true);
  entry->Init(param.id, param.name, param.text, is_on, {this, [this](int id, bool on) { SetToggleType(id, on); }});
  objectList.push_back(entry);
  mLanguageCodes[param.id] = param.language_code;
  if (is_on) setLanguageText(param.text, param.language_code);
  AllowOk();
}

void SelectWindowDialog::SetToggleType(int id, bool is_on) {
  if (!is_on) return;
  for (auto& entry : objectList) {
    if (entry->id() == id) setLanguageText(entry->GetText(), mLanguageCodes[id]);
    else entry->Change(false);
  }
  AllowOk();
}
int SelectWindowDialog::GetToggleId() const {
  auto picked = std::ranges::find_if(objectList, [](auto& entry) { return entry->IsOn(); });
  return picked == objectList.end() ? 0 : (*picked)->id();
}
void SelectWindowDialog::AllowOk() {
  bool has_picked = std::ranges::any_of(objectList, [](auto& entry) { return entry->IsOn(); });
  if (auto* ok = eButtonOk->GetBelow<engine::Button>()) ok->SetInteractable(has_picked);
}

void SelectWindowDialog::ShowSelected(int position) {
  static constexpr int kScrolls = 3;   // entries, from here on
  if (!eScroll) return;
  int count = objectList.size();
  eScroll->vertical = count >= kScrolls;
  if (count == 0) return;
  position = std::clamp(position, 0, count - 1);   // it may be none of them
  eScroll->ScrollTo(objectList[position]->object(), engine::ScrollView::Place::Begin);
}

// ---- words

static void Say(const engine::Ref<engine::Text>& text, const std::string& key) {
  if (text) text->SetText(Say(key));
}

void SelectWindowDialog::SetTitleType(TitleType type, const std::optional<std::string>& title,
                                      const std::optional<std::string>& sub_title) {
  mTitleType = type;
  auto set = [&](const char* title_key, const char* sub_title_key) {
    Say(eTitleText, title_key);
    Say(eLanguageTitleText, sub_title_key);
  };
  switch (type) {
    case TitleType::Nationality: return set("MSG_REGIONSELECT_T_TITLE", "MSG_REGIONSELECT_T_002");
    case TitleType::City: return set("MSG_DIVSELECT_T_01", "MSG_DIVSELECT_T_03");
    case TitleType::Hometown: return set("MSG_DIVSELECT_T_05", "MSG_DIVSELECT_T_07");
    case TitleType::DeviceChangeSelect: return set("MSG_LANGUAGE_T_TITLE", "MSG_LANGUAGE_T_SUBTITLE");
    case TitleType::Free:
      if (title && eTitleText) eTitleText->SetText(*title);
      if (sub_title && eLanguageTitleText) eLanguageTitleText->SetText(*sub_title);
      return;
    case TitleType::Language:   // follows the picked entry
    case TitleType::Num: return;
  }
}
void SelectWindowDialog::setLanguageText(const std::string& text, std::string language_code) {
  if (eLanguageText) eLanguageText->SetText(text);
  if (mTitleType != TitleType::Language || language_code.empty()) return;
  for (char& c : language_code) c = std::toupper(static_cast<unsigned char>(c));
  Say(eTitleText, "MSG_LANGUAGE_T_TITLE_" + language_code);
  Say(eLanguageTitleText, "MSG_LANGUAGE_T_SUBTITLE_" + language_code);
}

// ---- its life and its buttons

void SelectWindowDialog::OnStart() {
  Dialog::OnStart();
  object().SetPosition({0, 0, object().placement().position.z});
  Say(eButtonOkText, "MSG_COMMON_B_OK");
  state = Status::In;
}
void SelectWindowDialog::OnFrame() {
  switch (state) {
    case Status::None: return;
    case Status::In: state = Status::Normal; return;
    case Status::Normal: return BackButtonManager::Instance().BackButtonProc(&object(), [this] { PressBack(); });
    case Status::Out: {
      engine::Ref<SelectWindowDialog> self(this);
      Finish(mResult);
      if (!self || GetClose()) return;
      SetClose(true);
      state = Status::Normal;
    }
  }
}
void SelectWindowDialog::PressBack() {
  if (buttonType == ButtonType::OkClose) OnButtonClickClose();
  else if (buttonType == ButtonType::Ok && SceneChanger::Instance().GetNowScene() == SceneName::TITLE) OnBackButton();
}

void SelectWindowDialog::SetButtonType(ButtonType type) {
  buttonType = type;
  UpdateButtonType();
}
void SelectWindowDialog::UpdateButtonType() {
  const ButtonType type = buttonType;
  eButtonOk->SetActive(type == ButtonType::Ok || type == ButtonType::OkClose);
  eButtonClose->SetActive(type == ButtonType::OkClose);
  AllowOk();
}
GameObject* SelectWindowDialog::GetButton(Result button) const {
  if (button == Result::Ok) return eButtonOk.Get();
  if (button == Result::Close) return eButtonClose.Get();
  throw std::invalid_argument("wrong button idnt=" + std::string(engine::EnumName(button)));
}

void SelectWindowDialog::OnButtonClickOk() {
  if (state != Status::Normal) return;
  Sound::PlayDecideSE();
  SetResult(static_cast<int>(Result::Ok));
}
void SelectWindowDialog::OnButtonClickClose() {
  if (state != Status::Normal) return;
  Sound::PlayCancelSE();
  SetResult(static_cast<int>(Result::Close));
}
void SelectWindowDialog::OnBackButton() {
  Sound::PlayCancelSE();
  SetResult(static_cast<int>(Result::Back));
  SetClose(false);
}
void SelectWindowDialog::SetResult(int result) {
  mResult = result;
  state = Status::Out;
}

}  // namespace game

#include "game/ui/widgets/toggle_button.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/platform/sound.h"

namespace game {

using engine::GameObject;
using engine::Toggle;
using engine::Touch;

COMPONENT(LabelToggle, engine::Component, view, textId, useTextId, isEditToggleColor, m_offColor, m_onColor,
          e_isListToggle, Onclick)
COMPONENT(ToggleButton, engine::Component)
COMPONENT(ListButton, ToggleButton)

// The label

bool LabelToggle::IsOn() const {
  auto* toggle = Get<Toggle>();
  return toggle && toggle->on;
}
void LabelToggle::OnStart() {
  if (!isEditToggleColor) {
    m_offColor = e_isListToggle ? TOGGLE_TEXT_COLOR_BLUE_GRAY : TOGGLE_TEXT_COLOR_WHITE;
    m_onColor = TOGGLE_TEXT_COLOR_BLUE;
  }
  UpdateView();
}
void LabelToggle::UpdateView() {
  if (!view) return;
  if (useTextId && !textId.empty()) view->SetText(Say(textId));
  if (Get<Toggle>()) view->SetColor(IsOn() ? m_onColor : m_offColor);
}
void LabelToggle::Onclick() {
  UpdateView();
  if (IsOn()) Sound::PlayDecideSE();
}

// The toggle

void ToggleButton::OnCreate() {
  m_toggle = Get<Toggle>();
  m_labeltoggle = Get<LabelToggle>();
}
void ToggleButton::Init(int id, bool isOn, ValueChangeCallBack callback) {
  OnCreate();   // its screen may still be hidden
  m_callback = std::move(callback);
  m_id = id;
  if (!std::exchange(m_setOnEvent, true) && m_toggle)
    m_toggle->changed.Add(this, [this](const engine::Argument& is_on) { OnValueChange(is_on.number != 0); });
  Change(isOn);
}
void ToggleButton::Change(bool isOn) {
  if (!m_toggle) return;
  m_toggle->Set(isOn);
  if (m_labeltoggle) m_labeltoggle->UpdateView();
}
void ToggleButton::OnValueChange(bool isOn) {
  if (!m_callback) return;
  ValueChangeCallBack callback = m_callback;   // it may call Init
  callback(m_id, isOn);
  if (m_labeltoggle) m_labeltoggle->UpdateView();
}
void ToggleButton::OnClick(Touch&) {
  if (m_setOnEvent) Sound::PlayDecideSE();
}

// Entries of lists

Toggle* ListButton::GetToggle() const { return m_toggle.Get(); }

static void ShowFlag(GameObject& shown_in, int nationality) {
  const bool is_known = GameCommonManager::SetNationalityImage(&shown_in, nationality);
  if (auto* flag = shown_in.Get<engine::RawImage>()) flag->Enable(is_known);   // rather than another country's
}
void ListButton::Init(int id, const std::string& label, bool isTextId, bool isOn, bool useChildren,
                      ValueChangeCallBack callback, int nationalityId) {
  m_label = label;
  OnCreate();
  if (useChildren) {
    bool has_flag = nationalityId >= 0;
    GameObject *plain = object().Find("Label"), *nationality = object().Find("Nationality");
    if (plain && has_flag) plain->SetActive(false);
    if (nationality) nationality->SetActive(has_flag);
    if (!has_flag) ShowLabel(plain, isTextId);
    else if (nationality) ShowLabel(nationality->Find("Text"), isTextId);
    if (has_flag && nationality) ShowFlag(*nationality, nationalityId);
  }
  Init(id, isOn, std::move(callback));
}
void ListButton::ShowLabel(GameObject* shown_in, bool isTextId) {
  auto* text = shown_in ? shown_in->Get<engine::Text>() : nullptr;
  if (!text) return;
  if (m_labeltoggle) m_labeltoggle->view = text;
  if (!isTextId) return text->SetText(m_label);
  if (m_label.empty() || !m_labeltoggle) return;
  m_labeltoggle->useTextId = true;
  m_labeltoggle->textId = m_label;
}

}  // namespace game

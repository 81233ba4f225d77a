#include "game/ui/widgets/switcher_toggle.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/ui/switcher/switcher.h"

namespace game {

COMPONENT(SwitcherToggle, engine::Component, e_toggleText, e_toggleSwitcher, e_interactableSwitcher)

engine::Toggle* SwitcherToggle::Toggle() const { return Get<engine::Toggle>(); }
bool SwitcherToggle::IsOn() const { return Toggle() && Toggle()->on; }
bool SwitcherToggle::IsInteractable() const { return Toggle() && Toggle()->interactable; }
void SwitcherToggle::UpdateText(const std::string& text) {
  if (e_toggleText) e_toggleText->SetText(text);
}

void SwitcherToggle::Setup(bool isOn, const std::optional<std::string>& text) {
  if (text) UpdateText(*text);
  auto* toggle = Toggle();
  if (!toggle) return;
  toggle->Set(isOn);
  if (!std::exchange(listens_, true))
    toggle->changed.Add(this, [this](const engine::Argument& is_on) { OnToggleValueChanged(is_on.number != 0); });
  TellState();
}
void SwitcherToggle::TellState() { Toggle()->changed.Fire({.number = double(IsOn())}); }
void SwitcherToggle::OnToggleValueChanged(bool isOn) {
  if (e_toggleSwitcher) e_toggleSwitcher->GetSwitcher().OnUpdate(isOn);
  m_isOnReactiveProperty.Set(isOn);
}
void SwitcherToggle::UpdateInteractable(bool can_be_used) {
  auto* toggle = Toggle();
  if (!toggle) return;
  toggle->SetInteractable(can_be_used);
  if (e_interactableSwitcher) e_interactableSwitcher->GetSwitcher().OnUpdate(can_be_used);
  if (can_be_used) TellState();
}

void SwitcherToggle::RegisterToggleGroup(engine::ToggleGroup* group) {
  if (auto* toggle = group ? Toggle() : nullptr) toggle->SetGroup(group);
}
void SwitcherToggle::UnRegisterToggleGroup() {
  if (auto* toggle = Toggle()) toggle->SetGroup(nullptr);
}

}  // namespace game

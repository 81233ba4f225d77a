#include "engine/ui/button.h"

#include "engine/core/component.h"
#include "engine/ui/press.h"

namespace engine {

COMPONENT(Button, Selectable, click)
COMPONENT(Toggle, Selectable, on, mark, group, changed)
COMPONENT(ToggleGroup, Component, allow_none)

Hook<std::shared_ptr<void>()> press_companion{"presses.companion"};

void Button::OnClick(Touch&) {
  if (Usable()) click.Fire();
}

void Toggle::OnEnable() {
  Selectable::OnEnable();
  if (group) group->Join(*this);
  ShowMark();
}
void Toggle::OnDisable() {
  Selectable::OnDisable();
  if (group) group->Leave(*this);
}
void Toggle::OnClick(Touch&) {
  if (!Usable()) return;
  bool last = on && group && !group->allow_none;
  if (last) return;
  const std::shared_ptr<void> companion = press_companion();
  Set(!on);
}
void Toggle::Set(bool next) {
  if (on == next) return;
  on = next;
  ShowMark();
  Ref<Toggle> self = this;
  if (on && group && active()) group->SwitchOffOthers(*this);
  if (self && on == next) changed.Fire({.number = double(on)});
}
void Toggle::SetGroup(ToggleGroup* next) {
  if (group.Get() == next) return;
  if (group) group->Leave(*this);
  group = next;
  if (next && active()) next->Join(*this);
}
void Toggle::ShowMark() {
  if (mark) mark->SetActive(on);
}

Toggle* ToggleGroup::Chosen() const {
  for (Toggle* toggle : toggles_) if (toggle->on) return toggle;
  return nullptr;
}
void ToggleGroup::Join(Toggle& toggle) {
  if (std::find(toggles_.begin(), toggles_.end(), &toggle) == toggles_.end()) toggles_.push_back(&toggle);
  if (toggle.on) SwitchOffOthers(toggle);
}
void ToggleGroup::Leave(Toggle& toggle) { std::erase(toggles_, &toggle); }
void ToggleGroup::SwitchOffOthers(const Toggle& chosen) {
  std::vector<Ref<Toggle>> others;   // a handler may show, hide or destroy some
  for (Toggle* toggle : toggles_) if (toggle != &chosen && toggle->on) others.push_back(toggle);
  for (auto& toggle : others) if (toggle && chosen.on) toggle->Set(false);
}

}  // namespace engine

#pragma once
// A toggle whose looks are groups of a switcher, tagged "On" and "Off".
#include <optional>
#include <string>

#include "engine/core/stream.h"

namespace engine { class Text; class Toggle; class ToggleGroup; }

namespace game {

class SwitcherBehaviour;

class SwitcherToggle : public engine::Component {
 public:
  void Setup(bool isOn, const std::optional<std::string>& text = {});
  void UpdateText(const std::string& text);
  void UpdateInteractable(bool can_be_used);
  void RegisterToggleGroup(engine::ToggleGroup* group);
  void UnRegisterToggleGroup();
  engine::Toggle* Toggle() const;
  bool IsOn() const;
  bool IsInteractable() const;

  // The first one also tells the present state.
  engine::StreamValue<bool>& OnValueChangedAsObservable() { return m_isOnReactiveProperty; }
  engine::Stream<bool>& OnValueChangedSkipLatestValueAsObservable() { return m_isOnReactiveProperty.changes(); }

  engine::Ref<engine::Text> e_toggleText;
  engine::Ref<SwitcherBehaviour> e_toggleSwitcher, e_interactableSwitcher;   // whether it is on; whether it can be used
  void Describe(engine::Fields& fields) override;

 private:
  void OnToggleValueChanged(bool isOn);
  void TellState();
  engine::StreamValue<bool> m_isOnReactiveProperty;
  bool listens_ = false;
};

}  // namespace game

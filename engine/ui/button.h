#pragma once
// Buttons, toggles and groups of toggles.
#include "engine/core/event.h"
#include "engine/ui/selectable.h"

namespace engine {

class Button : public Selectable, public ClickHandler {
 public:
  Event click;   // once for each press, while it is usable
  void OnClick(Touch& touch) override;
  void Describe(Fields& fields) override;
};

class ToggleGroup;

class Toggle : public Selectable, public ClickHandler {
 public:
  bool on = false;                // set it by Set
  Ref<GameObject> mark;           // shown while it is on
  Ref<ToggleGroup> group;         // set it by SetGroup
  Event changed;                  // with 1 or 0, only when it really changed
  void Set(bool on);
  void SetGroup(ToggleGroup* group);
  void OnClick(Touch& touch) override;
  void Describe(Fields& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowMark();
};

// At most one of its toggles is on. Only those that are shown count.
class ToggleGroup : public Component {
 public:
  bool allow_none = false;        // whether the player may switch the last one off
  Toggle* Chosen() const;         // none: nothing has been chosen yet
  const std::vector<Toggle*>& toggles() const { return toggles_; }
  void Describe(Fields& fields) override;

 private:
  friend class Toggle;
  void Join(Toggle& toggle);
  void Leave(Toggle& toggle);
  void SwitchOffOthers(const Toggle& chosen);
  std::vector<Toggle*> toggles_;
};

}  // namespace engine

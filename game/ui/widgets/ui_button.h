#pragma once
// The game's button: whatever else sits on its object and is a transition shows its state.
#include "engine/core/event.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"

namespace engine { class Image; }

namespace game {

enum class SelectableState { NORMAL = 0, HIGHLIGHTED = 1, PRESSED = 2, SELECTED = 3, DISABLED = 4 };

class ISelectableTransition {
 public:
  virtual void DoStateTransition(SelectableState state, bool immediately) = 0;
 protected:
  ~ISelectableTransition() = default;
};

class UiButton : public engine::Button {
 public:
  UiButton() { look = Look::None; }
  std::string why;                        // what a tap is told while the button is disabled: a text or its key
  void Refuse(const std::string& reason); // disabled for this reason; without one it can be pressed
  void OnClick(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 protected:
  void ShowState(State state, bool at_once) override;
};

// Fades the colour of some graphics.
class ColorTransition : public engine::Component, public ISelectableTransition {
 public:
  std::vector<engine::Ref<engine::Graphic>> e_graphics;
  engine::Color e_normal, e_highlighted, e_pressed{200 / 255.f, 200 / 255.f, 200 / 255.f, 1}, e_selected,
      e_disabled{128 / 255.f, 128 / 255.f, 128 / 255.f, 1};
  float e_duration = 0.1f;
  void DoStateTransition(SelectableState state, bool immediately) override;
  void UpdateEnabled(bool isEnabled) { Enable(isEnabled); }
  void Describe(engine::Fields& fields) override;

 private:
  void setColor(const engine::Color& color);
  engine::Tween fade_;
};

// Grows or shrinks some objects.
class ScaleTransition : public engine::Component, public ISelectableTransition {
 public:
  std::vector<engine::Ref<engine::GameObject>> m_transforms;
  engine::Vec3 m_normal{1, 1, 1}, m_highlighted{1, 1, 1}, m_selected{1, 1, 1}, m_disabled{1, 1, 1};
  engine::Vec3 m_pressed{1.05f, 1.05f, 1.05f};
  float m_duration = 0.05f;
  void DoStateTransition(SelectableState state, bool immediately) override;
  void Describe(engine::Fields& fields) override;

 private:
  void SetScale(const engine::Vec3& scale);
  engine::Tween move_;
};

// Gives some images another sprite; a state without one keeps the last.
class SpriteTransition : public engine::Component, public ISelectableTransition {
 public:
  std::vector<engine::Ref<engine::Image>> e_images;
  std::string e_normal, e_highlighted, e_pressed, e_selected, e_disabled;
  void DoStateTransition(SelectableState state, bool immediately) override;
  void Describe(engine::Fields& fields) override;

 private:
  void setSprite(const std::string& sprite);
};

// Shows something over a button while it is pressed, as Kit/PressBlack.
class ButtonFilter : public engine::Component, public ISelectableTransition {
 public:
  engine::Ref<engine::GameObject> e_PressedObject;   // none: the child "PressBlack"
  void DoStateTransition(SelectableState state, bool immediately) override;
  void Describe(engine::Fields& fields) override;
};

// Moves what stands on a button down with it.
class SinkTransition : public engine::Component, public ISelectableTransition {
 public:
  engine::Ref<engine::GameObject> content;
  float depth = 6;
  void DoStateTransition(SelectableState state, bool immediately) override;
  void Describe(engine::Fields& fields) override;

 private:
  bool sunk_ = false;
};

}  // namespace game

#pragma once
// What all controls that are pressed share: whether they can be used, and how they show it.
#include "engine/core/step.h"
#include "engine/ui/graphic.h"
#include "engine/ui/touch.h"

namespace engine {

class Selectable : public Component, public PressHandler, public HoverHandler {
 public:
  enum class State { Normal = 0, Pressed = 2, Selected = 3, Disabled = 4 };   // 1 would be a mouse's highlight
  enum class Look { None, Tint, Sprites, Objects, Triggers };   // Triggers: the object's Animator gets the state's name

  bool interactable = true;
  Look look = Look::Tint;
  Ref<Graphic> graphic;   // that is tinted or changes its sprite; none: the object's own
  Color normal_color, pressed_color{0.78f, 0.78f, 0.78f, 1}, selected_color, disabled_color{0.78f, 0.78f, 0.78f, 0.5f};
  float fade = 0.1f;      // seconds from tint to tint
  std::string pressed_sprite, selected_sprite, disabled_sprite;   // none: stays as it was
  Ref<GameObject> normal_object, pressed_object, selected_object, disabled_object;   // one of them is shown

  bool Usable() const;                  // it and all groups above it are interactable, and it is shown
  void SetInteractable(bool on);
  void SetSelected(bool on);            // a field that is edited, the tab that is open
  bool selected() const { return selected_; }
  State state() const { return state_; }
  static void RefreshBelow(const GameObject& group);   // after a change of its groups

  void OnDown(Touch& touch) override;
  void OnUp(Touch& touch) override;
  void OnEnter(Touch& touch) override;
  void OnExit(Touch& touch) override;
  void Describe(Fields& fields) override;

 protected:
  // `at_once`: without a fade, as when it appears.
  virtual void ShowState(State state, bool at_once);
  void Refresh(bool at_once = false);
  void OnEnable() override;
  void OnDisable() override;

 private:
  Graphic* Painted() const;
  void ShowTint(State state, bool at_once);
  void ShowSprite(State state);
  void ShowObject(State state);
  void SetTrigger(State state);
  void SetTint(const Color& tint);
  Step<> Fade(Color to);

  // The graphic's own looks, and what was made of them. Copied with the object, as its graphic is.
  Color own_color_, shown_color_, tint_;
  std::string own_sprite_, shown_sprite_;
  bool selected_ = false, held_ = false, inside_ = false;
  State state_ = State::Normal;
  Step<> fading_;
};

}  // namespace engine

#pragma once
// Footballers' panels under a finger that drags. Each panel has a DragAndDrop, which tells the one DragBase that a screen
// has: what floats under the finger, and knows what a drop does.
//
//   class DragPanel : public DragBase { ... };
//   drag_panel->InitLink();             // from now on it hears of all panels
//   DragAndDrop::mDraggable(false);     // ... and no more, until StateBack
#include "engine/ui/touch.h"

namespace game {

class DragBase : public engine::Component {
 public:
  void InitLink();
  virtual void SetPos(const engine::Vec3& world) { object().SetWorldPosition(world); }

  // `panel` has the DragAndDrop. Places of the finger are pixels.
  virtual void OnClick(engine::Touch& touch, engine::GameObject& panel) {}
  virtual void OnPointerDown(engine::Touch& touch, engine::GameObject& panel) {}
  virtual void OnPointerEnter(engine::Touch& touch, engine::GameObject& panel) {}   // also while another one is dragged
  virtual void OnPointerExit(engine::Touch& touch, engine::GameObject& panel) {}
  virtual void OnBeginDrag(engine::Touch& touch, engine::GameObject& panel) {}
  virtual void OnDrag(engine::Touch& touch, engine::GameObject& panel) {}
  virtual void OnEndDrag(engine::Touch& touch, engine::GameObject& panel) {}        // always follows
  virtual bool IsRouteToParent(engine::Touch& touch, engine::GameObject& panel) { return false; }   // its list scrolls
  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override { object().SetActive(false); }
};

class DragAndDrop : public engine::Component,
                    public engine::PressHandler, public engine::ClickHandler,
                    public engine::HoverHandler, public engine::DragHandler {
 public:
  // For all panels at once.
  static bool mDraggable() { return state_.draggable; }
  static bool mClickable() { return state_.clickable; }
  static void mDraggable(bool on) { before_.draggable = std::exchange(state_.draggable, on); }
  static void mClickable(bool on) { before_.clickable = std::exchange(state_.clickable, on); }
  static void StateBack() { state_ = before_; }   // both as before their last change
  static inline engine::Ref<DragBase> mPanel;

  void OnDown(engine::Touch& touch) override;
  void OnClick(engine::Touch& touch) override;
  void OnEnter(engine::Touch& touch) override;
  void OnExit(engine::Touch& touch) override;
  void OnBeginDrag(engine::Touch& touch) override;
  void OnDrag(engine::Touch& touch) override;
  void OnEndDrag(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 private:
  struct State {
    bool draggable, clickable;
  };
  static inline State state_{true, true}, before_{true, true};
  enum class Gesture { None, Drag, Scroll } gesture_ = Gesture::None;
};

}  // namespace game

#pragma once
// A button that goes on while it is held, faster and faster.
#include "engine/core/event.h"
#include "engine/ui/touch.h"

namespace game {

class LongPress : public engine::Component, public engine::PressHandler {
 public:
  engine::Event onLongPress;
  float eIntervalAction = 0.25f, eIntervalActionLimit = 0.1f;   // seconds: the first interval, and the shortest
  float eChangeSpan = 0.8f;                                     // each interval is this share of the one before
  bool eCallEventFirstPress = false;                            // also at once
  bool isPressed() const { return isPressed_; }
  void EndPress() { isPressed_ = false; }

  void OnDown(engine::Touch& touch) override;
  void OnUp(engine::Touch& touch) override { EndPress(); }
  void Describe(engine::Fields& fields) override;

 protected:
  void OnEnable() override { EndPress(); }
  void OnFrame() override;

 private:
  void Wait();
  float m_intervalAction = 0.1f;
  double m_nextTime = 0;
  bool isPressed_ = false;
};

// The same within a list, which still scrolls when the finger moves on.
class LongPressScroll : public LongPress, public engine::DragHandler {
 public:
  bool m_routeToParent = false;   // off: drags end here
  void OnBeginDrag(engine::Touch& touch) override;
  void OnDrag(engine::Touch& touch) override;
  void OnEndDrag(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;
};

// Whether a finger holds it now.
class UIPress : public engine::Component, public engine::PressHandler {
 public:
  bool IsPress() const { return m_isPress && enabled(); }
  void OnDown(engine::Touch&) override { m_isPress = true; }
  void OnUp(engine::Touch&) override { m_isPress = false; }
  void Describe(engine::Fields& fields) override;

 private:
  void OnDisable() override { m_isPress = false; }
  bool m_isPress = false;
};

}  // namespace game

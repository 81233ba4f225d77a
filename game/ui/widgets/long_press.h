#pragma once
// What is held.
#include "engine/core/event.h"
#include "engine/ui/touch.h"

namespace game {

class UIPress : public engine::Component, public engine::PressHandler {
 public:
  bool IsPress() const { return m_isPress && enabled(); }
  void OnDown(engine::Touch&) override { m_isPress = true; }
  void OnUp(engine::Touch&) override { m_isPress = false; }
  void Describe(engine::Fields& fields) override;

 protected:
  void OnDisable() override { m_isPress = false; }
  bool m_isPress = false;
};

// Goes on while it is held, faster and faster. Once the finger moves on, it is the list's around it.
class LongPress : public UIPress {
 public:
  engine::Event onLongPress;
  float eIntervalAction = 0.25f, eIntervalActionLimit = 0.1f;   // seconds: the first interval, and the shortest
  float eChangeSpan = 0.8f;                                     // each interval is this share of the one before
  bool eCallEventFirstPress = false;                            // also at once
  void EndPress() { m_isPress = false; }
  void OnDown(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnFrame() override;

 private:
  void Wait();
  float m_intervalAction = 0.1f;
  double m_nextTime = 0;
};

// The same where a finger that trembles goes on holding it. The list around it follows that finger all the same, or not.
class LongPressScroll : public LongPress, public engine::DragHandler {
 public:
  bool m_routeToParent = false;
  void OnBeginDrag(engine::Touch& touch) override { Route(&DragHandler::OnBeginDrag, touch); }
  void OnDrag(engine::Touch& touch) override { Route(&DragHandler::OnDrag, touch); }
  void OnEndDrag(engine::Touch& touch) override { Route(&DragHandler::OnEndDrag, touch); }
  void Describe(engine::Fields& fields) override;

 private:
  void Route(void (DragHandler::*event)(engine::Touch&), engine::Touch& touch);
};

}  // namespace game

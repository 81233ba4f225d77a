#pragma once
// A button that goes on while it is held, faster and faster. A list that it stands in still scrolls.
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

}  // namespace game

#pragma once
// A text that is longer than its place slides to its end, waits, and starts again.
#include "engine/core/step.h"

namespace engine { class Text; }

namespace game {

class ScrollText : public engine::Component {
 public:
  engine::Ref<engine::GameObject> m_area;   // what is seen of it; a mask cuts the rest
  engine::Ref<engine::Text> m_text;
  float m_speed = 1;       // canvas units per second
  int m_delayMs = 1000;    // at either end
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnLateFrame() override;
  void Measure();
  void PutAt(float x);
  engine::Step<> Slide(float length);
  std::string text_;
  engine::Vec2 size_;
};

}  // namespace game

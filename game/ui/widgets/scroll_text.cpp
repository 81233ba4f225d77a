#include "game/ui/widgets/scroll_text.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"

namespace game {

using engine::Clock;

COMPONENT(ScrollText, engine::Component, m_area, m_text, m_speed, m_delayMs)

void ScrollText::OnEnable() { Measure(); }
void ScrollText::OnLateFrame() {
  if (m_text && (m_text->text != text_ || !(m_text->object().RectSize() == size_))) Measure();
}
void ScrollText::Measure() {
  StopSteps();
  if (!m_text || !m_area) return;
  text_ = m_text->text;
  size_ = m_text->object().RectSize();
  PutAt(0);
  float beyond = m_text->PreferredWidth() - m_area->RectSize().x;
  if (beyond > 0 && m_speed > 0) Slide(beyond);
}
void ScrollText::PutAt(float x) {
  auto& object = m_text->object();
  object.SetPosition({x, object.placement().position.y, object.placement().position.z});
}
engine::Step<> ScrollText::Slide(float length) {
  while (m_text) {
    PutAt(0);
    co_await engine::Seconds(m_delayMs / 1000.0);
    for (double gone = 0; gone < length && m_text;) {
      gone += m_speed * Clock::delta;
      PutAt(-std::min<float>(length, gone));
      co_await engine::NextFrame();
    }
    co_await engine::Seconds(m_delayMs / 1000.0);
  }
}

}  // namespace game

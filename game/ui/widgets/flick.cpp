#include "game/ui/widgets/flick.h"

#include <cmath>

#include "engine/core/component.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/ui/touch.h"

namespace game {

COMPONENT(Flick, engine::Component, e_CanvasBaseSize, e_FlickRange)

void Flick::Init(bool locus_reset) {
  m_push = m_press = m_pushed = m_flick = false;
  m_raw = m_fit = {};
  m_time_start = m_time_end = m_time_start_flick = 0;
  m_time_delta = 0;
  m_flick_start = {};
  if (!locus_reset) return;
  m_new_locus = true;
  m_locus_lock = false;
  m_locus.clear();
}

engine::Vec2 Flick::FitCanvasSize(Vec2 point) const {
  const Vec2 screen = engine::Camera::screen;
  return {point.x / screen.x * e_CanvasBaseSize.x, point.y / screen.y * e_CanvasBaseSize.y};
}
Flick::Param Flick::Way(Vec2 from, Vec2 to, float seconds) {
  const Vec2 way = to - from;
  return {from, to, way, way.Length(), seconds > 0 ? way.Length() / seconds : 0};
}
float Flick::Angle(Vec2 axis, Vec2 way) {
  const float lengths = axis.Length() * way.Length();
  if (lengths <= 0) return 0;
  return std::acos(std::clamp((axis.x * way.x + axis.y * way.y) / lengths, -1.f, 1.f)) * 180 / M_PIf;
}

// ---- each frame

void Flick::OnFrame() {
  if (engine::Clock::time_scale == 0) return Pause();
  if (!ReadFinger()) return;
  Measure(m_pixel);
  Draw();
  m_time_end = engine::Clock::scaled;
  m_time_delta = m_time_end - m_time_start;
  if (m_time_delta <= 0) m_time_delta = m_time_end - m_last_time;
  m_raw = Way(m_raw.position_start, m_pixel, m_time_delta);
  m_fit = Way(m_fit.position_start, FitCanvasSize(m_raw.position_end), m_time_delta);
  MeasureFlick();
  m_last_time = m_time_end;
}
void Flick::Pause() {
  m_push = m_press = m_pushed = false;
  m_new_locus = true;
  m_locus_lock = false;
  m_locus.clear();
}
bool Flick::ReadFinger() {
  const auto fingers = engine::Touches::Now();
  if (fingers.empty()) return std::exchange(m_press, false) && std::exchange(m_push, false);
  const engine::Touch& first = fingers.front();
  m_pixel = first.position;
  m_push = first.began;
  if (first.began) {
    Init(false);
    m_push = m_press = m_pushed = true;
    m_time_start = m_time_end = engine::Clock::scaled;
    m_raw.position_start = m_raw.position_end = first.start;
    m_fit.position_start = FitCanvasSize(first.start);
    m_now_raw.position_end = first.start, m_now.position_end = m_fit.position_start;   // not from the last touch's end
  }
  m_press = !first.ended;
  if (first.ended && !m_pushed) Init(false);
  return true;
}
// What is told of a frame's way is that of the frame before: the trail follows the finger.
void Flick::Measure(Vec2 pixel) {
  m_now_raw = Way(m_now_raw.position_end, pixel, 0);
  m_now = Way(m_now.position_end, FitCanvasSize(m_now_raw.position_start), 0);
}
void Flick::MeasureFlick() {
  if (!m_flick && m_pushed && m_fit.distance_delta >= e_FlickRange) {
    m_flick = true;
    m_time_start_flick = m_time_end;
    m_flick_start = m_fit.position_start;
  }
  if (!m_flick) return;
  m_time_delta_flick = m_time_end - m_time_start_flick;
  if (m_time_delta_flick <= 0) m_time_delta_flick = m_time_end - m_last_time;
  m_flick_way = Way(m_flick_start, m_fit.position_end, m_time_delta_flick);
  m_raw_flick_delta = m_raw.position_delta;
}

// ---- the trail

void Flick::BeginLocus() {
  m_locus.clear();
  m_new_locus = false;
}
void Flick::Draw() {
  if (m_locus_lock) return;
  if (m_push) m_new_locus = true;
  if (m_new_locus) BeginLocus();
  else if (m_now.position_delta != Vec2()) m_locus.push_back(m_now.position_end);
}

// ---- where it went down

bool Flick::IsPickupCircle(Vec2 screen_point, float range) const {
  return m_pushed && (m_fit.position_start - FitCanvasSize(screen_point)).Length() <= range / 2;
}
bool Flick::IsPickupBox(const engine::Rect& rect) const { return m_pushed && rect.Has(m_fit.position_start); }
bool Flick::IsPickupBox(Vec2 screen_point, const engine::Rect& rect) const {
  return m_pushed && rect.Has(m_fit.position_start - FitCanvasSize(screen_point));
}

}  // namespace game

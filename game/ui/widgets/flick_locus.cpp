#include "game/ui/widgets/flick_locus.h"

#include <array>

#include "engine/core/component.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/painter.h"
#include "engine/render/texture.h"
#include "game/ui/widgets/flick.h"
#include "game/ui/widgets/target_ring.h"

namespace game {

using engine::Color;
using engine::Vec2;

COMPONENT(FlickLocus, engine::Graphic, e_Flick, e_ShowTime, e_Width, e_StartColor, e_EndColor, e_StartAlpha, e_EndAlpha)
COMPONENT(TouchRing, engine::Component, e_CanvasRect, circle)

static float Between(float a, float b, float share) { return a + (b - a) * share; }

// ---- the trail

void FlickLocus::Reset() {
  m_points.clear();
  m_remain = 0;
  m_shown = false;
  object().MarkChanged();
}
void FlickLocus::OnLateFrame() {
  if (!e_Flick) return;
  e_Flick->SetCanvasSize(object().RectSize());
  m_remain = std::max(0.f, m_remain - static_cast<float>(engine::Clock::delta));
  if (!e_Flick->IsFlicking()) {
    m_shown = false;
  } else if (!e_Flick->GetLocus().empty()) {
    m_points = e_Flick->GetLocus();
    if (!std::exchange(m_shown, true) && !e_Flick->IsLocusLock()) m_remain = e_ShowTime;
  }
  if (m_points.empty()) return;
  if (m_remain <= 0) m_points.clear();
  object().MarkChanged();
}
void FlickLocus::Draw(engine::Painter& painter, const engine::Rect& rect) {
  const Color tone{Between(e_StartColor.r, e_EndColor.r, m_colorRatio), Between(e_StartColor.g, e_EndColor.g, m_colorRatio),
                   Between(e_StartColor.b, e_EndColor.b, m_colorRatio), 1};
  const float first = Between(e_StartAlpha, e_EndAlpha, Progress());
  for (size_t i = 1; i < m_points.size(); ++i) {
    const Vec2 from = m_points[i - 1] + Vec2{rect.x, rect.y}, way = m_points[i] - m_points[i - 1];
    if (way.Length() <= 0) continue;
    const Vec2 side = Vec2{-way.y, way.x} * (e_Width / 2 / way.Length());
    const std::array<engine::Painter::Corner, 4> corners{
        {{from - side, {}}, {from + way - side, {}}, {from + way + side, {}}, {from + side, {}}}};
    const float alpha = Between(first, e_EndAlpha, float(i) / m_points.size());
    painter.Convex(corners, engine::Texture::White(), tone.WithAlpha(alpha) * color, 0b0101);
  }
}

// ---- the ring

void TouchRing::StartTouchRing(engine::GameObject* ball, engine::Camera* camera) {
  m_ball = ball;
  m_ball_camera = camera;
}
void TouchRing::OnFrame() {
  if (m_ball && m_ball_camera)
    object().SetPosition(TargetRing::OnCanvas(*m_ball_camera, m_ball->ToWorld().position(), e_CanvasRect->RectSize()));
}

}  // namespace game

#include "game/ui/widgets/canvas_bounds_adjuster.h"

#include "engine/core/component.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::Vec2;
using engine::Vec3;

COMPONENT(CanvasBoundsAdjuster, engine::Component, m_boundsMode)
COMPONENT(ScalingAspectRatioFitter, engine::LayoutController, e_Frame)

const engine::Canvas* CanvasBoundsAdjuster::Scaler() const { return object().GetAbove<engine::Canvas>(); }
Vec2 CanvasBoundsAdjuster::GetCanvasSize() const { return Scaler() ? Scaler()->object().RectSize() : Vec2(); }
Vec3 CanvasBoundsAdjuster::GetCanvasWorldPosition() const {
  return Scaler() ? Scaler()->object().WorldPosition() : Vec3();
}

void CanvasBoundsAdjuster::SetBounds(EBoundsMode boundsMode) {
  m_boundsMode = boundsMode;
  UpdateBounds();
}
void CanvasBoundsAdjuster::UpdateBounds() {
  if (!Scaler()) return;
  m_safeArea = engine::Screen::SafeArea();
  SetAnchors(object(), {0.5f, 0.5f}, {0.5f, 0.5f});
  canvas_ = GetCanvasSize();
  object().SetWorldPosition(GetCanvasWorldPosition());
  if (m_boundsMode == EBoundsMode::Filled) object().SetSize(canvas_);
  if (m_boundsMode == EBoundsMode::Background) ApplyBackGroundBounds();
  if (m_boundsMode == EBoundsMode::SafeArea) ApplySafeArea();
  applied_ = object().RectSize();
}
void CanvasBoundsAdjuster::ApplyBackGroundBounds() {
  float ratio = CalculateAspectRatio(Scaler()->reference);
  bool wider = CalculateAspectRatio(canvas_) > ratio;
  object().SetSize(wider ? Vec2{canvas_.x, canvas_.x / ratio} : Vec2{canvas_.y * ratio, canvas_.y});
}
void CanvasBoundsAdjuster::ApplySafeArea() {
  float screen = engine::Screen::size().x, units = canvas_.x / screen;
  float left = m_safeArea.x, right = screen - m_safeArea.right();
  object().SetSize({units * m_safeArea.width, canvas_.y});
  float scale = object().ToWorld().Direction({1, 0, 0}).Length();
  object().SetWorldPosition(GetCanvasWorldPosition() + Vec3(units * (left - right) / 2 * scale, 0));
}
void CanvasBoundsAdjuster::OnLateFrame() {
  const bool is_same = engine::Screen::SafeArea() == m_safeArea && GetCanvasSize() == canvas_;
  if (!is_same || object().RectSize() != applied_) UpdateBounds();
}

void ScalingAspectRatioFitter::fit() {
  const engine::GameObject* frame = e_Frame ? e_Frame.Get() : object().parent();
  const Vec2 own = object().RectSize();
  if (!frame || own.x <= 0 || own.y <= 0) return;
  const float scale = std::min(frame->RectSize().x / own.x, frame->RectSize().y / own.y);
  object().SetScale({scale, scale, 1});
}

}  // namespace game

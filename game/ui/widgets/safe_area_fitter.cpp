#include "game/ui/widgets/safe_area_fitter.h"

#include "engine/core/component.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::Vec3;

COMPONENT(SafeAreaFitter, engine::Component, ForceTopCenterAnchorAndPivot)
COMPONENT(SafeAreaScaler, engine::Component, m_UseScale, m_ScaleLimitMax, m_ScaleLimitMin, m_IsLimitMapping)
COMPONENT(StretchSafeAreaOffset, SafeAreaScaler, m_Function, m_Offset)
COMPONENT(AttachSafeAreaScale, SafeAreaScaler, m_Mode)

void SafeAreaFitter::fitToSafeArea() {
  if (ForceTopCenterAnchorAndPivot) SetAnchors(object(), {0.5f, 1}, {0.5f, 1});
  fitted_ = engine::Screen::size();
  SetRectSize(object(), fitted_ * (1 / engine::Canvas::Of(object())->ScaleFactor()));
}
void SafeAreaFitter::OnLateFrame() {
  if (engine::Screen::size() != fitted_) fitToSafeArea();
}

template <class F> static Vec3 ForEach(const F& f) { return {f(&Vec3::x), f(&Vec3::y), f(&Vec3::z)}; }

Vec3 SafeAreaScaler::BaseScale() const {
  const engine::Rect usable = engine::Screen::SafeArea();
  const Vec3 share{usable.width / engine::Screen::size().x, usable.height / engine::Screen::size().y, 1};
  const auto wanted = [&](float Vec3::*axis) {
    switch (m_UseScale) {
      case UseScale::Norm: return share.xy().Length();
      case UseScale::X: return share.x;
      case UseScale::Y: return share.y;
      case UseScale::Z: return share.z;
      default: return share.*axis;
    }
  };
  return ForEach([&](float Vec3::*axis) {
    const auto [low, high] = std::minmax(m_ScaleLimitMin.*axis, m_ScaleLimitMax.*axis);
    const float scale = std::clamp(wanted(axis), low, high);
    return m_IsLimitMapping ? (scale - low) / (high - low) : scale;
  });
}

Vec3 StretchSafeAreaOffset::calcOffset() const {
  const Vec3 scale = BaseScale();
  return ForEach([&](float Vec3::*axis) {
    const float offset = m_Offset.*axis, by = scale.*axis;
    switch (m_Function) {
      case Function::Constant: return offset;
      case Function::MultScale: return offset * by;
      case Function::DivScale: return offset / by;
      case Function::MultOneMinusScale: return offset * (1 - by);
      case Function::DivOneMinusScale: return offset / (1 - by);
      case Function::MultScaleMinusOne: return offset * (by - 1);
      case Function::DivScaleMinusOne: return offset / (by - 1);
      default: return 0.f;
    }
  });
}
void StretchSafeAreaOffset::OnLateFrame() {
  const Vec3& now = object().placement().position;
  if (now == m_LastSettingPosition) return;
  m_LastSettingPosition = now + calcOffset();
  object().SetPosition(m_LastSettingPosition);
}

void AttachSafeAreaScale::OnLateFrame() {
  const Vec3& now = object().placement().scale;
  if (now == m_LastSettedScale) return;
  m_LastSettedScale = m_Mode == Mode::MultScale ? now * BaseScale() : BaseScale();
  object().SetScale(m_LastSettedScale);
}

}  // namespace game

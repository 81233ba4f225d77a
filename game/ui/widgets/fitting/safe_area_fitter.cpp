#include "game/ui/widgets/fitting/safe_area_fitter.h"

#include "engine/core/component.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::Rect;
using engine::Vec2;
using engine::Vec3;

COMPONENT(SafeAreaFitter, engine::Component, FitWidth, FitHeight, ForceTopCenterAnchorAndPivot)
COMPONENT(SafeAreaScaler, engine::Component, m_UseScale, m_ScaleLimitMax, m_ScaleLimitMin, m_IsLimitMapping)
COMPONENT(StretchSafeAreaOffset, SafeAreaScaler, m_Offset, m_Function)
COMPONENT(AttachSafeAreaScale, SafeAreaScaler, m_Mode)

// The fitter

Rect SafeAreaFitter::WholeScreen() {
  Vec2 size = engine::Screen::size();
  return {0, 0, size.x, size.y};
}
Rect SafeAreaFitter::referenceScreen() const {
  auto* canvas = object().GetAbove<engine::Canvas>();
  return canvas ? Rect{0, 0, canvas->reference.x, canvas->reference.y} : Rect();
}
void SafeAreaFitter::fitToSafeArea() {
  Rect reference = referenceScreen(), screen = WholeScreen();
  if (reference.width <= 0 || screen.width <= 0) return;
  Vec3 place = object().LocalPosition();
  if (ForceTopCenterAnchorAndPivot) SetAnchors(object(), {0.5f, 1}, {0.5f, 1});
  bool narrower = screenAspectRatio() < referenceScreenAspectRatio();
  float units = narrower ? reference.width / screen.width : reference.height / screen.height;
  object().SetSize(Vec2{(FitWidth ? SafeArea() : screen).width, (FitHeight ? SafeArea() : screen).height} * units);
  SetLocalPosition(object(), place);
}
void SafeAreaFitter::OnLateFrame() {
  if (!m_safeAreaAspectRatio.IsExpired(SafeArea())) return;
  safeAreaAspectRatio();
  fitToSafeArea();
}

// Factors

void SafeAreaScaler::OnCreate() {
  auto& [x, y, z] = m_ScaleLimitMax;
  if (x < m_ScaleLimitMin.x) std::swap(x, m_ScaleLimitMin.x);
  if (y < m_ScaleLimitMin.y) std::swap(y, m_ScaleLimitMin.y);
  if (z < m_ScaleLimitMin.z) std::swap(z, m_ScaleLimitMin.z);
}
SafeAreaFitter* SafeAreaScaler::SafeAreaFitter() const {
  if (!m_SafeAreaFitter) m_SafeAreaFitter = engine::FindComponent<game::SafeAreaFitter>();
  return m_SafeAreaFitter.Get();
}
Rect SafeAreaScaler::SafeAreaRect() const { return SafeAreaFitter() ? SafeAreaFitter()->SafeArea() : Rect(); }
Vec3 SafeAreaScaler::SafeAreaScale() const {
  if (!SafeAreaFitter()) return {1, 1, 1};
  Rect usable = SafeAreaRect(), screen = game::SafeAreaFitter::WholeScreen();
  return {usable.width / screen.width, usable.height / screen.height, 1};
}
template <class F> static Vec3 ForEach(const F& f) { return {f(&Vec3::x), f(&Vec3::y), f(&Vec3::z)}; }
Vec3 SafeAreaScaler::BaseScale() const {
  Vec3 scale = SafeAreaScale();
  auto all = [](float f) { return Vec3(f, f, f); };
  switch (m_UseScale) {
    case UseScale::Axis: break;
    case UseScale::Norm: scale = all(scale.xy().Length()); break;
    case UseScale::X: scale = all(scale.x); break;
    case UseScale::Y: scale = all(scale.y); break;
    case UseScale::Z: scale = all(scale.z); break;
  }
  return ForEach([&](float Vec3::*axis) {
    float low = m_ScaleLimitMin.*axis, high = m_ScaleLimitMax.*axis;
    float factor = std::min(std::max(scale.*axis, low), high);
    return m_IsLimitMapping ? float((double(factor) - low) / (double(high) - low)) : factor;
  });
}

// What uses them

Vec3 StretchSafeAreaOffset::calcOffset() const {
  Vec3 base = BaseScale();
  return ForEach([&](float Vec3::*axis) {
    float o = m_Offset.*axis, b = base.*axis;
    switch (m_Function) {
      case Function::Constant: return o;
      case Function::Zero: return 0.f;
      case Function::MultScale: return o * b;
      case Function::DivScale: return o / b;
      case Function::MultOneMinusScale: return o * (1 - b);
      case Function::DivOneMinusScale: return o / (1 - b);
      case Function::MultScaleMinusOne: return o * (b - 1);
      case Function::DivScaleMinusOne: return o / (b - 1);
    }
    return 0.f;
  });
}
void StretchSafeAreaOffset::updateOffset() {
  Vec3 offset = calcOffset();
  if (object().GetAbove<engine::Canvas>()) offset.z = 0;
  m_LastSettingPosition = object().placement().position + offset;
  object().SetPosition(m_LastSettingPosition);
}
void StretchSafeAreaOffset::OnLateFrame() {
  if (!(object().placement().position == m_LastSettingPosition)) updateOffset();
}

Vec3 AttachSafeAreaScale::calcScale(const Vec3& scale) const {
  return m_Mode == Mode::MultScale ? scale * BaseScale() : BaseScale();
}
void AttachSafeAreaScale::OnLateFrame() {
  const Vec3& now = object().placement().scale;
  if (now == m_LastSettedScale || !SafeAreaFitter()) return;
  m_LastSettedScale = calcScale(now);
  object().SetScale(m_LastSettedScale);
}

}  // namespace game

#pragma once
// Sizes and places that follow the screen's. The usable area is the whole screen here: what must keep clear of a notch
// takes a CanvasBoundsAdjuster.
#include "engine/core/object.h"
#include "game/ui/widgets/fitting/cached_ratio.h"

namespace engine { class Canvas; }

namespace game {

// Makes its object as large as the screen, hanging from its upper middle.
class SafeAreaFitter : public engine::Component {
 public:
  static engine::Rect WholeScreen();   // pixels
  engine::Rect SafeArea() const { return WholeScreen(); }
  engine::Rect referenceScreen() const;
  static float screenAspectRatio() { return s_screenAspectRatio.Get(WholeScreen()); }
  float referenceScreenAspectRatio() { return m_referenceScreenAspectRatio.Get(referenceScreen()); }
  float safeAreaAspectRatio() { return m_safeAreaAspectRatio.Get(SafeArea()); }
  void fitToSafeArea();

  bool FitWidth = true, FitHeight = true, ForceTopCenterAnchorAndPivot = true;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { fitToSafeArea(); }
  void OnLateFrame() override;
  CachedAspectRatio m_referenceScreenAspectRatio, m_safeAreaAspectRatio;
  static inline CachedAspectRatio s_screenAspectRatio;
};

// Turns the usable share of the screen into a factor for each axis.
class SafeAreaScaler : public engine::Component {
 public:
  enum class UseScale { Axis, Norm, X, Y, Z };
  UseScale m_UseScale = UseScale::Axis;
  engine::Vec3 m_ScaleLimitMax{1, 1, 1}, m_ScaleLimitMin{0, 0, 0};
  bool m_IsLimitMapping = false;   // from 0 at the lower limit to 1 at the upper one

  game::SafeAreaFitter* SafeAreaFitter() const;   // the scene's; none
  engine::Rect SafeAreaRect() const;
  engine::Vec3 SafeAreaScale() const;
  engine::Vec3 BaseScale() const;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override;

 private:
  static inline engine::Ref<game::SafeAreaFitter> m_SafeAreaFitter;
};

// Moves its object by an offset, once after each time that somebody else has placed it.
class StretchSafeAreaOffset : public SafeAreaScaler {
 public:
  enum class Function {
    Constant, Zero, MultScale, DivScale, MultOneMinusScale, DivOneMinusScale, MultScaleMinusOne, DivScaleMinusOne
  };
  engine::Vec3 m_Offset;
  Function m_Function = Function::Constant;
  engine::Vec3 calcOffset() const;
  void updateOffset();
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  engine::Vec3 m_LastSettingPosition;
};

// Scales its object, once after each time that somebody else has scaled it.
class AttachSafeAreaScale : public SafeAreaScaler {
 public:
  enum class Mode { ReplaceScale, MultScale };
  Mode m_Mode = Mode::ReplaceScale;
  engine::Vec3 calcScale(const engine::Vec3& scale) const;
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  engine::Vec3 m_LastSettedScale;
};

}  // namespace game

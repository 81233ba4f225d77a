#pragma once
// Sizes, places and scales that follow the screen. What has to keep clear of a notch itself takes a CanvasBoundsAdjuster.
#include "engine/core/object.h"

namespace game {

// Makes its object as large as the screen, whatever it stands in.
class SafeAreaFitter : public engine::Component {
 public:
  void fitToSafeArea();
  bool ForceTopCenterAnchorAndPivot = true;   // it hangs from the upper middle of its parent
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { fitToSafeArea(); }
  void OnLateFrame() override;
  engine::Vec2 fitted_;
};

// Turns the share of the screen that no notch takes into a factor for each axis.
class SafeAreaScaler : public engine::Component {
 public:
  enum class UseScale { Axis, Norm, X, Y, Z };   // each axis its own, or all the same
  UseScale m_UseScale = UseScale::Axis;
  engine::Vec3 m_ScaleLimitMax{1, 1, 1}, m_ScaleLimitMin;
  bool m_IsLimitMapping = false;                 // from 0 at the lower limit to 1 at the upper one
  engine::Vec3 BaseScale() const;
  void Describe(engine::Fields& fields) override;
};

// Moves its object by an offset, once after each time that somebody else has placed it.
class StretchSafeAreaOffset : public SafeAreaScaler {
 public:
  enum class Function { Constant, Zero, MultScale, DivScale, MultOneMinusScale, DivOneMinusScale, MultScaleMinusOne, DivScaleMinusOne };
  Function m_Function = Function::Constant;
  engine::Vec3 m_Offset;
  engine::Vec3 calcOffset() const;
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
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  engine::Vec3 m_LastSettedScale;
};

}  // namespace game

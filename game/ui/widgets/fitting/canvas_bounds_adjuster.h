#pragma once
// Rectangles that follow the canvas, or a frame.
#include "engine/core/object.h"
#include "game/ui/widgets/fitting/cached_ratio.h"

namespace engine { class Canvas; }

namespace game {

// As large as the canvas; as a background of the design's shape that covers it; or as wide as no notch covers.
class CanvasBoundsAdjuster : public engine::Component {
 public:
  enum class EBoundsMode { Background, SafeArea, Filled };
  void SetBounds(EBoundsMode boundsMode);
  void UpdateBounds();
  engine::Vec2 GetCanvasSize() const;
  engine::Vec3 GetCanvasWorldPosition() const;
  static float CalculateAspectRatio(engine::Vec2 resolution) { return resolution.x / resolution.y; }

  EBoundsMode m_boundsMode = EBoundsMode::Background;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { UpdateBounds(); }
  void OnLateFrame() override;
  const engine::Canvas* Scaler() const;
  void ApplySafeArea();
  void ApplyBackGroundBounds();
  engine::Rect m_safeArea;         // pixels
  engine::Vec2 canvas_, applied_;  // the canvas's size and the object's, when the bounds were applied
};

// Scales its object so that it just fits into a frame.
class ScalingAspectRatioFitter : public engine::Component {
 public:
  engine::Ref<engine::GameObject> e_Frame;   // none: the parent
  float MyAspectRatio() { return m_myAspectRatio.Get(object().LocalRect()); }
  float FrameAspectRatio() { return m_frameAspectRatio.Get(e_Frame->LocalRect()); }
  bool prepare();
  void fit();
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { fit(); }
  void OnLateFrame() override { fit(); }
  CachedAspectRatio m_myAspectRatio, m_frameAspectRatio;
};

}  // namespace game

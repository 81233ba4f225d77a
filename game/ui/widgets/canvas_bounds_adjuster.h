#pragma once
// Rectangles that follow the canvas, or a frame.
#include "engine/ui/layout.h"

namespace engine { class Canvas; }

namespace game {

// As a background of the design's shape that covers the canvas; as wide as no notch covers; or as large as the canvas.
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
class ScalingAspectRatioFitter : public engine::LayoutController {
 public:
  engine::Ref<engine::GameObject> e_Frame;   // none: the parent
  void fit();
  void SetHeights() override { fit(); }
  void Describe(engine::Fields& fields) override;
};

}  // namespace game

#pragma once
// Rectangles that follow the canvas: as large as that; as a background of the design's shape that covers it; or as wide
// as no notch covers.
#include "engine/core/object.h"

namespace engine { class Canvas; }

namespace game {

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

}  // namespace game

#pragma once
// Fits a canvas, or a part of it, to screens of other shapes than the one that it was designed for. Backdrops and what has to
// keep clear of notches take a CanvasBoundsAdjuster.
#include "engine/ui/layout.h"

namespace game {

// On a canvas that fills the screen with its picture: edges are cut, where others show all of it and have room left.
class CanvasScaler : public engine::Component {
 public:
  void SetUpCanvasScale();
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { SetUpCanvasScale(); }
};

// Makes its object wider, or larger, on screens that are wider than the design. Once, when it is created.
class RectExpander : public engine::Component {
 public:
  enum class EXPANDS_IN { SIZE, SCALE };
  static void ExpandRectTransform(engine::GameObject& object, float factor, EXPANDS_IN mode, bool applyX, bool applyY);

  bool EnableOnlyIfWiderThanCanvasSize = true;   // off: it shrinks on narrower ones
  EXPANDS_IN ExpandsIn = EXPANDS_IN::SIZE;
  bool ApplyToX = false, ApplyToY = false;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
};

// Keeps what stretches with its parent between two sizes. 0: no limit.
class LimitedStretch : public engine::LayoutController {
 public:
  engine::Vec2 WidthRange, HeightRange;   // "200 600": the least and the most
  void SetWidths() override { Stretch(&engine::Vec2::x, WidthRange); }
  void SetHeights() override { Stretch(&engine::Vec2::y, HeightRange); }
  Turn turn() const override { return Turn::BeforeGroup; }
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void Stretch(float engine::Vec2::*axis, engine::Vec2 range);
  engine::Vec2 own_;   // its size in the template
};

// Tells layouts how large something is that is shown at another scale.
class ScalableSizeFilter : public engine::LayoutElement {
 public:
  engine::Ref<engine::GameObject> ElementTransform;
  Wish Width() override;
  Wish Height() override;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game

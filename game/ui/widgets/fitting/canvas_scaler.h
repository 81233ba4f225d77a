#pragma once
// Fitting the canvas, or a part of it, to screens of other shapes than the one that it was designed for.
#include "engine/ui/graphic.h"
#include "game/ui/widgets/fitting/cached_ratio.h"

namespace engine { class Canvas; }

namespace game {

// On a canvas that fills the screen with its picture rather than showing all of it: never larger than 1334 x 750 units.
class CanvasScaler : public engine::Component {
 public:
  void SetUpCanvasScale();
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { SetUpCanvasScale(); }
};

// Makes its object wider, or larger, on screens that are wider than the design. Once, when it is created.
class RectExpander : public engine::Component {
 public:
  enum class EXPANDS_IN { SIZE, SCALE };
  static void ExpandRectTransform(engine::GameObject& object, float factor, EXPANDS_IN mode, bool applyX, bool applyY);

  bool EnableOnlyIfWiderThanCanvasSize = true;   // off: on narrower ones it shrinks
  EXPANDS_IN ExpandsIn = EXPANDS_IN::SIZE;
  bool ApplyToX = false, ApplyToY = false;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  static inline CachingDivider referenceRatioDivider, screenRatioDivider;
};

namespace Common::Scene {

struct Range {
  float Min = 0, Max = 0;
  std::string ToText() const;   // "200 600"
  static bool FromText(std::string_view text, Range& into);
};

// Keeps what stretches with its parent within limits.
class LimitedStretch : public engine::Component {
 public:
  bool IsWidthUnderLimit = true, IsWidthOverLimit = true, IsHeightUnderLimit = true, IsHeightOverLimit = true;
  Range WidthRange, HeightRange;
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
};

}  // namespace Common::Scene

// Tells layouts how large something is that is shown at another scale.
class ScalableSizeFilter : public engine::LayoutElement {
 public:
  engine::Ref<engine::GameObject> ElementTransform;
  Wish Width() override;
  Wish Height() override;
  void Describe(engine::Fields& fields) override;

 private:
  Wish Scaled(int axis) const;
};

}  // namespace game

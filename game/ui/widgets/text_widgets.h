#pragma once
// Texts that may be too long for their place, as names; and what recolours one.
#include "engine/ui/text.h"

namespace game {

// Its letters stand a little closer where that is enough; else it ends in an ellipsis. Fingers pass through it.
class TextTruncator : public engine::Text {
 public:
  TextTruncator();
  void Describe(engine::Fields& fields) override;
};

// For animations of a colour: TweenValue(..., [updater](auto& color) { updater->ColorHandler(color); }).
class TextUpdater : public engine::Component {
 public:
  void ColorHandler(const engine::Color& color);
  void Describe(engine::Fields& fields) override;
};

}  // namespace game

#pragma once
// Can be touched, and is never seen: what gives a control or a list its reach.
#include "engine/ui/graphic.h"

namespace game {

class InvisibleUI : public engine::Graphic {
 public:
  void Draw(engine::Painter&, const engine::Rect&) override {}
  void Describe(engine::Fields& fields) override;
};

}  // namespace game

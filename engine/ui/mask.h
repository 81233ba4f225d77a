#pragma once
// Cuts what is drawn and touched below it.
#include "engine/core/object.h"
#include "engine/render/sprites.h"

namespace engine {

// To the object's rectangle, less a margin; or, with a sprite, to that picture's shape.
class Mask : public Component {
 public:
  std::string sprite;
  float margin = 0;
  bool show = true;   // with a sprite: whether the picture itself is drawn
  void Describe(Fields& fields) override;

 private:
  void OnEnable() override { object().MarkChanged(); }
  void OnDisable() override { object().MarkChanged(); }
};

}  // namespace engine

#pragma once
// For components that ask for their own object in every frame.
#include "engine/core/component.h"

namespace game {

class ComponentBase : public engine::Component {
 public:
  engine::GameObject& CachedG() const { return object(); }
  engine::GameObject& CachedT() const { return object(); }   // an object knows its own place
};

}  // namespace game

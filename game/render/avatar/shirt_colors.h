#pragma once
// A club's two colours, as its shirt shows them.
//
//   if (auto shirt = ShirtColors::Of(*GameStateManager::GetFeildPlayerBodyTexture(false))) Paint(shirt->first);
#include <optional>

#include "engine/core/math.h"

namespace engine { struct Pixels; }

namespace game {

struct ShirtColors {
  engine::Color first, second;   // what most of the shirt is, and what stands out on it most
  static std::optional<ShirtColors> Of(const engine::Pixels& body);   // a whole kit's picture; none: it has no shirt
  static std::optional<engine::Color> OfShorts(const engine::Pixels& body);
};

}  // namespace game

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
  float share = 1;               // of the shirt that is like the first, as far as it is like either
  bool LooksLike(const ShirtColors& other) const;      // from the stands: nobody could tell the two sides apart
  static std::optional<ShirtColors> Of(const engine::Pixels& body);   // a whole kit's picture; none: it has no shirt
  static std::optional<engine::Color> OfShorts(const engine::Pixels& body);
};

}  // namespace game

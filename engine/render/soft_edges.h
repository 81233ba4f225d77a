#pragma once
// How a shape hides the steps of its slanted edges: they fade over one pixel, half of it to either side.
#include <array>
#include <span>

#include "engine/core/math.h"

namespace engine {

struct SoftEdges {
  static constexpr size_t kMostCorners = 8;
  unsigned faded = 0;                       // a bit for each edge, the first being that from corner 0 to corner 1
  std::array<Vec2, kMostCorners> shifts;    // from each corner to where the fading ends; it begins as far inwards

  // Of a convex shape in pixels. Only edges whose bit is set in `may_fade` do; none when all are straight, or when the
  // shape is too thin.
  static SoftEdges Of(std::span<const Vec2> corners, unsigned may_fade);
};

}  // namespace engine

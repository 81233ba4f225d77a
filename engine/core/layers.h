#pragma once
// Some of the named layers of objects. Scene files list them: touches="Ball, Goal Keeper", or "none".
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

struct Layers {
  static constexpr int kMost = 32;   // further ones are in all or none
  uint32_t bits = ~0u;               // one for each layer
  Layers() = default;
  Layers(uint32_t bits) : bits(bits) {}
  bool Has(int layer) const { return layer < kMost ? bits >> layer & 1 : bits == ~0u; }
  bool operator==(const Layers&) const = default;
  std::string ToText() const;   // empty: all of them
  static bool FromText(std::string_view names, Layers& into);
};

}  // namespace engine

#pragma once
// The game's own colours. Those of a club are in club_colors.h.
#include <cstdint>

#include "engine/core/math.h"

namespace game {

constexpr engine::Color Hex(uint32_t rgb) {
  return {(rgb >> 16 & 0xff) / 255.f, (rgb >> 8 & 0xff) / 255.f, (rgb & 0xff) / 255.f, 1};
}

struct Colors {
  static constexpr engine::Color kInk = Hex(0x221f2b), kQuiet = Hex(0x5e5a6b), kChalk = Hex(0xffffff);
  static constexpr engine::Color kGo = Hex(0x0b7a43), kSentOff = Hex(0xc4262e);
};

// What a footballer's rarity is made of, from cotton (1) to floodlight (7).
struct Yarn {
  static constexpr int kCount = 7, kGold = 6, kFloodlight = 7;
  static constexpr engine::Color kLamp = Hex(0xf9d66b);
  static constexpr engine::Color TextOn(int yarn) {
    return yarn == kFloodlight ? kLamp : yarn == kGold ? Colors::kInk : Colors::kChalk;
  }
  static constexpr engine::Color StarsOn(int yarn) { return yarn == kFloodlight ? kLamp : Colors::kInk; }
};

}  // namespace game

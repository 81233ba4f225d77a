#pragma once
// Which way letters read. Arabic, Persian and Hebrew run from right to left, also within a line of others.
#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

// Of one paragraph, as Unicode has it: what begins with such a letter runs leftwards as a whole.
struct ReadingOrder {
  bool leftwards = false;
  std::vector<uint8_t> levels;   // by byte: odd ones are read from right to left. Empty: none is
  explicit ReadingOrder(std::string_view paragraph);
  uint8_t LevelAt(size_t byte) const { return levels.empty() ? 0 : levels[byte]; }
};

// Which part of a line comes first from the left, which second and so on, by the parts' levels.
std::vector<int32_t> FromLeftToRight(const std::vector<uint8_t>& levels);

}  // namespace engine

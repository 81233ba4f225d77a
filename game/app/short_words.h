#pragma once
// Amounts and days for small places.
#include <cstdint>
#include <string>
#include <string_view>

namespace game {

std::string ShortAmount(int64_t amount);   // "98.7M" from a million on, and never more than there is

// A day on this device's clock, by the pattern of a text: "3 May". One of another year tells which: "3 May 2025".
std::string ShortDay(int64_t local, std::string_view pattern_key);

}  // namespace game

#pragma once
// Smaller requests.
#include <string>
#include <string_view>

namespace game {

struct Gzip {
  static std::string Compress(std::string_view bytes);   // one gzip member; throws std::runtime_error without memory
};

}  // namespace game

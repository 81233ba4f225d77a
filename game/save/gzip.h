#pragma once
// Smaller requests and replies.
#include <optional>
#include <string>
#include <string_view>

namespace game {

struct Gzip {
  // All members, one after the other. None when there is more than `most`; throws std::runtime_error for damaged ones.
  static std::optional<std::string> Decompress(std::string_view bytes, size_t most);
  static std::string Compress(std::string_view bytes);   // one gzip member; throws std::runtime_error without memory
};

}  // namespace game

#pragma once
// Plain files of the game's own, by their paths in its folder. What would lead out of that ("../x", "/x") is refused.
#include <optional>
#include <string>
#include <string_view>

namespace game {

struct FileIO {
  static std::string savePath();   // ends in "/"
  static bool createDirectory(std::string_view directory);
  // False leaves the file as it was.
  static bool writeBinary(std::string_view path, std::string_view bytes);
  static bool writeBinaryPathSpecify(const std::string& path, std::string_view bytes);   // anywhere
  static std::optional<std::string> readBinary(std::string_view path);                   // the whole file, or none
};

}  // namespace game

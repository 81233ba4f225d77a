#include "game/save/file_io.h"

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/save/storage.h"

namespace game {

static bool Report(const std::string& path, std::error_code error) {
  if (error) engine::LogWarning(path + ": " + error.message());
  return !error;
}
static std::optional<std::string> Within(std::string_view path) {
  auto whole = engine::PathWithin(engine::DataFolder(), path);
  if (!whole) engine::LogWarning("this path leads out of the game's folder: " + std::string(path));
  return whole;
}

std::string FileIO::savePath() { return Utility::GetSaveBasePath(); }
bool FileIO::createDirectory(std::string_view directory) {
  const auto path = Within(directory);
  return path && Report(*path, engine::MakeFolder(*path));
}
bool FileIO::writeBinary(std::string_view path, std::string_view bytes) {
  const auto whole = Within(path);
  return whole && writeBinaryPathSpecify(*whole, bytes);
}
bool FileIO::writeBinaryPathSpecify(const std::string& path, std::string_view bytes) {
  return Report(path, engine::WriteFile(path, bytes));
}
std::optional<std::string> FileIO::readBinary(std::string_view path) {
  const auto whole = Within(path);
  return whole ? engine::ReadFile(*whole) : std::nullopt;
}

}  // namespace game

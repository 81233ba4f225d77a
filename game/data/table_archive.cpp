#include "game/data/table_archive.h"

#include <atomic>
#include <memory>

#include <zip.h>

#include "engine/core/log.h"
#include "engine/device/files.h"

namespace game {

constexpr size_t kMostBytes = 128 << 20;   // of all tables; those of the game have less than ten million

static std::atomic<bool> is_refused = false;
bool WriteTableFile(const std::string& path, std::string_view bytes) {
  const std::error_code error = engine::WriteFile(path, bytes, engine::Flush::Later);
  if (!error) return true;
  engine::LogWarning(path + ": " + error.message());
  is_refused = true;
  return false;
}
bool TakeTableRefusal() { return is_refused.exchange(false); }

// Whatever the archive says of a file's size, it gets no more than `room`.
static bool Unzip(zip_t* zip, zip_uint64_t index, const std::string& path, size_t& room) {
  std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(zip, index, 0), zip_fclose);
  if (!file) return false;
  std::string bytes;
  char chunk[65536];
  zip_int64_t count;
  while ((count = zip_fread(file.get(), chunk, sizeof chunk)) > 0) {
    if (size_t(count) > room) return false;
    room -= count;
    bytes.append(chunk, count);
  }
  return count == 0 && WriteTableFile(path, bytes);
}

bool UnzipTables(const std::string& zip_path, const std::string& folder, const std::set<std::string>& wanted) {
  std::unique_ptr<zip_t, decltype(&zip_discard)> zip(zip_open(zip_path.c_str(), ZIP_RDONLY, nullptr), zip_discard);
  if (!zip) return false;
  size_t room = kMostBytes;
  for (zip_int64_t i = 0; i < zip_get_num_entries(zip.get(), 0); ++i) {
    const char* name = zip_get_name(zip.get(), i, 0);
    if (!name || !wanted.count(name)) engine::LogWarning("a pack holds something that is no table");
    else if (!Unzip(zip.get(), i, folder + name, room)) return false;
  }
  return true;
}

}  // namespace game

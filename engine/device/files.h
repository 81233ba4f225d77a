#pragma once
// Files that survive a crash, and the two folders in which everything lies. All of it may be called from any thread.
//
//   if (auto error = engine::WriteFile(engine::DataFolder() + "/Documents/save.sav", bytes)) Tell(error.message());
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace engine {

// What this installation keeps. "data" below the working directory unless set, once, at the start. No "/" at its end.
std::string DataFolder();
void SetDataFolder(std::string folder);

// What ships with the game; only read. "content" below the working directory unless set.
std::string ContentFolder();
void SetContentFolder(std::string folder);
std::optional<std::string> ReadContent(std::string_view path);   // "texts/home.csv"

std::optional<std::string> ReadFile(const std::string& path);    // none: missing or unreadable
std::optional<std::string> ReadPart(const std::string& path, uint64_t offset, uint64_t size);   // none if it is shorter

// Replaces the whole file and makes missing folders. Whatever happens meanwhile, also a crash or a full disk, the file
// holds all of the old bytes or all of the new ones. Success means that they are on the disk.
// `Later` is many times faster, for what can be made again: a phone that loses its power may then lose the file.
enum class Flush { Now, Later };
std::error_code WriteFile(const std::string& path, std::string_view bytes, Flush flush = Flush::Now);
std::error_code MoveFile(const std::string& from, const std::string& to);   // replaces `to`; both in one data folder
std::error_code MakeFolder(const std::string& path);                        // with missing parents
std::error_code DeleteFile(const std::string& path);                        // a missing file is no error
std::error_code DeleteFolder(const std::string& path);                      // with all that is in it

bool FileExists(const std::string& path);   // a file, not a folder
std::optional<uint64_t> FileSize(const std::string& path);
std::optional<uint64_t> FreeSpace(const std::string& folder);   // in bytes; the folder itself may not exist yet

struct FolderEntry {
  std::string name;
  bool is_folder = false;
  uint64_t size = 0;
};
std::vector<FolderEntry> ListFolder(const std::string& path);   // by name; without those that begin with a dot

// For names that come from outside: a server, an archive, a player. A plain name can't leave its folder.
bool IsPlainName(std::string_view name);
// Folder and path as one path; none when a part of the path isn't plain ("../x", "/x", "a//b").
std::optional<std::string> PathWithin(std::string_view folder, std::string_view path);

// A data folder of a test's own: set while this lives, then removed with all that is in it.
class TemporaryFolder {
 public:
  TemporaryFolder();
  ~TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;
  const std::string& path() const { return path_; }

 private:
  std::string path_, before_;
};

}  // namespace engine

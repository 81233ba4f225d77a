#include "engine/device/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <mutex>
#include <utility>

namespace engine {
namespace {

namespace fs = std::filesystem;

std::error_code LastFault() { return {errno, std::generic_category()}; }

class Descriptor {
 public:
  explicit Descriptor(int number) : number_(number) {}
  ~Descriptor() { if (number_ >= 0) close(number_); }
  Descriptor(Descriptor&& other) noexcept : number_(std::exchange(other.number_, -1)) {}
  operator int() const { return number_; }

 private:
  int number_;
};

std::string FolderOf(const std::string& path) {
  size_t slash = path.rfind('/');
  return slash == std::string::npos ? "." : slash == 0 ? "/" : path.substr(0, slash);
}
std::string NameOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }

// Without it a new name can be lost in a power cut, although the file's bytes are safe.
std::error_code FlushFolder(const std::string& folder) {
  Descriptor opened(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
  if (opened < 0) return errno == EACCES ? std::error_code() : LastFault();   // a phone hides what is above our folder
  if (fsync(opened) && errno != EINVAL && errno != ENOTSUP) return LastFault();   // some file systems can't
  return {};
}

bool IsStillCalled(int file, const std::string& path) {
  struct stat by_file, by_name;
  return !fstat(file, &by_file) && !stat(path.c_str(), &by_name) && by_file.st_ino == by_name.st_ino &&
         by_file.st_dev == by_name.st_dev;
}

// The file that a write prepares. Its lock keeps a second writer waiting and ends with the process, so that what a
// killed one left behind is simply used again.
Descriptor OpenLocked(const std::string& path) {
  while (true) {
    Descriptor file(open(path.c_str(), O_WRONLY | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600));
    if (file < 0) return file;
    while (flock(file, LOCK_EX)) if (errno != EINTR) return Descriptor(-1);
    if (IsStillCalled(file, path)) return file;   // else the writer before us has just renamed it
  }
}

std::error_code WriteAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    ssize_t written = write(file, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) return LastFault();
    bytes.remove_prefix(written);
  }
  return {};
}

std::error_code Fill(int file, std::string_view bytes, Flush flush) {
  if (ftruncate(file, 0)) return LastFault();
  if (auto error = WriteAll(file, bytes)) return error;
  return flush == Flush::Now && fsync(file) ? LastFault() : std::error_code();
}

std::mutex folders_mutex;
std::string data_folder = "data", content_folder = "content";
std::string Get(const std::string& folder) {
  std::lock_guard lock(folders_mutex);
  return folder;
}
void Set(std::string& folder, std::string to) {
  while (to.size() > 1 && to.back() == '/') to.pop_back();
  std::lock_guard lock(folders_mutex);
  folder = std::move(to);
}

}  // namespace

std::string DataFolder() { return Get(data_folder); }
void SetDataFolder(std::string folder) { Set(data_folder, std::move(folder)); }
std::string ContentFolder() { return Get(content_folder); }
void SetContentFolder(std::string folder) { Set(content_folder, std::move(folder)); }
std::optional<std::string> ReadContent(std::string_view path) {
  auto within = PathWithin(ContentFolder(), path);
  return within ? ReadFile(*within) : std::nullopt;
}

static std::optional<std::string> ReadOpened(int file, uint64_t offset, uint64_t size) {
  std::string bytes(size, '\0');
  size_t got = 0;
  while (got < size) {
    ssize_t count = pread(file, bytes.data() + got, size - got, off_t(offset + got));
    if (count < 0 && errno == EINTR) continue;
    if (count <= 0) return std::nullopt;
    got += count;
  }
  return bytes;
}
std::optional<std::string> ReadFile(const std::string& path) {
  Descriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
  struct stat about;
  if (file < 0 || fstat(file, &about) || !S_ISREG(about.st_mode)) return std::nullopt;
  return ReadOpened(file, 0, about.st_size);
}
std::optional<std::string> ReadPart(const std::string& path, uint64_t offset, uint64_t size) {
  Descriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
  struct stat about;
  if (file < 0 || fstat(file, &about) || !S_ISREG(about.st_mode)) return std::nullopt;
  uint64_t whole = about.st_size;
  if (offset > whole || size > whole - offset) return std::nullopt;
  return ReadOpened(file, offset, size);
}

std::error_code WriteFile(const std::string& path, std::string_view bytes, Flush flush) {
  const std::string folder = FolderOf(path), aside = folder + "/." + NameOf(path) + ".new";
  if (auto error = MakeFolder(folder)) return error;
  Descriptor file = OpenLocked(aside);
  if (file < 0) return LastFault();
  auto error = Fill(file, bytes, flush);
  if (!error && rename(aside.c_str(), path.c_str())) error = LastFault();
  if (error) {
    unlink(aside.c_str());
    return error;
  }
  return flush == Flush::Now ? FlushFolder(folder) : error;
}
std::error_code MoveFile(const std::string& from, const std::string& to) {
  if (auto error = MakeFolder(FolderOf(to))) return error;
  if (rename(from.c_str(), to.c_str())) return LastFault();
  return FlushFolder(FolderOf(to));
}
std::error_code MakeFolder(const std::string& path) {
  struct stat about;
  if (!stat(path.c_str(), &about))
    return S_ISDIR(about.st_mode) ? std::error_code() : std::make_error_code(std::errc::not_a_directory);
  const std::string parent = FolderOf(path);
  if (parent != path) if (auto error = MakeFolder(parent)) return error;
  if (mkdir(path.c_str(), 0700) && errno != EEXIST) return LastFault();
  return FlushFolder(parent);
}
std::error_code DeleteFile(const std::string& path) {
  return unlink(path.c_str()) && errno != ENOENT ? LastFault() : std::error_code();
}
std::error_code DeleteFolder(const std::string& path) {
  std::error_code error;
  fs::remove_all(path, error);
  return error;
}

bool FileExists(const std::string& path) { return FileSize(path).has_value(); }
std::optional<uint64_t> FileSize(const std::string& path) {
  struct stat about;
  if (stat(path.c_str(), &about) || !S_ISREG(about.st_mode)) return std::nullopt;
  return about.st_size;
}
std::optional<uint64_t> FreeSpace(const std::string& folder) {
  std::error_code error;
  fs::path at = fs::absolute(folder, error);
  while (!error && !fs::exists(at, error) && at.has_relative_path()) at = at.parent_path();
  auto space = fs::space(at, error);
  if (error) return std::nullopt;
  return space.available;
}
std::vector<FolderEntry> ListFolder(const std::string& path) {
  std::vector<FolderEntry> entries;
  std::error_code error;
  for (fs::directory_iterator at(path, error), end; !error && at != end; at.increment(error)) {
    FolderEntry entry{at->path().filename().string()};
    std::error_code gone;   // deleted meanwhile
    entry.is_folder = at->is_directory(gone);
    if (!entry.is_folder) entry.size = at->file_size(gone);
    if (!gone && entry.name[0] != '.') entries.push_back(std::move(entry));
  }
  std::sort(entries.begin(), entries.end(), [](auto& a, auto& b) { return a.name < b.name; });
  return entries;
}

bool IsPlainName(std::string_view name) {
  constexpr size_t kLongest = 240;   // leaves room for the name that a write prepares
  if (name.empty() || name.size() > kLongest || name[0] == '.') return false;
  return std::none_of(name.begin(), name.end(),
                      [](unsigned char c) { return c < 32 || c == 127 || c == '/' || c == '\\'; });
}
std::optional<std::string> PathWithin(std::string_view folder, std::string_view path) {
  for (size_t start = 0; start <= path.size();) {
    size_t end = std::min(path.find('/', start), path.size());
    if (!IsPlainName(path.substr(start, end - start))) return std::nullopt;
    start = end + 1;
  }
  std::string whole(folder);
  if (!whole.empty() && whole.back() != '/') whole += '/';
  return whole.append(path);
}

TemporaryFolder::TemporaryFolder()
    : path_((fs::temp_directory_path() / "long-scarf-XXXXXX").string()), before_(DataFolder()) {
  if (!mkdtemp(path_.data())) throw std::system_error(LastFault(), path_);
  SetDataFolder(path_);
}
TemporaryFolder::~TemporaryFolder() {
  SetDataFolder(before_);
  DeleteFolder(path_);
}

}  // namespace engine

#include "engine/device/part_file.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/device/files.h"

namespace engine {

PartFile::PartFile(std::string target) : target_(std::move(target)) {
  const size_t name = target_.rfind('/') + 1;
  part_ = target_.substr(0, name) + "." + target_.substr(name) + ".part";
  note_ = part_ + ".version";
}
PartFile::~PartFile() { if (file_ >= 0) close(file_); }

bool PartFile::Open() {
  if (size_t slash = target_.rfind('/'); slash != std::string::npos && MakeFolder(target_.substr(0, slash)))
    return false;
  file_ = open(part_.c_str(), O_RDWR | O_CREAT | O_APPEND | O_NOFOLLOW | O_CLOEXEC, 0600);
  return file_ >= 0 && flock(file_, LOCK_EX | LOCK_NB) == 0;
}
std::string PartFile::Version() const { return Size() ? ReadFile(note_).value_or("") : ""; }
uint64_t PartFile::Size() const {
  struct stat about;
  return fstat(file_, &about) ? 0 : about.st_size;
}
bool PartFile::Begin(const std::string& version) {
  if (DeleteFile(note_) || ftruncate(file_, 0)) return false;   // in this order: a note never outlives its bytes
  return version.empty() || !WriteFile(note_, version);
}
bool PartFile::Write(std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t written = write(file_, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) return false;
    bytes.remove_prefix(written);
  }
  return true;
}
bool PartFile::Flush() { return fsync(file_) == 0; }
bool PartFile::Finish() { return !MoveFile(part_, target_) && !DeleteFile(note_); }
void PartFile::Delete() {
  DeleteFile(note_);
  DeleteFile(part_);
}

}  // namespace engine

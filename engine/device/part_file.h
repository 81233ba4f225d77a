#pragma once
// A download on its way to its place: a hidden file beside it, and a note of which version of the source it holds.
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class PartFile {
 public:
  explicit PartFile(std::string target);
  ~PartFile();
  PartFile(const PartFile&) = delete;

  bool Open();                       // false also when another download writes it; keeps what is there
  std::string Version() const;       // what `Begin` noted; empty when there is nothing to go on from
  uint64_t Size() const;
  bool Begin(const std::string& version);   // from the first byte
  bool Write(std::string_view bytes);       // at its end
  bool Flush();
  bool Finish();                     // moves it to its place
  void Delete();

 private:
  std::string target_, part_, note_;
  int file_ = -1;
};

}  // namespace engine

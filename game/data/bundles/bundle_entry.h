#pragma once
// What lies in a bundle of pictures and sounds. Its file: the signature; the length of the list in four bytes, the lowest
// first; the list, a MessagePack array of these; then the bytes of each entry, in the list's order, up to the file's end.
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"

namespace game {

struct BundleEntry {
  std::string name;       // "flag_jp"
  uint64_t size = 0;      // of a PNG or Ogg Vorbis file
  std::string drawn_as;   // or, without bytes: a picture that the game lays together itself, in the club's colours
  std::string sum;        // of the bytes; empty: an early bundle, which nobody can check
  FIELDS(name, size, drawn_as, sum)

  static std::string SumOf(std::string_view bytes);   // always eight letters

  static constexpr std::string_view SIGNATURE = "ScarfBundle1\n";
  static constexpr int LENGTH_BYTES = 4;
  static std::string Head(const std::vector<BundleEntry>& entries);   // all that comes before the entries' bytes
};

}  // namespace game

#include "game/data/bundles/bundle_entry.h"

#include <zlib.h>

#include "engine/core/pack.h"

namespace game {

std::string BundleEntry::SumOf(std::string_view bytes) {
  char text[9];
  const auto sum = crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
  snprintf(text, sizeof text, "%08x", static_cast<unsigned>(sum));
  return text;
}

static std::string ToBytes(uint32_t number) {
  std::string bytes;
  for (int i = 0; i < BundleEntry::LENGTH_BYTES; ++i) bytes += static_cast<char>(number >> 8 * i);
  return bytes;
}
std::string BundleEntry::Head(const std::vector<BundleEntry>& entries) {
  engine::Pack list;
  list.Write(entries);
  return std::string(SIGNATURE) + ToBytes(list.bytes().size()) + list.bytes();
}

}  // namespace game

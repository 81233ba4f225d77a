/*
 * Packs and unpacks bytes, and checks the limit that the caller sets for the unpacked size.
 */
#include "game/save/gzip.h"

#include <gtest/gtest.h>

namespace game {

TEST(Gzip, GivesBackWhatWentIn) {
  for (size_t size : {0, 1, 1024, 1025, 300000}) {
    std::string bytes(size, '\0');
    for (size_t i = 0; i < size; ++i) bytes[i] = static_cast<char>(i * i >> 7);
    // The limit equals the size exactly, which must still be enough, even at 0.
    EXPECT_EQ(Gzip::Decompress(Gzip::Compress(bytes), size), bytes) << size;
  }
  EXPECT_LT(Gzip::Compress(std::string(5000, 'a')).size(), 100u);
}

TEST(Gzip, IsNoWayToFillTheMemory) {
  const std::string packed = Gzip::Compress(std::string(1 << 20, 'a'));
  // Too large a result is no exception but an empty return value.
  EXPECT_FALSE(Gzip::Decompress(packed, 1 << 19));
  // A gzip file ends with 8 bytes of checksum and length, so cutting 9 also takes the last byte of
  // the packed data. The limit below is twice the real size and can't be the cause of the failure.
  for (const std::string& damaged : {std::string("no gzip"), packed.substr(0, packed.size() - 9), packed + "x"})
    EXPECT_THROW((void)Gzip::Decompress(damaged, 1 << 21), std::runtime_error);
}

}  // namespace game

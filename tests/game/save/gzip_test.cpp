#include "game/save/gzip.h"

#include <gtest/gtest.h>
#include <zlib.h>

namespace game {

static std::string Unpacked(std::string packed, size_t size) {
  std::string bytes(size + 1, '\0');
  z_stream stream{};
  stream.next_in = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_in = packed.size();
  stream.next_out = reinterpret_cast<Bytef*>(bytes.data());
  stream.avail_out = bytes.size();
  inflateInit2(&stream, MAX_WBITS + 16);   // gzip only
  EXPECT_EQ(inflate(&stream, Z_FINISH), Z_STREAM_END);
  EXPECT_EQ(stream.avail_in, 0u);
  bytes.resize(stream.total_out);
  inflateEnd(&stream);
  return bytes;
}

TEST(Gzip, GivesBackWhatWentIn) {
  for (size_t size : {0, 1, 1024, 1025, 300000}) {
    std::string bytes(size, '\0');
    for (size_t i = 0; i < size; ++i) bytes[i] = static_cast<char>(i * i >> 7);
    EXPECT_EQ(Unpacked(Gzip::Compress(bytes), size), bytes) << size;
  }
  EXPECT_LT(Gzip::Compress(std::string(5000, 'a')).size(), 100u);
}

}  // namespace game

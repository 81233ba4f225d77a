#include "game/save/gzip.h"

#include <stdexcept>

#include <zlib.h>

namespace game {

std::string Gzip::Compress(std::string_view bytes) {
  constexpr int kWithGzipHeader = 16, kUsualMemory = 8;
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, MAX_WBITS + kWithGzipHeader, kUsualMemory,
                   Z_DEFAULT_STRATEGY))
    throw std::runtime_error("no memory to compress in");
  std::string packed(deflateBound(&stream, bytes.size()), '\0');
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = static_cast<uInt>(bytes.size());
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = static_cast<uInt>(packed.size());
  const int result = deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return result == Z_STREAM_END ? std::move(packed) : throw std::runtime_error("too much to compress");
}

}  // namespace game

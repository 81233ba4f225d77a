#include "game/save/gzip.h"

#include <memory>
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

std::optional<std::string> Gzip::Decompress(std::string_view bytes, size_t most) {
  constexpr int kOnlyGzip = 16;
  z_stream stream{};
  if (inflateInit2(&stream, MAX_WBITS + kOnlyGzip)) throw std::runtime_error("no memory to unpack in");
  const std::unique_ptr<z_stream, int (*)(z_stream*)> ended(&stream, inflateEnd);
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = static_cast<uInt>(bytes.size());
  std::string unpacked, piece(64 * 1024, '\0');
  for (int result = Z_OK; result != Z_STREAM_END || stream.avail_in;) {
    if (result == Z_STREAM_END) inflateReset(&stream);
    stream.next_out = reinterpret_cast<Bytef*>(piece.data());
    stream.avail_out = static_cast<uInt>(piece.size());
    result = inflate(&stream, Z_NO_FLUSH);
    if (result != Z_OK && result != Z_STREAM_END) throw std::runtime_error("damaged gzip");
    unpacked.append(piece, 0, piece.size() - stream.avail_out);
    if (unpacked.size() > most) return {};
  }
  return unpacked;
}

}  // namespace game

#include "engine/render/pixels.h"

#include <csetjmp>
#include <cstdio>
#include <fstream>

#include <jpeglib.h>
#include <png.h>

namespace engine {

static constexpr int kLargestSide = 8192;   // a downloaded picture may claim any size

static Pixels DecodePng(std::string_view bytes) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return {};
  Pixels pixels;
  if (image.width <= kLargestSide && image.height <= kLargestSide) {
    image.format = PNG_FORMAT_RGBA;
    pixels = Pixels(image.width, image.height);
    if (!png_image_finish_read(&image, nullptr, pixels.rgba.data(), 0, nullptr)) pixels = {};
  }
  png_image_free(&image);
  return pixels;
}

struct JpegError : jpeg_error_mgr {
  std::jmp_buf back;
};
// The library reports errors by jumping out, so that nothing here may need a destructor.
static bool DecodeJpegInto(std::string_view bytes, jpeg_decompress_struct& jpeg, JpegError& error, Pixels& pixels) {
  if (setjmp(error.back)) return false;
  jpeg_create_decompress(&jpeg);
  jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
  if (jpeg_read_header(&jpeg, TRUE) != JPEG_HEADER_OK) return false;
  if (jpeg.image_width > kLargestSide || jpeg.image_height > kLargestSide) return false;
  jpeg.out_color_space = JCS_EXT_RGBA;
  jpeg_start_decompress(&jpeg);
  pixels = Pixels(jpeg.output_width, jpeg.output_height);
  while (jpeg.output_scanline < jpeg.output_height) {
    JSAMPROW row = pixels.At(0, jpeg.output_scanline);
    jpeg_read_scanlines(&jpeg, &row, 1);
  }
  return jpeg_finish_decompress(&jpeg);
}
static Pixels DecodeJpeg(std::string_view bytes) {
  jpeg_decompress_struct jpeg{};
  JpegError error;
  jpeg.err = jpeg_std_error(&error);
  error.error_exit = [](j_common_ptr info) { std::longjmp(static_cast<JpegError*>(info->err)->back, 1); };
  error.output_message = [](j_common_ptr) {};
  Pixels pixels;
  bool good = DecodeJpegInto(bytes, jpeg, error, pixels);
  jpeg_destroy_decompress(&jpeg);
  return good ? std::move(pixels) : Pixels();
}

Pixels DecodePicture(std::string_view bytes) {
  if (bytes.starts_with("\x89PNG")) return DecodePng(bytes);
  if (bytes.starts_with("\xff\xd8\xff")) return DecodeJpeg(bytes);
  return {};
}
Pixels ReadPicture(const std::string& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) return {};
  return DecodePicture(std::string(std::istreambuf_iterator<char>(in), {}));
}
static void LayOver(Pixels& under, const Pixels& over, const Color& tint) {
  const bool is_plain = tint == Color();
  const float channels[3] = {tint.r, tint.g, tint.b};
  for (int y = 0; y < std::min(under.height, over.height); ++y)
    for (int x = 0; x < std::min(under.width, over.width); ++x) {
      const uint8_t* top = over.At(x, y);
      uint8_t* low = under.At(x, y);
      if (top[3] == 0) continue;
      if (top[3] == 255 && is_plain) {   // as most are
        std::copy_n(top, 4, low);
        continue;
      }
      float a = top[3] / 255.f * tint.a, rest = low[3] / 255.f * (1 - a), sum = a + rest;
      if (a == 0) continue;
      for (int c = 0; c < 3; ++c) low[c] = std::lround((top[c] * channels[c] * a + low[c] * rest) / sum);
      low[3] = std::lround(sum * 255);
    }
}
Pixels ReadLayers(const std::vector<PictureLayer>& layers) {
  if (layers.size() == 1 && layers[0].tint == Color()) return ReadPicture(layers[0].file);
  Pixels all;
  for (auto& layer : layers) {
    Pixels one = ReadPicture(layer.file);
    if (!all) all = Pixels(one.width, one.height);
    LayOver(all, one, layer.tint);
  }
  return all;
}
void MultiplyByAlpha(Pixels& pixels) {
  for (size_t i = 0; i < pixels.rgba.size(); i += 4)
    if (const int a = pixels.rgba[i + 3]; a < 255)
      for (int c = 0; c < 3; ++c) pixels.rgba[i + c] = (pixels.rgba[i + c] * a + 127) / 255;
}
std::string EncodePng(const Pixels& pixels) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = pixels.width;
  image.height = pixels.height;
  image.format = PNG_FORMAT_RGBA;
  png_alloc_size_t size = 0;
  if (!png_image_write_get_memory_size(image, size, 0, pixels.rgba.data(), 0, nullptr)) return {};
  std::string bytes(size, '\0');
  if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, pixels.rgba.data(), 0, nullptr)) return {};
  bytes.resize(size);
  return bytes;
}
bool WritePng(const Pixels& pixels, const std::string& file) {
  std::string bytes = EncodePng(pixels);
  std::ofstream out(file, std::ios::binary);
  out << bytes;
  out.close();
  return !bytes.empty() && out.good();
}

}  // namespace engine

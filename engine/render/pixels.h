#pragma once
// Pictures in memory. Everything here may run in the background.
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace engine {

struct Pixels {
  int width = 0, height = 0;
  std::vector<uint8_t> rgba;   // four bytes each, the top row first; colour is not multiplied by alpha
  Pixels() = default;
  Pixels(int width, int height) : width(width), height(height), rgba(size_t(width) * height * 4) {}
  uint8_t* At(int x, int y) { return &rgba[(size_t(y) * width + x) * 4]; }
  const uint8_t* At(int x, int y) const { return &rgba[(size_t(y) * width + x) * 4]; }
  explicit operator bool() const { return width > 0; }
};

Pixels DecodePicture(std::string_view bytes);   // PNG or JPEG; empty when it is neither, broken or far too large
Pixels ReadPicture(const std::string& file);    // empty when there is none
// Lays picture files over each other, the lowest first, each multiplied by its tint. As large as the first; without
// those that are missing.
struct PictureLayer {
  std::string file;
  Color tint;
};
Pixels ReadLayers(const std::vector<PictureLayer>& layers);
void MultiplyByAlpha(Pixels& pixels);           // as they are drawn

std::string EncodePng(const Pixels& pixels);
bool WritePng(const Pixels& pixels, const std::string& file);

}  // namespace engine

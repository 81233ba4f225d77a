#include "game/render/avatar/shirt_colors.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "game/session/uniform_textures.h"

namespace game {

namespace {
struct Dye {   // pixels that are nearly alike
  float count = 0, r = 0, g = 0, b = 0;
  engine::Color Mean() const { return {r / count / 255, g / count / 255, b / count / 255, 1}; }
};
}  // namespace

// As eyes see it, in CIE's L*, a* and b*: brightness, from green to red, and from blue to yellow.
static engine::Vec3 Seen(const engine::Color& color) {
  const auto light = [](float c) { return c > 0.04045f ? std::pow((c + 0.055f) / 1.055f, 2.4f) : c / 12.92f; };
  const auto felt = [](float x) { return x > 0.008856f ? std::cbrt(x) : 7.787f * x + 16 / 116.f; };
  const float r = light(color.r), g = light(color.g), b = light(color.b);
  const float x = felt(0.4339f * r + 0.3762f * g + 0.1899f * b), y = felt(0.2126f * r + 0.7152f * g + 0.0722f * b),
              z = felt(0.0177f * r + 0.1095f * g + 0.8729f * b);
  return {116 * y - 16, 500 * (x - y), 200 * (y - z)};
}
static bool AreAlike(const engine::Color& a, const engine::Color& b) {
  constexpr float kAlike = 28;   // blue and navy, or yellow and gold; blue and grey no more
  return (Seen(a) - Seen(b)).Length() < kAlike;
}
bool ShirtColors::LooksLike(const ShirtColors& other) const {
  constexpr float kMost = 0.55f;   // stripes of which one is the same can still be told apart
  float shared = 0;
  for (auto& [own, size] : {std::pair(first, share), {second, 1 - share}})
    for (auto& [theirs, their_size] : {std::pair(other.first, other.share), {other.second, 1 - other.share}})
      if (AreAlike(own, theirs)) shared += std::min(size, their_size);
  return shared > kMost;
}

static float Distance(const engine::Color& a, const engine::Color& b) {
  return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b);
}

// A shirt's lining is darker than the shirt, and hardly seen. It lies below the cuffs.
static bool IsLining(UniformTextures::BodyTex part, int x, int y) { return part == UniformTextures::BodyTex::SHIRT && x < 50 && y >= 24; }
// Those of a part of the body, the most frequent first. Shirt and shorts take a quarter of the picture each.
static std::array<Dye, 512> DyesOf(const engine::Pixels& body, UniformTextures::BodyTex part) {
  constexpr int kSide = UniformTextures::kSide / 2;
  const int at = static_cast<int>(part);
  std::array<Dye, 512> dyes;
  if (body.width != UniformTextures::kSide || body.height != UniformTextures::kSide) return dyes;
  for (int y = 0; y < kSide; ++y)
    for (int x = 0; x < kSide; ++x) {
      const uint8_t* p = body.At(UniformTextures::TEX_POS_X[at] + x, UniformTextures::TEX_POS_Y[at] + y);
      if (p[3] < 128 || IsLining(part, x, y)) continue;
      Dye& dye = dyes[p[0] / 32 * 64 + p[1] / 32 * 8 + p[2] / 32];
      dye.count += 1, dye.r += p[0], dye.g += p[1], dye.b += p[2];
    }
  std::ranges::sort(dyes, std::greater(), &Dye::count);
  return dyes;
}

std::optional<engine::Color> ShirtColors::OfShorts(const engine::Pixels& body) {
  const Dye most = DyesOf(body, UniformTextures::BodyTex::PANTS)[0];
  return most.count ? std::optional(most.Mean()) : std::nullopt;
}
std::optional<ShirtColors> ShirtColors::Of(const engine::Pixels& body) {
  const auto dyes = DyesOf(body, UniformTextures::BodyTex::SHIRT);
  if (!dyes[0].count) return std::nullopt;
  const engine::Color first = dyes[0].Mean();
  const auto other = std::ranges::find_if(dyes, [&](auto& dye) { return !dye.count || Distance(dye.Mean(), first) > 0.6f; });
  if (other == dyes.end() || !other->count) return ShirtColors{first, first};
  float like_first = 0, all = 0;
  for (const Dye& dye : dyes) {
    if (!dye.count) break;
    all += dye.count;
    if (Distance(dye.Mean(), first) <= Distance(dye.Mean(), other->Mean())) like_first += dye.count;
  }
  return ShirtColors{first, other->Mean(), like_first / all};
}

}  // namespace game

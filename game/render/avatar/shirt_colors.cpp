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

static float Distance(const engine::Color& a, const engine::Color& b) {
  return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b);
}

// Those of a part of the body, the most frequent first. Shirt and shorts take a quarter of the picture each.
static std::array<Dye, 512> DyesOf(const engine::Pixels& body, UniformTextures::BodyTex part) {
  constexpr int kSide = UniformTextures::kSide / 2;
  const int at = static_cast<int>(part);
  std::array<Dye, 512> dyes;
  if (body.width != UniformTextures::kSide || body.height != UniformTextures::kSide) return dyes;
  for (int y = 0; y < kSide; ++y)
    for (int x = 0; x < kSide; ++x) {
      const uint8_t* p = body.At(UniformTextures::TEX_POS_X[at] + x, UniformTextures::TEX_POS_Y[at] + y);
      if (p[3] < 128) continue;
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
  return ShirtColors{first, other != dyes.end() && other->count ? other->Mean() : first};
}

}  // namespace game

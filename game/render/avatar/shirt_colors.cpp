#include "game/render/avatar/shirt_colors.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "game/app/session/uniform_textures.h"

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

std::optional<ShirtColors> ShirtColors::Of(const engine::Pixels& body) {
  constexpr int kShirt = static_cast<int>(UniformTextures::BodyTex::SHIRT), kSide = UniformTextures::kSide / 2;
  if (body.width != UniformTextures::kSide || body.height != UniformTextures::kSide) return std::nullopt;
  std::array<Dye, 512> dyes;
  for (int y = 0; y < kSide; ++y)
    for (int x = 0; x < kSide; ++x) {
      const uint8_t* p = body.At(UniformTextures::TEX_POS_X[kShirt] + x, UniformTextures::TEX_POS_Y[kShirt] + y);
      if (p[3] < 128) continue;
      Dye& dye = dyes[p[0] / 32 * 64 + p[1] / 32 * 8 + p[2] / 32];
      dye.count += 1, dye.r += p[0], dye.g += p[1], dye.b += p[2];
    }
  std::ranges::sort(dyes, std::greater(), &Dye::count);
  if (!dyes[0].count) return std::nullopt;
  const engine::Color first = dyes[0].Mean();
  const auto other = std::ranges::find_if(dyes, [&](auto& dye) { return !dye.count || Distance(dye.Mean(), first) > 0.6f; });
  return ShirtColors{first, other != dyes.end() && other->count ? other->Mean() : first};
}

}  // namespace game

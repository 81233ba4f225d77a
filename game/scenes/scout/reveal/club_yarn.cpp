#include "game/scenes/scout/reveal/club_yarn.h"

#include <algorithm>
#include <map>

#include "engine/render/mesh.h"
#include "engine/render/texture.h"
#include "game/ui/kit/club_colors.h"
#include "game/ui/kit/colors.h"

namespace game {

COMPONENT(ClubYarn, engine::Component, swapped)

static std::array<uint8_t, 3> Bytes(const engine::Color& c) {
  return {uint8_t(std::lround(c.r * 255)), uint8_t(std::lround(c.g * 255)), uint8_t(std::lround(c.b * 255))};
}
static std::shared_ptr<engine::Texture> Dye(engine::Texture& printed, const ClubColors& club) {
  const auto purple = Bytes(Hex(0x5b2a6b)), orange = Bytes(Hex(0xffb25e)), first = Bytes(club.first), second = Bytes(club.second);
  engine::Pixels picture = printed.Read();
  for (size_t at = 0; at < picture.rgba.size(); at += 4) {
    uint8_t* pixel = &picture.rgba[at];
    if (std::equal(purple.begin(), purple.end(), pixel)) std::ranges::copy(first, pixel);
    else if (std::equal(orange.begin(), orange.end(), pixel)) std::ranges::copy(second, pixel);
  }
  return engine::Texture::Make(std::move(picture), true);
}

void ClubYarn::OnStart() {
  ClubColors club = ClubColors::Own();
  if (swapped) std::swap(club.first, club.second);
  std::map<engine::Texture*, std::shared_ptr<engine::Texture>> dyed;
  for (auto* wool : object().AllBelow<engine::MeshView>()) {
    const auto material = wool->material;
    if (!material) continue;
    if (material->name == "yarn1") wool->SetColor(club.first);
    else if (material->name == "yarn2") wool->SetColor(club.second);
    else if (auto printed = material->texture; printed && (material->name == "scenery" || material->name == "lights")) {
      auto& texture = dyed[printed.get()];
      if (!texture) texture = Dye(*printed, club);
      wool->SetTexture(texture);
    }
  }
}

}  // namespace game

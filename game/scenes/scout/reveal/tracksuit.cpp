#include "game/scenes/scout/reveal/tracksuit.h"

#include <algorithm>

#include "engine/render/body.h"
#include "engine/render/texture.h"
#include "game/render/avatar/body_atlas.h"
#include "game/render/avatar/kits.h"
#include "game/ui/kit/club_colors.h"

namespace game {

COMPONENT(Tracksuit, engine::Component, skin)

struct Patch {
  int left, top, width, height;
};
static void Fill(engine::Pixels& atlas, const Patch& patch, const engine::Color& color) {
  const uint8_t bytes[] = {uint8_t(color.r * 255), uint8_t(color.g * 255), uint8_t(color.b * 255), 255};
  for (int y = patch.top; y < patch.top + patch.height; ++y)
    for (int x = patch.left; x < patch.left + patch.width; ++x) std::copy_n(bytes, 4, atlas.At(x, y));
}

void Tracksuit::OnCreate() {
  static constexpr Patch kPants{0, 0, 128, 128}, kShirt{0, 128, 256, 128}, kSocks{128, 0, 64, 64};
  static constexpr Patch kArmsAndLegs{192, 0, 32, 32}, kStripe{206, 0, 5, 32};
  PlayerAvatar::AvatarInfomation looks;
  looks.Design(PlayerAvatar::BodyPart::Skin) = skin;
  looks.bodyTextureArray = Kit::OfClub(false).image;
  engine::Pixels atlas = BodyAtlas::CreateAtlasBodyTexture(BodyAtlas::LoadSkinTexture(looks), {}, looks)->Read();
  const ClubColors& club = ClubColors::Own();
  for (auto& patch : {kPants, kShirt, kSocks, kArmsAndLegs}) Fill(atlas, patch, club.first);
  Fill(atlas, kStripe, club.second);
  if (auto* body = Get<engine::BodyView>()) body->SetTexture("body", engine::Texture::Make(std::move(atlas)));
}

}  // namespace game

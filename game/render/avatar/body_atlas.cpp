#include "game/render/avatar/body_atlas.h"

#include <algorithm>

#include "engine/render/sprites.h"
#include "engine/render/texture.h"
#include "game/data/string_format.h"
#include "game/models/avatar_define.h"

namespace game {

using engine::Pixels;
using PlayerAvatar::AvatarInfomation;
using PlayerAvatar::BodyPart;

static constexpr int kSide = PlayerAvatar::AvatarDefine::ATLAS_PIX_LENGTH;

// Each once: all shirts wear the same few.
static const Pixels& Read(const std::string& name) {
  static std::map<std::string, Pixels> known;
  const auto [picture, is_new] = known.try_emplace(name);
  if (is_new) picture->second = engine::Sprites::Read(name);
  return picture->second;
}
Pixels BodyAtlas::LoadSkinTexture(const AvatarInfomation& looks) {
  return Read(Utility::StringFormat("HighModel/Texture/Kwt_Skin_Texture/skin_{0:d2}", looks.Design(BodyPart::Skin)));
}
Pixels BodyAtlas::LoadNumberTexture(const AvatarInfomation& looks, bool digit) {
  const int number = looks.uniformNumber;
  if (number > PlayerAvatar::AvatarDefine::UNIFORM_NUMBER_KIND || number < 0 || (number == 0 && !digit)) return {};
  std::string format(PlayerAvatar::PlayerAttributeExtensions::GetNameFormat(BodyPart::Number, looks.playerType));
  if (digit) format.insert(format.rfind("number"), "digit_");
  const std::string name = Utility::StringFormat(format, looks.Design(BodyPart::Number), looks.Color(BodyPart::Number), number);
  return Read(std::string(PlayerAvatar::AvatarDefine::RESOURCE_TEXTURE_PATH) + name);
}

// Whatever isn't wholly clear replaces what was there. What would stand out over an edge is cut off.
static void Stamp(Pixels& atlas, int left, int top, const Pixels& part) {
  for (int y = std::max(0, -top); y < std::min(part.height, kSide - top); ++y)
    for (int x = std::max(0, -left); x < std::min(part.width, kSide - left); ++x)
      if (const uint8_t* from = part.At(x, y); from[3]) std::copy_n(from, 4, atlas.At(left + x, top + y));
}
static std::vector<Pixels> DigitsOf(AvatarInfomation looks) {   // the last one first
  std::vector<Pixels> digits;
  int number = looks.uniformNumber;
  if (number < 0) return digits;   // he wears none
  do {
    looks.uniformNumber = number % 10;
    digits.push_back(BodyAtlas::LoadNumberTexture(looks, true));
    number /= 10;
  } while (number > 0);
  return digits;
}

std::shared_ptr<engine::Texture> BodyAtlas::CreateAtlasBodyTexture(const Pixels& skin, const Pixels& number,
                                                                   const AvatarInfomation& looks) {
  Pixels picture = looks.bodyTextureArray ? *looks.bodyTextureArray : Pixels(kSide, kSide);
  Stamp(picture, TEX_POS_X[0], TEX_POS_Y[0], skin);
  int x = TEX_POS_X[1] + (looks.playerType == PlayerAvatar::PlayerType::GoalKeeper ? KEEPER_NUMBER_COLLECT_X : 0);
  for (const Pixels& part : number ? std::vector{number} : DigitsOf(looks)) {
    Stamp(picture, x, TEX_POS_Y[1], part);
    x += HALF_UNIFORM_NUMBER_SIZE_WIDTH;
  }
  return engine::Texture::Make(std::move(picture));
}

}  // namespace game

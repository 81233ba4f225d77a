#pragma once
// The picture on an avatar's body: its kit, with skin and shirt number stamped on it.
#include <memory>

#include "game/render/avatar/avatar_infomation.h"

namespace engine { class Texture; }

namespace game {

class BodyAtlas {
 public:
  // Where skin and number lie, from the top left corner. Shirts lie mirrored: each further digit stands to the right.
  static constexpr int TEX_POS_X[] = {192, 45}, TEX_POS_Y[] = {0, 142};
  static constexpr int KEEPER_NUMBER_COLLECT_X = -18, HALF_UNIFORM_NUMBER_SIZE_WIDTH = 12;

  // The looks' number as one picture, or as a digit. Empty when there is none: whole numbers go up to 11.
  static engine::Pixels LoadNumberTexture(const PlayerAvatar::AvatarInfomation& looks, bool digit);
  static engine::Pixels LoadSkinTexture(const PlayerAvatar::AvatarInfomation& looks);

  // Without a picture of the number, its digits are put together.
  static std::shared_ptr<engine::Texture> CreateAtlasBodyTexture(const engine::Pixels& skin, const engine::Pixels& number,
                                                                 const PlayerAvatar::AvatarInfomation& looks);
};

}  // namespace game

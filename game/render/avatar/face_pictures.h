#pragma once
// Faces and hair, painted once for all who look alike. A face takes some milliseconds, so begin early:
//
//   FacePictures::Prepare(looks);
//   if (FacePictures::IsReady(looks)) body.SetTexture("head", FacePictures::FaceOf(looks));
#include <memory>

#include "game/render/avatar/avatar_infomation.h"

namespace engine { class Texture; }

namespace game {

struct FacePictures {
  static void Prepare(const PlayerAvatar::AvatarInfomation& looks);   // in the background
  static bool IsReady(const PlayerAvatar::AvatarInfomation& looks);   // otherwise it is being painted
  static std::shared_ptr<engine::Texture> FaceOf(const PlayerAvatar::AvatarInfomation& looks);   // now, ready or not
  static std::shared_ptr<engine::Texture> HairOf(const PlayerAvatar::AvatarInfomation& looks);   // none when he is bald
};

}  // namespace game

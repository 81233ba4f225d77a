#include "game/features.h"
#include "game/render/avatar/avatar_generator.h"

namespace game {

void JoinAvatars() {
  ask::avatars.make = [](bool on) { AvatarGenerator::Instance().GenerateEnable(on); };
}

}  // namespace game

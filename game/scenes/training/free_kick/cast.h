#pragma once
// Who takes part in a training: whoever was chosen, or a campaign's guest, and the club's own keepers.
#include <vector>

namespace engine { class GameObject; }

namespace game {

class GameRandom;
namespace PlayerAvatar { class AvatarController; }

namespace FreeKick {

struct Cast {
  using Avatar = PlayerAvatar::AvatarController;
  static Avatar& MakeKicker(engine::GameObject& place, GameRandom& random);
  static Avatar& MakeHelper(engine::GameObject& place, GameRandom& random);   // another one, made after him
  // As many as are asked for; a club with fewer sees some of them twice, and one without any a stranger.
  static std::vector<Avatar*> MakeKeepers(engine::GameObject& place, size_t count, GameRandom& random);
  static int FootOfKicker();   // 0: left, 1: right, 2: both
};

}  // namespace FreeKick
}  // namespace game

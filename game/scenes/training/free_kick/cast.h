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
  static Avatar& MakeKeeper(engine::GameObject& place, GameRandom& random);   // of the same guests, or one of the club's
  // As many of the club's as are asked for: with fewer, some are seen twice, and without any a stranger.
  static std::vector<Avatar*> MakeKeepers(engine::GameObject& place, size_t count, GameRandom& random);
  static int FootOfKicker();   // 0: left, 1: right, 2: both
};

}  // namespace FreeKick
}  // namespace game

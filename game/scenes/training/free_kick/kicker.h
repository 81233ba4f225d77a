#pragma once
// Who takes the free kick: he waits behind the ball, and his foot meets it when his motion says so.
#include "engine/core/component.h"
#include "engine/motion/motion.h"

namespace game {

namespace PlayerAvatar { class AvatarController; }

namespace FreeKick {

class Kicker : public engine::Component {
 public:
  enum class PreferredFoot { Left, Right, Both };
  void SetupKicker(PlayerAvatar::AvatarController& footballer, PreferredFoot foot);   // whose object stands below this one
  // From a ball at the side he takes the foot that turns it inwards.
  void Reset(const engine::Vec3& ball, const engine::Vec3& goal);
  double StartRun();             // how long until the foot meets the ball
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  engine::Ref<PlayerAvatar::AvatarController> m_avatar;
  PreferredFoot m_preferredFoot = PreferredFoot::Right;
  const char* motion_ = "PlaySetRight";
  engine::Vec3 start_, strike_;
  double began_ = -1, run_ = 1;  // began_: when the run did; below 0: he waits
};

}  // namespace FreeKick
}  // namespace game

#pragma once
// The keeper stands between the target and the middle of his goal. He sees the ball leave, judges where it will come, and
// throws himself there in time, as well as his level lets him. What he saves, his hands and body have stopped.
#include "engine/core/component.h"
#include "engine/motion/motion.h"
#include "game/scenes/training/free_kick/flight.h"

namespace engine { class Animator; }

namespace game {

namespace PlayerAvatar { class AvatarController; }

namespace FreeKick {

class Keeper : public engine::Component {
 public:
  enum class Size { Small, Midium, Large, NUM };
  enum class Level { Low, Middle, High };
  static constexpr int kSettings = 5;            // each is a size and a level
  struct ColliderInfo {                          // a round of the body that stops balls
    std::string name;                            // of the bone, as a path from HighModel/root
    engine::Vec3 center;
    float radius = 0.1f;
    FIELDS(name, center, radius)
  };
  void SetupKeeper(Size size, PlayerAvatar::AvatarController& footballer);   // whose object stands below this one
  void SetupAttempt(int setting, const engine::Vec3& target, const engine::Vec3& ball);
  void Predict(Flight ball);                     // at the kick
  std::vector<ColliderInfo> COLLIDER_INFO;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFixedFrame() override;
  void OnFrame() override;
  void Dive();
  void StandAt(double now);
  engine::Animator* Body() const;
  engine::Ref<PlayerAvatar::AvatarController> m_avatars[static_cast<int>(Size::NUM)];
  Size m_body = Size::Small;
  Level level_ = Level::Low;
  const engine::Motion* dive_ = nullptr;         // that he has chosen; none: he hasn't seen a ball
  double starts_ = 0, takes_ = 1;                // when, and how long until his hands are there
  bool m_diving = false;
  engine::Vec3 stood_;
  float travel_ = 0, lift_ = 0;                  // along the goal, and up
};

}  // namespace FreeKick
}  // namespace game

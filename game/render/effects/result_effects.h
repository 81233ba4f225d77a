#pragma once
// Effects that others switch on and off: a spark at the shot, and how a mini game went.
#include <array>

#include "engine/core/component.h"
#include "engine/physics/collider.h"
#include "game/platform/sound.h"

namespace engine { class Animator; }

namespace game {

struct MiniGameDefine {
  enum class GAMES { INVALID = -1, JUST_MEET, TORIKAGO, HARD_CHASER, FREE_KICK, LONG_FEED, LIFTING };
  enum class GRADE { INVALID = -1, MISS, GOOD, GREAT, EXELLENT, ALL };   // of a press or a shot
};

// Shows an object, whose sparks then fly, some seconds after somebody has come into its volume.
class ShotSparkEffectTrigger : public engine::Component, public engine::ContactListener {
 public:
  engine::Ref<engine::GameObject> eActivateObject;
  double eActivateDelayTime = 0;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnContact(const engine::Contact& contact) override;
  engine::Step<> Light();
};

class GoalEffectManage : public engine::Component {
 public:
  engine::Ref<engine::GameObject> eEffect;
  Sound::SE eEffectSE{};
  void StartEffect();
  void ResetEffect();
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { ResetEffect(); }
};

class GradeEffectManage : public engine::Component {
 public:
  using GRADE = MiniGameDefine::GRADE;
  std::array<engine::Ref<engine::GameObject>, 4> eGrade;   // by grade
  std::array<Sound::SE, 4> eGradeSE{};
  engine::Ref<engine::Animator> eGradeAnim;                // or none
  void StartEffect(GRADE grade);
  void ResetEffect(GRADE grade = GRADE::ALL);              // ALL: the one that was started last
  void Reset();                                            // every one
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { Reset(); }
  GRADE m_grade = GRADE::INVALID;
};

}  // namespace game

#pragma once
// The disc in the goal. Its rings are zones that the ball flies through; they light up when they are hit.
#include "engine/core/component.h"
#include "game/render/effects/result_effects.h"

namespace game {

class GameRandom;

namespace FreeKick {

struct Attempt;

class Target : public engine::Component {
 public:
  using GRADE = MiniGameDefine::GRADE;
  void SetupAttempt(const Attempt& attempt, GameRandom& random);   // on either side of the goal. It stands there, unlit
  void Move(float metres_a_second) { speed_ = metres_a_second; }   // to and fro within the goal; 0: it stands
  void ShowGrade(GRADE grade);                              // the ring of this grade, and the whole disc swings
  std::vector<engine::Ref<engine::GameObject>> rings;       // from outside to the middle
  void Describe(engine::Fields& fields) override;

 private:
  void OnFixedFrame() override;
  int m_size = 0;
  float speed_ = 0;
  engine::Vec2 m_direction;                                 // along the goal, and up
};

}  // namespace FreeKick
}  // namespace game

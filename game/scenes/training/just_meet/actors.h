#pragma once
// Who and what moves in the game of timing: whoever crosses, whoever runs in, and the ball. All of them follow ways that the
// scene file draws, and stand at their beginning until then.
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/motion/ease.h"
#include "game/scenes/training/just_meet/rules.h"

namespace game {

namespace PlayerAvatar { class AvatarController; }

namespace JustMeet {

struct MotionController {
  std::string path;            // what the way is called
  float seconds = 1;
  engine::Ease ease = engine::Ease::Linear;
  std::string motion;          // of a footballer, from the way's first moment on
  FIELDS(path, seconds, ease, motion)
};

// A footballer. His motion and his way end together where the ball is met.
class Runner : public engine::Component {
 public:
  void Enter(PlayerAvatar::AvatarController& footballer);
  void Wait();
  void Start(COURSE course = COURSE::HIGH);   // who has only one way takes it for all courses
  double Seconds(COURSE course = COURSE::HIGH) const { return Of(course).seconds; }
  std::vector<MotionController> eMotion;      // by course
  std::string waits = "Stand";                // the motion until then
  void Describe(engine::Fields& fields) override;

 private:
  const MotionController& Of(COURSE course) const;
  void Play(const std::string& motion, double fade);
  engine::Ref<PlayerAvatar::AvatarController> m_avatar;
};

class Ball : public engine::Component {
 public:
  void ResetBall();
  double CenteringTime(const Cross& cross) const;
  void StartBall(const Cross& cross);
  void AssistEnd(const Cross& cross);         // it has arrived, and flies on: into the goal, or past everybody
  bool mShoot = false;                        // it is met
  std::vector<MotionController> eAssist, eShoot, eMiss;   // by course
  void Describe(engine::Fields& fields) override;

 private:
  void Fly(const MotionController& way, double seconds);
};

}  // namespace JustMeet
}  // namespace game

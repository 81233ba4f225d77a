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

using COURSE = JustMeetDefine::COURSE;

struct MotionController {
  std::string path;            // what the way is called
  float seconds = 1;
  engine::Ease ease = engine::Ease::Linear;
  std::string motion;          // of a footballer, from the way's first moment on
  FIELDS(path, seconds, ease, motion)
};

// A footballer, whose motion and way end together where the ball is met.
class Runner : public engine::Component {
 public:
  void Enter(PlayerAvatar::AvatarController& footballer);   // whose object stands below this one
  void Play(const std::string& motion, double fade = 0.2);
  std::vector<MotionController> eMotion;
  std::string waits = "Stand";                // the motion until then
  void Describe(engine::Fields& fields) override;

 protected:
  void Wait();
  void Run(const MotionController& run);

 private:
  engine::Ref<PlayerAvatar::AvatarController> m_avatar;
};

class Assist : public Runner {
 public:
  static constexpr double BALL_START_TIME = 1.04;   // from his first step until his foot meets the ball
  void StartAssist() { Run(eMotion.at(0)); }
  void ResetAssist() { Wait(); }
  void Describe(engine::Fields& fields) override;
};

class Kicker : public Runner {                // has a way and a motion for each course
 public:
  void StartKicker(COURSE course) { Run(eMotion.at(static_cast<int>(course))); }
  void ResetKicker() { Wait(); }
  double Seconds(COURSE course) const { return eMotion.at(static_cast<int>(course)).seconds; }
  void Describe(engine::Fields& fields) override;
};

class Ball : public engine::Component {
 public:
  void ResetBall();
  double CenteringTime(COURSE course, float time_scale) const;
  void StartBall(COURSE course, float time_scale);
  void AssistEnd();                           // it has arrived, and flies on: into the goal, or past everybody
  bool mShoot = false;                        // it is met
  std::vector<MotionController> eAssist, eShoot, eMiss;   // by course
  void Describe(engine::Fields& fields) override;

 private:
  void Fly(const MotionController& way, double seconds);
  COURSE m_state = COURSE::LOW;
  float m_timeScale = 1;
};

}  // namespace JustMeet
}  // namespace game

#pragma once
// Triggers that move the camera. Each has two moves: A for those who attack to the right of the picture, B for the others,
// who are seen from the other side of the pitch.
#include "engine/motion/tween_event.h"
#include "game/stage/triggers.h"

namespace game {

class CameraTrigger : public CutSceneTriggerBase {
 public:
  std::string cameraPathA, cameraPathB;        // ways of the scene; B: as A
  CutScene::Actor cameraTargetA, cameraTargetB;
  float speed = 0;
  engine::Ease easeType = engine::Ease::Linear;
  bool orientToPath = true, moveToPath = false;
  bool lookAtBall = false, lookAtShooter = false, lookAtTarget = false;   // the first of them counts
  bool rotationOn = false;                     // without any of them
  engine::Vec3 rotateTo;
  double rotationTime = 0;
  engine::Ease rotationEaseType = engine::Ease::Linear;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void StartUp() override;
  bool ActsOnce() const override { return true; }
  void afterWaiting() override;
  void Move(engine::GameObject& camera);
  void Look(engine::GameObject& camera);
  std::string pathName;
  CutScene::Actor cameraTarget;
};

// Its moves are the TweenEvents of two objects.
class CameraTweenEventTrigger : public CutSceneTriggerBase {
 public:
  enum class LookTarget { None, Initiator, LastPasser, Shooter };
  CutScene::Actor eCamera, cameraPathA, cameraPathB;
  LookTarget eLookTarget = LookTarget::None;   // for moves that look, but at nobody yet
  void Describe(engine::Fields& fields) override;

 private:
  void StartUp() override;
  bool ActsOnce() const override { return true; }
  void afterWaiting() override;
  void Take(const engine::TweenEvent& event);
  CutScene::Actor FindLookTarget() const;
};

}  // namespace game

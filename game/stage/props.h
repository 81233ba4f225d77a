#pragma once
// Small things that scenes of a match are furnished with.
#include "engine/core/component.h"
#include "engine/core/step.h"
#include "engine/physics/collider.h"

namespace game {

// A volume that puts the ball into the left hand of whoever comes in.
class CatchBallTrigger : public engine::Component, public engine::ContactListener {
 public:
  engine::Ref<engine::GameObject> e_BallObject;   // goes with the trigger
  double e_WaitTime = 0;
  void Describe(engine::Fields& fields) override;

 private:
  void OnContact(const engine::Contact& contact) override;
  void OnDestroy() override;
  engine::Step<> Catch(engine::Ref<engine::GameObject> who);
};

// Goes with a ball that bounces, but never below a metre: for cameras to look at.
class CameraTarget_ForBoundBall : public engine::Component {
 public:
  engine::Ref<engine::GameObject> ball;
  float Y = 1.5f;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

// Looks at one thing, upright as another one is.
class SICamera : public engine::Component {
 public:
  engine::Ref<engine::GameObject> interest, roll;
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
};

// The camera sees as much from left to right as on a screen of 16 to 9.
class HorizontalFOV : public engine::Component {
 public:
  float DEFAULT_RESOLUTION = 1.7777778f;
  bool shows_more = false;                        // on a wider screen, instead of less of the height
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

// Only marks a place.
class StartPosition : public engine::Component {
 public:
  engine::Color gizmoColor;                       // in an editor
  void Describe(engine::Fields& fields) override;
};

// A match's board, of which some matches show the deck's cost.
class ScoreBoard : public engine::Component {
 public:
  engine::Ref<engine::GameObject> mScoreBoardBack, mBriefingBoard, mDeckCostBoard, mHelpButton;
  void SetDeckCost(bool enable);
  void Describe(engine::Fields& fields) override;
};

// Shows something once its time has come, also while the game is paused.
class GoalPerformanceUIManager : public engine::Component {
 public:
  engine::Ref<engine::GameObject> eAnim;
  double eWaitTimer = 0;                          // below 0: never
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
};

}  // namespace game

#pragma once
// What is seen of a chase: an attacker with the ball, a defender after him, and the goal that they come nearer to. Who is in
// which state, and where he then stands beside the other, is said by the machines of content/clips/Training/Chase*.
#include <array>

#include "engine/core/component.h"
#include "engine/core/step.h"

namespace engine { class Animator; }

namespace game {

class GameRandom;

class HardChaserPlayer : public engine::Component {
 public:
  enum class PositionType { NONE, DEFENDER, ATTACKER, GOALKEEPER };
  PositionType e_PositionType = PositionType::NONE;
  std::string e_AnimationName;               // his machine
  void Init(GameRandom& random);             // makes his body
  void Play(const char* state);
  bool IsIn(const char* state) const;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Ref<engine::Animator> e_Animator;
};

class HardChase : public engine::Component {
 public:
  enum class AnimState { NONE, START, CHASE, PRESS, SLIDING, CLEAR, SHOT, SAVE, MAX };   // SAVE: a shot that the keeper holds
  void SetupCharacter(GameRandom& random);
  void AnimAllReset();                       // everybody waits where the run begins
  void Play(AnimState state);
  void Reserve(AnimState state);             // as soon as nobody stumbles any more
  bool AnimStartPressCheck() const;          // both run freely
  float Reached() const { return m_run; }    // how far up the pitch the attacker is
  void OnTackle();                           // the defender's foot meets the ball
  void OnKick();                             // the attacker's foot does, for a shot

  float eStart = -6, eSpeed = 5;             // metres, and metres a second
  engine::Ref<HardChaserPlayer> eAttacker, eDefender, eKeeper;
  engine::Ref<engine::Animator> eMove, eCamera;
  engine::Ref<engine::GameObject> eBall, eFeet;   // eFeet: where the ball is while somebody has it
  void Describe(engine::Fields& fields) override;

 private:
  void OnFixedFrame() override;
  void OnFrame() override;
  void OnLateFrame() override;
  double WantedSpeed() const;
  engine::Step<> Save();
  engine::Step<> Score();
  void RollBall(const engine::Vec3& to);

  AnimState m_animState = AnimState::NONE, m_reserveAnimState = AnimState::NONE;
  float m_run = 0, m_speed = 0;
  engine::Ref<engine::GameObject> m_carrier; // the ball is where this is; none: it flies
};

}  // namespace game

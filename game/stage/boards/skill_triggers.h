#pragma once
// Where skills are seen. The chance's record tells which ones fired, and the name of the place: a trigger with that name
// shows them, for whoever comes in.
#include "game/stage/triggers.h"

namespace game {

struct SkillEmittersData;

class SkillTriggerBase : public engine::Component, public engine::ContactListener {
 public:
  bool e_UseBranchFootTypeWait = false;     // another wait for a footballer with that foot
  FinishPattern::PlayerRole e_RefFootTypeTarget = FinishPattern::PlayerRole::Dummy;
  PlayerTriggerBase::PreferredFootBranch e_BranchFootType = PlayerTriggerBase::PreferredFootBranch::Left;
  double e_BranchWaitTime = 0;
  void Describe(engine::Fields& fields) override;

 protected:
  virtual double WaitTime() const { return 0; }
  virtual void Act() {}
  void OnStart() override;
  void OnContact(const engine::Contact& contact) override;
  void OnFixedFrame() override;
  engine::Ref<CutScene> m_cutScene;
  CutScene::Actor m_targetObj;
  std::vector<const SkillEmittersData*> m_skillEmitData;   // that fired here, in their order

 private:
  void CheckFootType();
  bool m_useBranchWait = false, m_waitStart = false;
  double m_nowWaitTime = 0;
};

// Their names, on scarves that slide in.
class ShowSkillTrigger : public SkillTriggerBase {
 public:
  double parameterWait = 0, duration = 1.5;
  int eDebugSkillCount = 1;                 // without a match
  void Describe(engine::Fields& fields) override;

 private:
  double WaitTime() const override { return parameterWait; }
  void OnContact(const engine::Contact& contact) override;
  void Act() override;
  void Draw(const std::string& skill, size_t number, size_t count);
  bool m_isDone = false;
};

// What they do to the footballer's look, to the ball, and to the attack's edge.
class SkillEffect : public SkillTriggerBase {
 public:
  enum class SeType { Afterimage, Particle, Aura, Max };
  bool isChildOfTarget = false;             // goes with him
  double waitTime = 0, duration = 1.5;
  void Describe(engine::Fields& fields) override;

 private:
  double WaitTime() const override { return waitTime; }
  void OnStart() override;
  void Act() override;
  void CountForSuccess(bool is_attacker);
  void InstantiatePlayerSkillEffect(int effect, bool is_ours);
  void LightBall(bool is_ours, bool is_attacker);
  void destroyShooterSkill();               // a keeper has put it out
  int m_skillEmitStep = 0;
};

}  // namespace game

#pragma once
// What makes a cut scene happen. A trigger stands on an invisible volume; whoever enters it starts it, if the attack ends
// as the trigger wants it. Then it may wait for a level of progress, for some time, or both, and acts.
//
//   <Object name="For Ball">
//     <Collider size="400 60 400" trigger="true" touches="Ball"/>
//     <MoveTrigger levelOfSuccess="Goaled" ignoreShotType="true" waitTime="2.4" pathName="Flight" speed="24"/>
//   </Object>
//
// The kinds that act: player_triggers.h, camera_triggers.h, end_trigger.h.
#include "engine/physics/collider.h"
#include "game/stage/cut_scene.h"

namespace game {

class PlayerBody;

// What all that stands on a volume has in common.
class Triggers : public engine::Component {
 public:
  engine::Ref<CutScene> cutScene;
  double parameterWait = 0;           // before the board with a footballer's figures
  int eAttackStep = 1;                // whose abilities count there,
  bool eIsOffensiveTeam = true;       // on which side
  virtual engine::Step<> ShowParameter(CutScene::Actor footballer);
  void Describe(engine::Fields& fields) override;

 protected:
  engine::Step<> Say(CutScene::Commentary line, double wait);
};

class CutSceneTriggerBase : public Triggers, public engine::ContactListener {
 public:
  FinishPattern::Result levelOfSuccess = FinishPattern::Result::InitiateFailed;
  bool ignoreLevelOfSuccess = false, reverseTheFlag = false;
  bool useFlag = false;               // waits until the scene has come to
  CutScene::Progress whenStart = CutScene::Progress::Level1;
  double waitTime = 0;                // and from then on so many seconds
  bool CheckLevelOfSuccess() const;
  void Describe(engine::Fields& fields) override;

 protected:
  virtual void StartUp();
  virtual bool ActsOnce() const { return false; }   // only for the first who comes
  virtual void Enter();               // m_targetObj has come in
  virtual void afterWaiting() {}
  void OnFixedFrame() override;

  CutScene::Actor m_targetObj;
  bool canStart = false;              // the progress has been reached
  bool mIsReturnBreak = false;        // somebody came in, but it wasn't for him
  static constexpr double kNearly = 1e-9;   // sums of fixed frames miss their mark by less

 private:
  void OnStart() override;
  void OnContact(const engine::Contact& contact) override;
  bool m_isEnter = false, m_waitStart = false;
  double m_nowWaitTime = 0;
};

// Acts on the footballer, or the ball, that has come in.
class PlayerTriggerBase : public CutSceneTriggerBase {
 public:
  enum class PreferredFootBranch { Left, Right };
  enum class BallKicker { None, initiator, lastPasser, shooter, freeKicker };   // None: who comes in
  bool ignoreShotType = false, excludeSelectedShotType = false;
  FinishPattern::ShotType shotType = FinishPattern::ShotType::Kick;
  bool eUsePreferredFoot = false;
  PreferredFootBranch ePreferredFootBranch = PreferredFootBranch::Left;
  BallKicker eBallKicker = BallKicker::None;

  bool changeFlag = false;            // brings the scene to
  CutScene::Progress changeTo = CutScene::Progress::Level1;
  bool commentary = false;
  CutScene::Commentary selectCommentary = CutScene::Commentary::Initiate;
  double commentaryWait = 0;
  bool showParameter = false;
  bool playSE = false;
  CutScene::SE se = CutScene::SE::BALL_KICK_HIGH;
  double seWait = 0;
  void ShowCommentary() { if (commentary) Say(selectCommentary, commentaryWait); }
  engine::Step<> ShowParameter(CutScene::Actor footballer) override;
  engine::Step<> PlaySE(CutScene::SE cue, double wait);
  void Describe(engine::Fields& fields) override;

 protected:
  void Enter() override;
  void afterWaiting() override;
  void ShowWhatIsKnown();             // the commentary, and the board

 private:
  bool IsRightFoot();
  PlayerBody* FindKicker() const;
};

// Of a pair of objects, keeps the one that fits how the scene is seen.
class CutSceneTriggerSwitcher : public engine::Component {
 public:
  enum class Kind { None = -1, Reverse };
  Kind FlagKind = Kind::None;
  bool IsSwitch = false;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

}  // namespace game

#pragma once
// Triggers that only tell something: a footballer's abilities, or how far the attack is ahead.
#include "game/stage/triggers.h"

namespace game {

// For whoever comes in, each time.
class ShowParameterTrigger : public Triggers, public engine::ContactListener {
 public:
  FinishPattern::Result levelOfSuccess = FinishPattern::Result::InitiateFailed;
  bool ignoreLevelOfSuccess = false, reverseTheFlag = false;
  FinishPattern::ShotType shotType = FinishPattern::ShotType::Kick;
  bool ignoreShotType = false, excludeSelectedShotType = false;
  bool commentary = false, showParameter = false;
  CutScene::Commentary selectCommentary = CutScene::Commentary::Initiate;
  double commentaryWait = 0;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { cutScene = object().GetAbove<CutScene>(); }
  void OnContact(const engine::Contact& contact) override;
};

// Counts the attack's first step: the boards do the others.
class ShowSuccessRatioTrigger : public engine::Component, public engine::ContactListener {
 public:
  static constexpr int SHOW_ATTACK_STEP = 1, SHOW_ATTACK_STEP_BRANCH = 11, SHOW_ATTACK_STEP_SECOND_KICKER = 12;
  bool e_IsBranchScene = false;   // of what a foul led to
  void Describe(engine::Fields& fields) override;

 private:
  void OnContact(const engine::Contact& contact) override;
};

class UpdateSuccessRateTrigger : public engine::Component, public engine::ContactListener {
 public:
  int e_SetSuccessRatioNum = 0;   // is shown, whatever the chance says
  void Describe(engine::Fields& fields) override;

 private:
  void OnContact(const engine::Contact& contact) override;
};

}  // namespace game

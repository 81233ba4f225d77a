#include "game/stage/boards/board_triggers.h"

#include "game/stage/scene_skip_button.h"

namespace game {

COMPONENT(ShowParameterTrigger, Triggers, levelOfSuccess, ignoreLevelOfSuccess, reverseTheFlag, shotType, ignoreShotType,
          excludeSelectedShotType, commentary, showParameter, selectCommentary, commentaryWait)
COMPONENT(ShowSuccessRatioTrigger, engine::Component, e_IsBranchScene)
COMPONENT(UpdateSuccessRateTrigger, engine::Component, e_SetSuccessRatioNum)

void ShowParameterTrigger::OnContact(const engine::Contact& contact) {
  if (!contact.begins || !cutScene || SceneSkipButton::pushed) return;
  const bool is_outcome = ignoreLevelOfSuccess || (cutScene->mResult == levelOfSuccess) != reverseTheFlag;
  const bool is_shot = ignoreShotType || (cutScene->mShotType == shotType) != excludeSelectedShotType;
  if (!is_outcome || !is_shot) return;
  if (commentary) Say(selectCommentary, commentaryWait);
  if (showParameter) ShowParameter(&contact.other->object());
}

void ShowSuccessRatioTrigger::OnContact(const engine::Contact& contact) {
  auto* scene = object().GetAbove<CutScene>();
  if (!contact.begins || !scene) return;
  int step = e_IsBranchScene ? SHOW_ATTACK_STEP_BRANCH : SHOW_ATTACK_STEP;
  if (scene->type().Is("ShortRange_FreeKick")) {   // of the two takers, only the one who shoots counts
    const CutScene::Actor who = &contact.other->object();
    const bool is_first = scene->mShotType == FinishPattern::ShotType::FreeKick;
    if (who == (is_first ? scene->mShooter : scene->mSecondFreeKicker)) return;
    if (is_first) step = SHOW_ATTACK_STEP_SECOND_KICKER;
  }
  scene->boards.AddToSuccessRate(*scene, FinishPattern::SuccessRateType::ATTACK_PARAM, step);
}
void UpdateSuccessRateTrigger::OnContact(const engine::Contact& contact) {
  auto* scene = object().GetAbove<CutScene>();
  if (contact.begins && scene) scene->boards.ShowSuccessRate(*scene, e_SetSuccessRatioNum);
}

}  // namespace game

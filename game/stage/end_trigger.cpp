#include "game/stage/end_trigger.h"

#include "game/stage/scene_skip_button.h"

namespace game {

COMPONENT(EndTrigger, engine::Component, waitTime)

void EndTrigger::OnContact(const engine::Contact& contact) {
  if (auto* scene = object().GetAbove<CutScene>(); scene && contact.begins) End(scene);
}
engine::Step<> EndTrigger::End(engine::Ref<CutScene> scene) {
  constexpr double GAME_END_FADE_OUT_TIME = 0.5;   // of the match's last picture
  if (waitTime > 0) co_await engine::Seconds(waitTime);
  if (std::exchange(SceneSkipButton::pushed, true)) co_return;
  co_await (scene->mIsResultStage ? scene->Close(GAME_END_FADE_OUT_TIME) : scene->Close());
  CutScene::lead_on(*scene, scene->WhatFollows());
}

}  // namespace game

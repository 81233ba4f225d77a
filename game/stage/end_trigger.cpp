#include "game/stage/end_trigger.h"

#include "game/stage/scene_skip_button.h"
#include "game/stage/screen_fade_in_out.h"

namespace game {

COMPONENT(EndTrigger, engine::Component, waitTime)

void EndTrigger::OnContact(const engine::Contact& contact) {
  if (auto* scene = object().GetAbove<CutScene>(); scene && contact.begins) End(scene);
}
engine::Step<> EndTrigger::End(engine::Ref<CutScene> scene) {
  if (waitTime > 0) co_await engine::Seconds(waitTime);
  if (std::exchange(SceneSkipButton::pushed, true)) co_return;
  constexpr double kFadeSeconds = 0.25, kBlackSeconds = 0.15;
  if (scene->mScreenFade) scene->mScreenFade->FadeOut(kFadeSeconds);
  co_await engine::Seconds(kFadeSeconds + kBlackSeconds);
  CutScene::lead_on(*scene, scene->WhatFollows());
}

}  // namespace game

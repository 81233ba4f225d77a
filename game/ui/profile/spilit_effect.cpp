#include "game/ui/profile/spilit_effect.h"

#include "engine/motion/tween.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/ui/profile/footballer_window.h"

namespace game {

COMPONENT(SpilitEffect, engine::Component, eFadeImage, light, eFootballer, eSpilitIcon, telop, eGrowParticle,
          eFireFarParticle, eCamera, OnSkipButtonClicked)

using engine::Seconds;

void SpilitEffect::OnCreate() { BackButtonManager::Instance().AddList(&object(), false); }
void SpilitEffect::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { End(); });
}
void SpilitEffect::OnDestroy() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
  ShowScreen();
}

SpilitEffect& SpilitEffect::StartEffect(MasterRow<CommonFootballerData> footballer, int number, int item_id,
                                        engine::Callback<void()> ended) {
  auto& effect = FootballerWindow::Make<SpilitEffect>("Profile/LimitBreakEffect");
  effect.m_pcData = std::move(footballer);
  effect.m_endCallback = std::move(ended);
  auto looks = PlayerAvatar::AvatarInfomation::Of(*effect.m_pcData, number);
  effect.m_avatarController = &PlayerAvatar::AvatarController::Create(looks, effect.eFootballer.Get());
  effect.m_avatarController->PlayAnimation(PlayerAvatar::AnimationId::F_StandB);
  GameCommonManager::SetItemImage(effect.eSpilitIcon.Get(), item_id);
  effect.HideScreen();
  effect.Play();
  return effect;
}

// ---- the screen behind it

void SpilitEffect::HideScreen() {
  for (auto* camera : engine::Camera::Sorted()) if (camera != eCamera.Get()) m_activeCameras.push_back(camera);
  for (auto* canvas : engine::Canvas::Sorted())
    if (!canvas->object().IsBelow(object())) m_activeCanvases.push_back(canvas);
  for (auto& camera : m_activeCameras) camera->Enable(false);
  for (auto& canvas : m_activeCanvases) canvas->Enable(false);
}
void SpilitEffect::ShowScreen() {
  for (auto& camera : m_activeCameras) if (camera) camera->Enable(true);
  for (auto& canvas : m_activeCanvases) if (canvas) canvas->Enable(true);
  m_activeCameras.clear();
  m_activeCanvases.clear();
}
void SpilitEffect::End() {
  if (object().destroyed()) return;
  ShowScreen();
  object().Destroy();
  if (auto ended = std::exchange(m_endCallback, {})) ended();
}

// ---- what is seen

static engine::Tween Fade(engine::Image& image, float from, float to, double seconds) {
  return engine::TweenValue(image.object(), from, to, [image = engine::Ref(&image)](float alpha) {
    if (image) image->SetAlpha(alpha);
  }, {.seconds = seconds});
}

engine::Step<> SpilitEffect::Play() {
  Fade(*eFadeImage, 1, 0, ENTER_FADE_DURATION);
  co_await Seconds(START_DELAY);
  co_await ShowPin();
  eGrowParticle->SetActive(true);
  LightFire();
  co_await GetLight();
  m_avatarController->SetFaceLook(PlayerAvatar::AvatarDefine::FaceLookType::SMILE, m_pcData.get(), 0, FACE_LOOK_ANIM_DURATION);
  co_await Seconds(FACE_LOOK_ANIM_DELAY);
  Fade(*eFadeImage, 0, 1, EXIT_FADE_DURATION);
  co_await Seconds(FADEOUT_TO_EXIT_DELAY);
  End();
}
engine::Step<> SpilitEffect::ShowPin() {
  auto& icon = *eSpilitIcon->Get<engine::Graphic>();
  auto fade = [&icon](float alpha) { icon.SetAlpha(alpha); };
  eSpilitIcon->SetActive(true);
  engine::TweenValue(*eSpilitIcon, 1.f, 0.f, [icon = eSpilitIcon](float size) { if (icon) icon->SetScale({size, size, 1}); },
                     {.seconds = SPILIT_ICON_DURATION, .ease = engine::Ease::InQuint});
  engine::TweenValue(*eSpilitIcon, 0.f, SPILIT_ICON_FADE_ALPHA, fade, {.seconds = SPILIT_ICON_FADEIN_DURATION});
  co_await Seconds(SPILIT_ICON_DURATION);
  co_await engine::TweenValue(*eSpilitIcon, SPILIT_ICON_FADE_ALPHA, 0.f, fade, {.seconds = SPILIT_ICON_FADEOUT_DURATION});
  eSpilitIcon->SetActive(false);
}
engine::Step<> SpilitEffect::GetLight() {
  for (double t = 0; t < BLOOM_DURATION; t += engine::Clock::delta) {
    light->SetAlpha(std::sin(t / BLOOM_DURATION * M_PI) * BLOOM_INTENSITY_MAX);
    if (t >= BLOOM_DURATION / 2) telop->SetActive(true);
    co_await engine::NextFrame();
  }
  light->SetAlpha(0);
}
engine::Step<> SpilitEffect::LightFire() {
  co_await Seconds(FIRE_START_DELAY);
  eFireFarParticle->SetActive(true);
}

}  // namespace game

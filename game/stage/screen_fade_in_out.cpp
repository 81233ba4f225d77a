/*
 * Keeps a cut scene covered until its first FadeIn and covers it again on FadeOut, tinting its own
 * picture along with the shared fader. FadeIn also clears the scene's mIsBusy, which
 * SceneSkipButton waits for before closing. If the object was ever enabled, its destruction starts
 * a last fade in.
 */
#include "game/stage/screen_fade_in_out.h"

#include "engine/motion/tween.h"
#include "engine/render/camera.h"
#include "engine/ui/graphic.h"
#include "game/render/fader.h"
#include "game/stage/cut_scene.h"

namespace game {

COMPONENT(ScreenFadeInOut, engine::Component, fadeInColor, fadeOutColor)

static constexpr double kTintSeconds = 0.25;

// The cover belongs to the scene from when it is first shown.
void ScreenFadeInOut::OnEnable() {
  if (std::exchange(is_ready_, true)) return;
  constexpr float kWidth = 960, kHeight = 640;
  engine::Vec2 screen = engine::Camera::screen;
  // The smaller ratio counts, and never less than 1: a screen of 1920 by 960 gives 2 and 1.5, so
  // the scale is 2.25.
  float scale = std::min(std::max(screen.x / kWidth, 1.f), std::max(screen.y / kHeight, 1.f)) * 1.5f;
  const engine::Vec3& own = object().placement().scale;
  object().SetScale({scale * own.x, scale * own.y, own.z});
  FaderGame::Instance().FadeChange(FaderGame::State::FADE_HOLD);
}
void ScreenFadeInOut::OnDestroy() {
  if (is_ready_ && FaderGame::IsInstance()) FaderGame::Instance().FadeStart(FaderGame::Type::FADE_IN_ALPHA_MAX, 0.25, false);
}

void ScreenFadeInOut::Tint(const engine::Color& color) {
  if (auto* picture = Get<engine::Graphic>())
    engine::FieldTo(*picture, "color", color, {.seconds = kTintSeconds});
}
void ScreenFadeInOut::FadeIn() {
  if (std::exchange(m_isFadeIn, true)) return;
  FaderGame::Instance().FadeStart(FaderGame::Type::FADE_IN, 0.25, true);
  Tint(fadeInColor);
  if (auto* scene = object().GetAbove<CutScene>()) scene->mIsBusy = false;
}
void ScreenFadeInOut::FadeOut(double seconds) {
  FaderGame::Instance().FadeStart(FaderGame::Type::FADE_OUT, seconds, true);
  Tint(fadeOutColor);
}

}  // namespace game

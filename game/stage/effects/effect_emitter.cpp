#include "game/stage/effects/effect_emitter.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/render/body.h"
#include "engine/render/shadow.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/stage/cut_scene.h"

namespace game {

using engine::BodyView;
using engine::GameObject;

COMPONENT(EffectEmitter, engine::Component, duration)
COMPONENT(AfterimageEmitter, engine::Component, e_WaitTime, e_Alpha, e_AfterimageMaterial, eEmitter)
COMPONENT(AfterimageLightChanger, engine::Component, eIntensity)
COMPONENT(GlowEffectEmitter, engine::Component, eDefaultColor)

void EffectEmitter::Extend(double seconds) {
  t = 0;
  duration = seconds;
}
void EffectEmitter::OnFrame() {
  t += engine::Clock::delta;
  if (duration <= t) object().Destroy();
}

// ---- ghosts

void AfterimageEmitter::OnStart() {
  GameObject* footballer = object().parent();
  original_ = footballer ? footballer->Find(PlayerAvatar::AvatarController::NAME_AVATAR) : nullptr;
  auto* scene = engine::FindComponent<CutScene>();
  if (!original_ || !scene) return object().Destroy();
  m_afterimage = &original_->Clone(&scene->object());
  m_afterimage->SetActive(false);
  if (auto* animator = m_afterimage->GetBelow<engine::Animator>()) animator->Enable(false);
  auto* body = m_afterimage->GetBelow<BodyView>();
  if (!body) return;
  body->SetCover(engine::Material::Cover::Glass);
  body->SetColor(e_AfterimageMaterial.WithAlpha(e_Alpha / 255.f));
}
void AfterimageEmitter::OnDestroy() {
  if (m_afterimage) m_afterimage->Destroy();
}
void AfterimageEmitter::OnLateFrame() {
  if (!original_ || !m_afterimage || (eEmitter && eEmitter->duration <= 0)) return;
  const double shown = engine::Clock::scaled - e_WaitTime;
  while (moments_.size() > 1 && moments_[1].at <= shown) moments_.pop_front();
  if (!moments_.empty() && moments_.front().at <= shown) Replay(moments_.front());
  moments_.push_back(Record());
}
AfterimageEmitter::Moment AfterimageEmitter::Record() const {
  Moment moment{engine::Clock::scaled};
  const engine::Matrix world = original_->ToWorld();
  const engine::Vec3 ahead = world.Direction({0, 0, 1}), up = world.Direction({0, 1, 0});
  moment.places.push_back({.position = world.position(), .scale = engine::Vec3{1, 1, 1} * up.Length(), .rotation = engine::Quat::Looking(ahead, up)});
  if (auto* body = original_->GetBelow<BodyView>())
    for (auto& bone : body->Bones()) moment.places.push_back(bone ? bone->placement() : engine::Placement());
  return moment;
}
void AfterimageEmitter::Replay(const Moment& moment) {
  m_afterimage->SetActive(true);
  m_afterimage->Place(moment.places[0]);
  auto* body = m_afterimage->GetBelow<BodyView>();
  for (size_t i = 0; body && i < std::min(body->Bones().size(), moment.places.size() - 1); ++i)
    if (auto& bone = body->Bones()[i]) bone->Place(moment.places[i + 1]);
}

// ---- light

static struct {
  int changers = 0;
  engine::Ref<engine::Daylight> light;
  engine::Color sun, shade;
} dark;

void AfterimageLightChanger::OnEnable() {
  if (dark.changers++ > 0) return;
  dark.light = engine::Daylight::Now();
  if (!dark.light) return;
  dark.sun = dark.light->sun;
  dark.shade = dark.light->shade;
  constexpr float kUsual = 2, kShade = 0.5f;
  const float share = kShade + (1 - kShade) * eIntensity / kUsual;
  dark.light->sun = dark.sun * engine::Color{share, share, share};
  dark.light->shade = dark.shade * engine::Color{kShade, kShade, kShade};
}
void AfterimageLightChanger::OnDisable() {
  if (--dark.changers > 0 || !dark.light) return;
  dark.light->sun = dark.sun;
  dark.light->shade = dark.shade;
}

void GlowEffectEmitter::OnStart() {
  m_targetObj = object().parent();
  SetLight(255);
}
void GlowEffectEmitter::OnDestroy() { SetLight(eDefaultColor); }
void GlowEffectEmitter::SetLight(float of_255) {
  constexpr float kUsual = 128;
  const float light = of_255 / kUsual;
  if (auto* body = m_targetObj ? m_targetObj->GetBelow<BodyView>() : nullptr) body->SetColor({light, light, light});
}

}  // namespace game

#include "game/ui/widgets/target_ring.h"

#include "engine/core/component.h"
#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/render/camera.h"
#include "engine/ui/image.h"
#include "game/save/common_param.h"
#include "game/ui/widgets/rects.h"

namespace game {

COMPONENT(TargetRing, engine::Component, eChangeInfo, eIsOverrideChangeInfo, eCanvasRect, eLastColorChangeRate)

void TargetRing::Reset() {
  auto* circle = object().Find("Circle");
  m_image = circle ? circle->Get<engine::Image>() : nullptr;
  if (!m_image) m_image = Get<engine::Image>();
}

void TargetRing::StartTargetRing(engine::GameObject* target, float seconds, engine::Camera* camera) {
  if (!target || eChangeInfo.empty()) return;
  m_target = target;
  m_targetCamera = camera;
  m_currentColor = 0;
  m_time = seconds;
  m_pre_time = 0;
  m_rate = seconds > 0 && eChangeInfo.back().eTime > 0 ? seconds / eChangeInfo.back().eTime : 1;
  object().SetActive(true);
  if (!m_image) Reset();
  if (auto* animator = Get<engine::Animator>()) animator->speed = seconds > 0 ? m_anim_time / seconds : 1;
  if (m_image) m_image->SetColor(eChangeInfo[0].eColor);
  Follow();
  ChangeColor(0);
}
void TargetRing::EndTargetRing() { object().SetActive(false); }

void TargetRing::OnFrame() { ChangeColor(static_cast<float>(engine::Clock::delta)); }
engine::Vec2 TargetRing::OnCanvas(const engine::Camera& camera, const engine::Vec3& place, engine::Vec2 canvas) {
  const engine::Vec3 seen = camera.ToScreen(place);
  const engine::Rect picture = camera.Pixels();
  return {((seen.x - picture.x) / picture.width - 0.5f) * canvas.x, ((seen.y - picture.y) / picture.height - 0.5f) * canvas.y};
}
void TargetRing::Follow() {
  if (!m_target) return;
  if (!m_targetCamera) return SetLocalPosition(object(), m_target->LocalPosition());
  const engine::Vec2 canvas = eCanvasRect ? eCanvasRect->RectSize() : engine::Vec2{CommonParam::GAME_SCREEN_WIDTH, CommonParam::GAME_SCREEN_HEIGHT};
  object().SetPosition(OnCanvas(*m_targetCamera, m_target->ToWorld().position(), canvas));
}

// Each colour is reached at the time of the one before it.
void TargetRing::ChangeColor(float seconds) {
  if (m_currentColor >= LastColor()) return;
  m_time -= seconds;
  const float threshold = (eChangeInfo.back().eTime - m_pre_time) * m_rate;
  if (m_time > threshold) return;
  float segment = m_rate * (eChangeInfo[m_currentColor].eTime - m_pre_time);
  if (m_currentColor + 1 == LastColor()) segment *= eLastColorChangeRate;
  m_pre_time = eChangeInfo[m_currentColor++].eTime;
  if (!m_image) return;
  engine::StopTweens(object());
  engine::TweenValue(object(), m_image->color, eChangeInfo[m_currentColor].eColor,
                     [this](const engine::Color& color) { ColorHandler(color); },
                     {.seconds = m_time - threshold + segment});
}
void TargetRing::ColorHandler(const engine::Color& color) {
  if (m_image && object().active()) m_image->SetColor(color);
}

void TargetRing::SetChangeInfo(const std::vector<float>& times, size_t count) {
  if (!eIsOverrideChangeInfo) return;
  for (size_t i = 0; i < std::min({count, times.size(), eChangeInfo.size()}); ++i) eChangeInfo[i].eTime = times[i];
}
void TargetRing::SetChangeInfo(std::vector<ChangeInfo> colors) {
  if (eIsOverrideChangeInfo) eChangeInfo = std::move(colors);
}

}  // namespace game

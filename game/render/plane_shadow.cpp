#include "game/render/plane_shadow.h"

#include "engine/render/body.h"
#include "engine/render/shadow.h"
#include "engine/scene/templates.h"

namespace game {

using engine::GameObject;

COMPONENT(PlaneShadow, engine::Component)

void PlaneShadow::setCaster(GameObject* footballer) {
  if (footballer) engine::Create(RESOURCE, footballer);
}
void PlaneShadow::setBallCaster(std::string_view name) {
  GameObject* ball = engine::FindObject(name);
  GameObject* shadow = ball ? engine::Create(RESOURCE) : nullptr;
  if (!shadow) return;
  shadow->name = BALL_SHADOW_NAME;
  if (auto* spot = shadow->Get<engine::Shadow>()) spot->size *= BALL_SCALE_FACTOR;
  sBallTransform = ball;
}
void PlaneShadow::terminate() {
  for (auto* shadow : GameObject::Root().AllBelow<PlaneShadow>()) shadow->object().Destroy();
  sBallTransform = nullptr;
}

void PlaneShadow::OnStart() {
  GameObject* footballer = name() == BALL_SHADOW_NAME ? nullptr : object().parent();
  if (!footballer) return;
  m_playerRoot = footballer->Find("PlayerAvatar/HighModel/root");
  if (!m_playerRoot) m_playerRoot = footballer->Find("root");
  if (!m_playerRoot) m_playerRoot = footballer;
  if (auto* spot = Get<engine::Shadow>()) spot->body = footballer->GetBelow<engine::BodyView>();
}
void PlaneShadow::OnLateFrame() {
  const auto& above = name() == BALL_SHADOW_NAME ? sBallTransform : m_playerRoot;
  if (!above) return;
  const engine::Vec3 at = above->WorldPosition();
  object().SetWorldPosition({at.x, DROP_COORD_Y, at.z});
}

}  // namespace game

#include "game/stage/effects/ball_effect.h"

namespace game {

COMPONENT(BallEffectController, engine::Component, m_Ball, e_BodyEffect, m_IsOffenceSkill, is_ours)

void BallEffectController::OnLateFrame() {
  if (!m_Ball) return;
  object().SetWorldPosition(m_Ball->WorldPosition());
  const float height = m_Ball->placement().position.y;
  if (e_BodyEffect) e_BodyEffect->SetPosition({0, std::max(MIN_BALL_POSY - height, 0.f), 0});
}

}  // namespace game

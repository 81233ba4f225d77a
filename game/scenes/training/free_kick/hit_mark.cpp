#include "game/scenes/training/free_kick/hit_mark.h"

#include <cmath>

#include "engine/render/ribbon.h"

namespace game::FreeKick {

using engine::Vec3;

COMPONENT(HitMark, engine::Component, e_PlaneX, hit, miss)
COMPONENT_NAMED("FreeKickDrawing", Drawing, engine::Component, points, is_ring, radius)

void HitMark::Reset() {
  m_pinned = false;
  before_ = {};
  hit->SetActive(false);
  miss->SetActive(false);
}
void HitMark::Follow(const Vec3& ball) {
  const Vec3 before = std::exchange(before_, ball);
  if (m_pinned || before == Vec3() || ball.x < e_PlaneX || before.x >= e_PlaneX) return;
  object().SetWorldPosition(before + (ball - before) * ((e_PlaneX - before.x) / (ball.x - before.x)));
  m_pinned = true;
}
void HitMark::Show(bool is_hit) {
  hit->SetActive(m_pinned && is_hit);
  miss->SetActive(m_pinned && !is_hit);
}

void Drawing::OnCreate() {
  std::vector<Vec3> line = points;
  constexpr int kSteps = 24;
  for (int i = 0; is_ring && i <= kSteps; ++i) {
    const float angle = i * 2 * M_PIf / kSteps;
    line.push_back({0, std::sin(angle) * radius, std::cos(angle) * radius});
  }
  Get<engine::Ribbon>()->SetPoints(std::move(line));
}

}  // namespace game::FreeKick

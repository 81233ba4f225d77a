#include "game/scenes/training/free_kick/target.h"

#include <cmath>

#include "engine/core/world.h"
#include "engine/motion/tween.h"
#include "engine/render/mesh.h"
#include "game/scenes/training/free_kick/rules.h"
#include "game/team/game_random.h"

namespace game::FreeKick {

using engine::Rect;

COMPONENT_NAMED("FreeKickTarget", Target, engine::Component, rings)

static constexpr float SIZE_SCALES[] = {0.88f, 0.66f, 0.44f};
// Where it may stand at first, by area and side, and where it may go, by size. Along the goal, and up.
static constexpr Rect AREA_RECTS[][2] = {{{-3.1f, 0.4f, 1, 0.5f}, {2.1f, 0.4f, 1, 0.5f}},
                                         {{-3.1f, 0.8f, 0.6f, 0.75f}, {2.5f, 0.8f, 0.6f, 0.75f}},
                                         {{-3.2f, 1.1f, 0.3f, 0.9f}, {2.9f, 1.1f, 0.3f, 0.9f}}};
static constexpr Rect BOUNDS[] = {{-3, 0.65f, 6, 1.2f}, {-3.15f, 0.5f, 6.3f, 1.45f}, {-3.3f, 0.35f, 6.6f, 1.75f}};

void Target::SetupAttempt(const Attempt& attempt, GameRandom& random) {
  m_size = attempt.size;
  const Rect& area = AREA_RECTS[attempt.area][random.RandomInt(0, 100) < 51];
  const Rect& bounds = BOUNDS[m_size];
  const float z = std::clamp(random.RandomFloat(area.x, area.right()), bounds.x, bounds.right());
  const float y = std::clamp(random.RandomFloat(area.y, area.top()), bounds.y, bounds.top());
  engine::StopTweens(object());
  object().SetPosition({object().placement().position.x, y, z});
  object().SetRotation({});
  object().SetScale(engine::Vec3{1, 1, 1} * SIZE_SCALES[m_size]);
  const float angle = (random.RandomInt(30, 60) + 90 * random.RandomInt(0, 4)) * M_PIf / 180;
  m_direction = {std::sin(angle), std::cos(angle)};
  speed_ = 0;
  ShowGrade(GRADE::INVALID);
}

void Target::OnFixedFrame() {
  if (speed_ == 0) return;
  const Rect& bounds = BOUNDS[m_size];
  engine::Vec3 at = object().placement().position;
  const float step = speed_ * engine::World::kFixedSeconds;
  if (at.z + m_direction.x * step < bounds.x || at.z + m_direction.x * step > bounds.right()) m_direction.x = -m_direction.x;
  if (at.y + m_direction.y * step < bounds.y || at.y + m_direction.y * step > bounds.top()) m_direction.y = -m_direction.y;
  object().SetPosition({at.x, at.y + m_direction.y * step, at.z + m_direction.x * step});
}

void Target::ShowGrade(GRADE grade) {
  const engine::Color plain, lit{1.6f, 1.45f, 0.5f, 1};
  for (size_t i = 0; i < rings.size(); ++i)
    for (auto* ring : rings[i]->AllBelow<engine::MeshView>()) ring->SetColor(static_cast<int>(grade) == static_cast<int>(i) + 1 ? lit : plain);
  if (grade > GRADE::MISS) engine::TurnBy(object(), {0, 720, 0}, {.seconds = 1.2, .ease = engine::Ease::OutCubic});
}

}  // namespace game::FreeKick

#include "game/app/career/areas_ahead.h"

#include "game/app/career/career_road.h"

namespace game {

static engine::Task<bool> asked;
static double asked_at = 0;

void AreasAhead::Ask() {
  asked_at = engine::Clock::Real();
  asked = CareerRoad::AskForAreas();
}
engine::Task<bool> AreasAhead::Take() {
  constexpr double kNew = 5;   // seconds: whoever has come another way since hears the news
  const engine::Task<bool> earlier = std::exchange(asked, {});
  const bool is_new = earlier.running() || (earlier.finished() && engine::Clock::Real() - asked_at < kNew);
  if (is_new && co_await earlier) co_return true;
  co_return !is_new && co_await CareerRoad::AskForAreas();
}

}  // namespace game

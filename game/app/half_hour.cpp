#include "game/app/half_hour.h"

#include "game/app/back_button.h"
#include "game/data/game_time.h"
#include "game/features.h"

namespace game {

int64_t HalfHour::Now() {
  constexpr int kDoubt = 3;   // seconds by which the server's clock may be behind: it has begun there as well
  return (static_cast<int64_t>(GameTime::GetCurrentTime()) - kDoubt) / 1800;
}
bool HalfHour::IsOverFor(const engine::GameObject& screen) const {
  return number != Now() && !BackButtonManager::Instance().IsCovered(screen) && !ask::waiting.is_busy();
}

}  // namespace game

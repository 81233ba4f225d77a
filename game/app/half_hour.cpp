#include "game/app/half_hour.h"

#include "game/app/back_button.h"
#include "game/data/game_time.h"
#include "game/features.h"

namespace game {

int64_t HalfHour::Now() { return static_cast<int64_t>(GameTime::GetCurrentTime()) / 1800; }
bool HalfHour::IsOverFor(const engine::GameObject& screen) const {
  return number != Now() && !BackButtonManager::Instance().IsCovered(screen) && !ask::waiting.is_busy();
}

}  // namespace game

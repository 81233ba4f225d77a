#include "game/session/training_choice.h"

#include "game/data/game_time.h"
#include "game/save/utility.h"

namespace game {

std::string TrainingChoice::last_game_;

bool TrainingChoice::BeginsNewDay() {
  return GameTime::IsOtherLoginDay(std::exchange(last_game_, Utility::DateText(GameTime::GetCurrentTime())));
}
void TrainingChoice::Forget() {
  sSelectPlayerInfo = sPreviousPlayerInfo = {};
  last_game_.clear();
}

}  // namespace game

#include "game/session/training_choice.h"

#include "game/data/game_time.h"
#include "game/save/utility.h"

namespace game {

std::string TrainingChoice::last_asked_;

bool TrainingChoice::BeginsNewDay() {
  return GameTime::IsOtherLoginDay(std::exchange(last_asked_, Utility::DateText(GameTime::GetCurrentTime())));
}
void TrainingChoice::Forget() {
  sSelectPlayerInfo = sPreviousPlayerInfo = {};
  last_asked_.clear();
}

}  // namespace game

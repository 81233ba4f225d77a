#include "game/models/tutorial_footballers.h"

#include "game/models/pc_footballer_data.h"

namespace game {

MASTER_TABLE(TutorialFootballerDataManager)

int TutorialFootballerDataManager::GetNameLength(std::string_view name) {
  return PcFootballerDataManager::GetNameLength(name);
}

}  // namespace game

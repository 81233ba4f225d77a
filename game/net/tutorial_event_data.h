#pragma once
// The ids by which the server names the steps of the tutorial. The marks themselves stand in the save:
// SaveData::m_TutorialEventData.
#include "game/data/tables/tutorial_define.h"

namespace game {

struct EventFlagExtensions {
  static int ToID(TutorialData::Define::EventFlag flag);   // -1 when "tutorials" lacks it
};

bool HasReached(TutorialData::Define::EventFlag step);   // the player's club; false without one

}  // namespace game

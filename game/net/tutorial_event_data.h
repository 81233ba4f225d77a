#pragma once
// How the server hears of the tutorial. The marks themselves stand in the save: SaveData::m_TutorialEventData.
//
//   if (auto saved = co_await TutorialData::SendUserSaveData(tutorial)) Show(saved->m_UserData);
#include <memory>

#include "game/data/tables/tutorial_define.h"

namespace engine { template <class T> class Task; }

namespace game {

class SaveUserApiRequester;

namespace TutorialData {
struct EventData;
engine::Task<std::shared_ptr<SaveUserApiRequester>> SendUserSaveData(EventData steps);   // none: nothing was sent, or saved
}  // namespace TutorialData

struct EventFlagExtensions {
  static int ToID(TutorialData::Define::EventFlag flag);   // -1 when "tutorials" lacks it
};

bool HasReached(TutorialData::Define::EventFlag step);   // the player's club; false without one

}  // namespace game

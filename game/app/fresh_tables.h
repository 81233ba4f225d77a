#pragma once
// Asks the server for the newest versions of some master tables, and fetches those that differ. Whoever opens a screen
// does this first:
//
//   if (co_await FetchNewest(SceneDefine::m_MasterCheckList[scene])) SceneChanger::Instance().SceneChange(...);
#include <string>
#include <vector>

#include "engine/core/step.h"

namespace game {

// False: the player has been told why not, and what waited for the tables stays closed. New pictures among them lead
// back to the title, where they are fetched.
engine::Task<bool> FetchNewest(std::vector<std::string> tables);
// The same for a screen that tells of what has come.
enum class Fetched { FAILED, NOTHING, SOMETHING };
engine::Task<Fetched> FetchNewer(std::vector<std::string> tables);

}  // namespace game

#pragma once
// Stands in for the save until that is there.
#include <map>
#include <string>
#include "engine/device/files.h"
namespace game::held {
inline int language = 2;
inline int region = 1;
inline bool first_pack = false;
inline std::map<std::string, int> versions;
inline std::string CachePath() { return engine::DataFolder() + "/Library/Caches/"; }
}

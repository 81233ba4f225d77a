#pragma once
// Where other features join the title. Each sets its own function from its source file, as with game/app/features.h;
// until then, the one given here is the truth.
#include <functional>
#include <string>

#include "game/models/user_data.h"

namespace game {

struct TitleFeatures {
  // How far new players get: the names of KwtcCheckPoints, "PreShowLogo". The last one ends the series.
  static inline std::function<void(const char* check_point)> report = [](const char*) {};
  static inline std::function<void()> start_tracking = [] {};
  static inline std::function<bool()> is_tracking_ready = [] { return true; };   // until then nothing begins

  static inline std::function<void(bool on)> make_avatars = [](bool) {};         // the title needs the time for itself
  static inline std::function<void()> hide_menu = [] {};                         // and puts it back to its first page
  static inline std::function<void(const UserData&)> choose_assistant = [](const UserData&) {};
  static inline std::function<void()> load_pvp_notices = [] {};                  // in the background
};

}  // namespace game

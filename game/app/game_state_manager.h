#pragma once
// What all screens know of the game that is being played.
#include <cstdint>

namespace game {

class GameStateManager {
 public:
  static inline bool mIsClubInformation = false;   // the formation screen is opened from a club's page

  // How the tables' times are meant. Times are seconds since 1970.
  enum class TimeZoneType { UTC, NATIONAL, PHASE_4, CONTINENT };
  static int64_t ConvertTimeToUTCZero(TimeZoneType zone, int64_t time);   // without a club's region: this phone's time
};

}  // namespace game

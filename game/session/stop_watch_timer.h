#pragma once
// How long something has taken, in whole seconds, and when the game's day changes.
#include <cmath>
#include <optional>

#include "engine/core/world.h"
#include "game/data/calendar.h"
#include "game/data/game_time.h"

namespace game {

// Goes on evenly, whatever becomes of the device's date.
class StopWatchTimer {
 public:
  void Start() { startTime = Now(); }
  void Reset() { Start(); }
  void Stop() { startTime.reset(); }
  double GetElapsed() const { return startTime ? Now() - *startTime : 0; }   // 0 while it is stopped

  double (*clock)() = engine::Clock::Real;   // tests bring their own

 private:
  double Now() const { return std::floor(clock()); }
  std::optional<double> startTime;
};

// The day of the home screen's news changes at five o'clock.
struct DailySystem {
  // Whether it has changed since `latest`. Both times are of the same time base.
  static bool CanUpdate(double latest, double current) {
    return Calendar::DayOf(latest, 5) < Calendar::DayOf(current, 5);
  }
  static bool CanUpdate(double latest) { return CanUpdate(latest, GameTime::GetCurrentTime()); }
};

}  // namespace game

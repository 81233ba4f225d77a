#pragma once
// What opens as the club rises.
namespace game {

struct AppLocker {
  static int GetRequiredPvpLevel();   // of the club, to play tournaments
  static bool CanPlayPvp();           // false also while nobody has logged in
};

}  // namespace game

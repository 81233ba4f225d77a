#pragma once
// A grown club that may enter tournaments, and clocks that can be moved: the player's and the server's.
#include "game/data/date_text.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct TournamentDays : GrownClub {
  void GoHome() {
    GrownClub::GoHome();
    server->RaiseClubs(kLevel);
    GameStateManager::mUserData.mValue()->level = kLevel;
  }
  void MoveTo(const std::string& time) {   // also back
    const int64_t wanted = *ParseDateTime(time) - std::time(nullptr);
    server->MoveClock(wanted - std::exchange(ahead_, wanted));
    GameTime::device_clock = [wanted] { return double(std::time(nullptr) + wanted); };
  }
  void Answer(const std::string& question, const std::string& button) {
    WaitForText(question);
    player.Tap("MessageDialog/Frame/Buttons/" + button);
    player.RunSeconds(0.5);
  }
  void TearDown() override { GameTime::device_clock = clock_; }

 private:
  static constexpr int kLevel = 5;
  int64_t ahead_ = 0;
  const std::function<double()> clock_ = GameTime::device_clock;
};

}  // namespace game

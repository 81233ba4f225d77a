#pragma once
// The clubs that a random player begins with: a seed says which. All but the new one can pay for everything, and some are
// where a club comes after weeks.
#include "tests/game/scenes/career/league_days.h"

namespace game {

struct WanderersClub : LeagueDays {
  enum Kind { NEW, RICH, IN_GUILD, IN_TOURNAMENTS, NEAR_LEAGUE_END, KINDS };
  static constexpr const char* kNames[] = {"new", "rich", "in a guild", "in two tournaments", "a match before a league's end"};
  static constexpr int kTournament = 27001;   // that of a week and that of a day, as it happens
  void Begin(Kind kind);        // from the logo on
  void Sleep(int64_t seconds);  // time goes on for everybody
  void RestartServer();         // at the same time of day

 private:
  void SleepUntil(const std::string& time);
  void EnterTournaments();
  void PlayLeague();            // up to its last match
  void Enrich();                // and back to the title
  int64_t slept_ = 0;
};

}  // namespace game

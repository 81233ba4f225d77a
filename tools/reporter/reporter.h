#pragma once
// Tells a match as a reporter would: every chance with its duels, their figures and the skills that showed.
#include <string>

#include "game/match/match.h"

namespace game {

std::string Report(const Match& match, const FinishPattern& chance);
std::string ReportMarks(const Match& match);

// Shares over many matches.
struct Shares {
  int matches = 0, wins = 0, draws = 0, goals[2] = {}, chances = 0, fouls = 0, interceptions = 0, skills = 0, shots = 0;
  double energy = 0;   // that a footballer has left at the end, of 100
  std::map<int, int> patterns, results;
  void Add(const Match& match);
  std::string ToText() const;
};

}  // namespace game

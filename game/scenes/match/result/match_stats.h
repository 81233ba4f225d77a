#pragma once
// The numbers of a match and all marks in it: of one that has just been played, or of one that a cup's server remembers.
#include <optional>
#include <string>
#include <vector>

#include "game/scenes/match/match_day.h"

namespace game {

struct CupStats;

struct MatchStats {
  struct Footballer {
    int position = 0;
    std::string name, playing_year;
    float mark = 0;             // below 1: he got none
    bool is_substitute = false;
  };
  struct Side {
    MatchDay::Side club;
    int score = 0, formation = 0, possession = 0, skills = 0, shots = 0, set_plays = 0;   // possession: percent
    std::vector<Footballer> footballers;   // those who began it, then those who came on; of the others, the first alone
  };
  Side ours, theirs;
  float coaching = 0;           // the manager's own mark
  static MatchStats Of(const MatchDay& day, const Match& match);
  static MatchStats Of(const CupStats& cup);

  // What the assistant would say of it, for the player: a text's key.
  std::string Advice() const;
  // The word for the manager's mark; empty below all of them.
  std::string Coaching() const;
};

}  // namespace game

#pragma once
// Marks for all footballers after a half: for what they did in the chances, after the second half also for how the match
// went, and then for its result. The player's own also learn from it.
#include "game/match/match.h"

namespace game {

class PlayerEvaluationGrading {
 public:
  explicit PlayerEvaluationGrading(Match& match) : match_(match), result_(match.mGameResult), rules_(match.rules()) {}
  void Grading();

 private:
  // A side, and the goals by which it won or lost.
  struct Side {
    Team& team;
    int scored, conceded;
    int chances;                             // in the whole match
    const GameResult::OfGoals& scorers;
    bool is_player_team;
  };
  Side SideOf(bool is_player_team) const;
  void GradePlaying();
  void GradeWinner(const Side& winner);
  void GradeCleanSheet(const Side& winner);
  void GradeSubstitutes(const Side& own);
  void GradeThoseWithoutChance();
  void GradeLastChance();
  void GainExperience();
  void GradeResult();
  void Add(int member_id, float marks);

  Match& match_;
  GameResult& result_;
  const Rules& rules_;
};

}  // namespace game

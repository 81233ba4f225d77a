#pragma once
// The manager's marks after a match: for what became of the chances, and of the footballers whom he sent on.
#include "game/match/match.h"

namespace game {

class CoachEvaluationGrading {
 public:
  explicit CoachEvaluationGrading(Match& match) : match_(match), result_(match.mGameResult), rules_(match.rules()) {}
  void Grading();   // into the result's playerEvaluatingDirection

 private:
  float GradeLastChance() const;
  float GradeSubstitutes() const;
  bool IsOwn(int member_id) const { return match_.mPlayerTeam->SearchPlayerData(member_id); }
  Match& match_;
  GameResult& result_;
  const Rules& rules_;
};

}  // namespace game

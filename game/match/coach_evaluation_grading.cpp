#include "game/match/coach_evaluation_grading.h"

#include <algorithm>

namespace game {

using Result = FinishPattern::Result;

void CoachEvaluationGrading::Grading() {
  float& marks = result_.playerEvaluatingDirection;
  const int chances = match_.mPlayerChanceNum, lead = result_.playerTeamScore - result_.opposingTeamScore;
  if (result_.result == GameResult::WIN && chances >= 1 && chances <= 4) marks += rules_.RESULT_CHANCE_POINT_COACH[chances - 1];
  marks += GradeLastChance();
  marks += GradeSubstitutes();
  if (auto* row = MatchStatsCoachResultDataManager::GetGradeFromResult(rules_.match_stats_coach_results, lead))
    marks = std::min(std::max(marks + row->add_value, row->min), row->max);
}

float CoachEvaluationGrading::GradeLastChance() const {
  auto& last = result_.SecondHalfResults.back();
  if (!last) return 0;
  const int lead = result_.playerTeamScore - result_.opposingTeamScore;
  float marks = 0;
  auto add_goal = [&](Result result, int scorer) {
    if (result != Result::Goaled || !IsOwn(scorer)) return;
    marks += lead == 1 ? rules_.RESULT_LASTGOALWIN_POINT_COACH : lead == 0 ? rules_.RESULT_LASTGOALDRAW_POINT_COACH : 0;
  };
  add_goal(last->mResult, last->mShooterId);
  add_goal(last->mPKResult, last->mShooterPKId);
  if (lead != 1) return marks;
  const bool is_own_shot = IsOwn(last->mShooterId);
  if (last->mResult == Result::ShotFailed && is_own_shot) marks += rules_.RESULT_LASTCLEAR_POINT_COACH;
  if (last->mResult == Result::ShotSaved ? is_own_shot : last->mPKResult == Result::ShotSaved)
    marks += rules_.RESULT_LASTSAVE_POINT_COACH;
  return marks;
}

// The goals of those who came on, in a win; penalties given away in the second half, by either side, in a defeat.
float CoachEvaluationGrading::GradeSubstitutes() const {
  float marks = 0;
  if (result_.result == GameResult::WIN) {
    const int winner = result_.playerTeamScoredPlayer[result_.opposingTeamScore];
    bool has_won = false;
    for (int goal = 0; goal < result_.playerTeamScore; ++goal) {
      const Player* scorer = match_.mPlayerTeam->SearchPlayerData(result_.playerTeamScoredPlayer[goal]);
      if (!scorer || scorer->IsStartingMember()) continue;
      marks += rules_.RESULT_CHANGEPLAYERGOAL_POINT_COACH;
      if (scorer->mMemberID == winner && !std::exchange(has_won, true))
        marks += rules_.RESULT_CHANGEPLAYERWINNINGGOAL_POINT_COACH;
    }
  } else if (result_.result == GameResult::Loss) {
    for (auto& chance : result_.SecondHalfResults)
      if (chance && chance->mChanceResultLog.m_PKFoul) marks += rules_.RESULT_CHANGEPLAYERGIVEPK_POINT_COACH;
  }
  return marks;
}

}  // namespace game

#include "game/match/player_evaluation_grading.h"

#include <algorithm>
#include <set>

#pragma clang fp contract(off)   // no processor may round otherwise than the others

namespace game {

using Result = FinishPattern::Result;

void PlayerEvaluationGrading::Grading() {
  GradePlaying();
  if (match_.mIsSecondHalf) {
    if (result_.result == GameResult::WIN) GradeWinner(SideOf(true));
    if (result_.result == GameResult::Loss) GradeWinner(SideOf(false));
    GradeSubstitutes(SideOf(true));
    GradeThoseWithoutChance();
    GradeLastChance();
  }
  GainExperience();
  GradeResult();
}

PlayerEvaluationGrading::Side PlayerEvaluationGrading::SideOf(bool is_player_team) const {
  const int ours = result_.playerTeamScore, theirs = result_.opposingTeamScore, chances = match_.mPlayerChanceNum;
  if (is_player_team) return {*match_.mPlayerTeam, ours, theirs, chances, result_.playerTeamScoredPlayer, true};
  return {*match_.mOpposingTeam, theirs, ours, 2 * Match::CHANCES_PER_HALF - chances, result_.opposingTeamScoredPlayer, false};
}
void PlayerEvaluationGrading::Add(int member_id, float marks) {
  for (auto* team : {match_.mPlayerTeam.get(), match_.mOpposingTeam.get()})
    if (Player* footballer = team->SearchPlayerData(member_id)) footballer->mRatingOnThePlay += marks;
}

// ---- what they did

static float GradeOf(const Rules& rules, const PlayerEvaluationLog& log) {
  float sum = 0;
  for (int kind = 0; kind < PlayerEvaluationLog::MAX; ++kind)
    sum += MatchStatsDataManager::GetGradeFromID(rules.match_stats, kind + 1, log.now.mCount[kind]);
  return sum;
}
void PlayerEvaluationGrading::GradePlaying() {
  auto grade = [this](Player* footballer) {
    if (footballer->m_EvaluationLog) footballer->mRatingOnThePlay = GradeOf(rules_, *footballer->m_EvaluationLog);
  };
  for (auto* substitute : match_.mPlayerTeam->SubstitutePlayers()) substitute->mRatingOnThePlay = 0;
  for (auto* footballer : match_.mPlayerTeam->MatchPlayers()) grade(footballer);
  for (auto* footballer : match_.mOpposingTeam->PlayersOnThePitch()) grade(footballer);
}

// ---- how the match went

void PlayerEvaluationGrading::GradeWinner(const Side& winner) {
  if (winner.chances >= 1 && winner.chances <= 4)
    for (int goal = 0; goal < winner.scored; ++goal)
      Add(winner.scorers[goal], rules_.RESULT_CHANCE_POINT_PLAYER[winner.chances - 1]);
  const bool is_narrow = winner.scored - winner.conceded == 1;
  Add(winner.scorers[winner.conceded],   // the goal that put them ahead for good
      is_narrow ? rules_.RESULT_WINNINGGOALNARROWLY_POINT_PLAYER : rules_.RESULT_WINNINGGOAL_POINT_PLAYER);
  if (!winner.conceded) GradeCleanSheet(winner);
}

void PlayerEvaluationGrading::GradeCleanSheet(const Side& winner) {
  const float marks = rules_.RESULT_CLEANSHEETGK_POINT_PLAYER;
  Player* keeper = winner.team.GetGoalKeeperData();
  const bool is_shared = winner.is_player_team && keeper && !keeper->IsStartingMember();
  if (keeper) keeper->mRatingOnThePlay += is_shared ? marks / 2 : marks;
  if (is_shared) Add(winner.team.GetFirstHalfKeeperFromSubPlayers(), marks / 2);
  for (int slot : winner.team.SlotsOf(Team::LastLine))
    if (Player* defender = winner.team.GetFieldPlayerData(slot))
      defender->mRatingOnThePlay += rules_.RESULT_CLEANSHEETDF_POINT_PLAYER;
}

// Whoever came on and scored, in a win; and whoever gave a penalty away in the second half, in a defeat.
void PlayerEvaluationGrading::GradeSubstitutes(const Side& own) {
  if (result_.result == GameResult::WIN) {
    for (int goal = 0; goal < own.scored; ++goal) {
      Player* scorer = own.team.SearchPlayerData(own.scorers[goal]);
      if (scorer && !scorer->IsStartingMember()) scorer->mRatingOnThePlay += rules_.RESULT_CHANGEPLAYERGOAL_POINT_PLAYER;
    }
  } else if (result_.result == GameResult::Loss) {
    for (auto& chance : result_.SecondHalfResults)
      if (chance && chance->mChanceResultLog.m_PKFoul <= Team::OFFSET_OPPONENT_MEMBER_ID)
        Add(chance->mChanceResultLog.m_PKFoul, rules_.RESULT_CHANGEPLAYERGIVEPK_POINT_PLAYER);
  }
}

void PlayerEvaluationGrading::GradeThoseWithoutChance() {
  std::set<int> involved;
  for (auto* half : {&result_.FirstHalfResults, &result_.SecondHalfResults}) {
    for (auto& chance : *half) {
      if (!chance) continue;
      auto& log = chance->mChanceResultLog;
      for (auto* group : {&log.m_GroupOffencePlayer, &log.m_GroupDefencePlayer, &log.m_GroupOffencePlayerInFoul,
                          &log.m_GroupDefencePlayerInFoul}) involved.insert(group->begin(), group->end());
    }
  }
  auto add = [&](Player* footballer, float marks) {
    if (!involved.contains(footballer->mMemberID)) footballer->mRatingOnThePlay += marks;
  };
  for (auto* own : match_.mPlayerTeam->PlayersOnThePitch())
    add(own, own->IsStartingMember() ? rules_.RESULT_NONESELECTFULL_POINT_PLAYER : rules_.RESULT_NONESELECT2ND_POINT_PLAYER);
  for (auto* own : match_.mPlayerTeam->SubstitutePlayers())
    if (own->IsStartingMember()) add(own, rules_.RESULT_NONESELECT1ST_POINT_PLAYER);
  for (auto* other : match_.mOpposingTeam->PlayersOnThePitch()) add(other, rules_.RESULT_NONESELECTFULL_POINT_PLAYER);
}

// Whoever decides something in the last minutes. For a clearance and a save, the shooter's side has to be ahead.
void PlayerEvaluationGrading::GradeLastChance() {
  auto& last = result_.SecondHalfResults.back();
  if (!last) return;
  const int lead = result_.playerTeamScore - result_.opposingTeamScore;
  auto lead_of = [&](int member) { return !member ? 0 : match_.mPlayerTeam->SearchPlayerData(member) ? lead : -lead; };
  auto add_goal = [&](Result result, int scorer) {
    if (result != Result::Goaled || !scorer) return;
    if (lead_of(scorer) == 1) Add(scorer, rules_.RESULT_LASTGOALWIN_POINT_PLAYER);
    if (lead == 0) Add(scorer, rules_.RESULT_LASTGOALDRAW_POINT_PLAYER);
  };
  add_goal(last->mResult, last->mShooterId);
  add_goal(last->mPKResult, last->mShooterPKId);
  if (last->mResult == Result::ShotFailed && lead_of(last->mShooterId) == 1)
    Add(last->mShooterOpponentId, rules_.RESULT_LASTCLEAR_POINT_PLAYER);
  const bool is_saved = last->mResult == Result::ShotSaved ? lead_of(last->mShooterId) == 1
                                                           : last->mPKResult == Result::ShotSaved && std::abs(lead) == 1;
  if (is_saved) Add(last->mGoalKeeperId, rules_.RESULT_LASTSAVE_POINT_PLAYER);
}

// ---- what they learn

void PlayerEvaluationGrading::GainExperience() {
  const int base = result_.result == GameResult::WIN    ? match_.mWinExp
                   : result_.result == GameResult::Draw ? match_.mDrawExp
                   : result_.result == GameResult::Loss ? match_.mLoseExp : 0;
  if (base < 1) return;
  const int bonus = std::max(base / 10, 1), low = std::max(base - bonus, 1);
  for (auto* own : match_.mPlayerTeam->MatchPlayers()) {
    const float rating = own->mRatingOnThePlay;
    own->mPvpEXPinTheGame = base;
    own->mEXPinTheGame = !own->m_EvaluationLog                      ? low
                         : rating >= rules_.HIGH_RATIO_DIRECTION ? base + bonus
                         : rating > rules_.LOW_RATIO_DIRECTION   ? base : low;
  }
}

// ---- the result

void PlayerEvaluationGrading::GradeResult() {
  const int lead = result_.playerTeamScore - result_.opposingTeamScore;
  auto grade = [this](Player* footballer, int lead) {
    auto* row = MatchStatsResultDataManager::GetGradeFromResult(rules_.match_stats_results, lead);
    float& rating = footballer->mRatingOnThePlay;
    constexpr float kUnit = 0.5f;
    rating = row ? kUnit * std::trunc(std::min(std::max(rating + row->add_value, row->min), row->max) / kUnit) : 0;
  };
  for (auto* own : match_.mPlayerTeam->PlayersOnThePitch()) grade(own, lead);
  for (auto* own : match_.mPlayerTeam->SubstitutePlayers()) if (own->m_EvaluationLog) grade(own, lead);
  for (auto* other : match_.mOpposingTeam->PlayersOnThePitch()) grade(other, -lead);
}

}  // namespace game

#include "tools/reporter/reporter.h"

#include <cstdarg>

namespace game {
namespace {

__attribute__((format(printf, 1, 2))) std::string Format(const char* format, ...) {
  char text[512];
  va_list arguments;
  va_start(arguments, format);
  vsnprintf(text, sizeof text, format, arguments);
  va_end(arguments);
  return text;
}

std::string NameOf(const FinishPattern& chance, int member) {
  const Player* player = chance.GetPlayer(member);
  return player ? player->mName : "nobody";
}
std::string SceneOf(const FinishPattern& chance) {
  auto* row = chance.mRules->finish_patterns.Find(chance.mFinishPatternId);
  return (row ? row->scene_name : "?") + (chance.mReverseFlag ? ", mirrored" : "");
}

// The footballer who had the part of a step's row, also if a foul has moved him since.
std::string WhoHad(const FinishPattern& chance, const FinishPatternPlayerSelection* row) {
  if (!row) return "nobody";
  const auto role = FinishPattern::PlayerRole(row->player_role);
  const int now = chance.GetRolePlayerId(role);
  return NameOf(chance, now ? now : chance.GetRoleFoulScenePlayerId(role));
}
std::string SkillAt(const FinishPattern& chance, FinishPattern::SkillEmitStep step) {
  const int at = int(step);
  if (!chance.mEmittedSkills[at]) return "";
  auto* skill = chance.mRules->skills.Find(chance.mEmitSkillIds[at]);
  return Format("      %s: %s (+%d)\n", NameOf(chance, chance.mEmitMemberIds[at]).c_str(),
                skill ? skill->name.c_str() : "a skill", chance.mEmittedSkills[at]->intensity);
}

std::string ReportStep(const FinishPattern& chance, int step) {
  const auto& log = chance.mSuccessRateLogs[step];
  std::string text = Format("   %2d %s against %s: %d + %d to %d\n", step, WhoHad(chance, chance.GetStepRow(step, true)).c_str(),
                            WhoHad(chance, chance.GetStepRow(step, false)).c_str(), log.m_AttackPower,
                            log.m_AttackSkillIntensity, log.m_DefensePower);
  return text + SkillAt(chance, FinishPattern::OffenseEmitStep(step)) + SkillAt(chance, FinishPattern::DefenseEmitStep(step));
}

std::string ReportEnd(const FinishPattern& chance) {
  using Result = FinishPattern::Result;
  const bool is_penalty = chance.mPKResult != Result::InitiateFailed;
  const Result result = is_penalty ? chance.mPKResult
                        : chance.mResult == Result::Fouled ? chance.mIndirectFKResult : chance.mResult;
  const int shooter = is_penalty ? chance.mShooterPKId
                      : chance.mIsSecondKickersShot ? chance.mSecondFreeKickerId : chance.mShooterId;
  const std::string shot = std::string(engine::EnumName(chance.mShotType));
  return Format("   %s%s, %s: %s\n", chance.mIsFouled ? "after a foul, " : "", NameOf(chance, shooter).c_str(),
                is_penalty ? "penalty" : shot.c_str(), std::string(engine::EnumName(result)).c_str());
}

}  // namespace

std::string Report(const Match& match, const FinishPattern& chance) {
  std::string text = Format("%2d'  %s: %s%s\n", chance.mMinute, chance.OffenceTeam()->mTeamName.c_str(), SceneOf(chance).c_str(),
                            chance.mIsIntercepted ? (", on the ball that " + NameOf(chance, chance.mInterceptorId) + " won").c_str() : "");
  for (int step = 1; step < FinishPattern::kSteps; ++step)
    if (!chance.mStepSelections[step].empty()) text += ReportStep(chance, step);
  return text + SkillAt(chance, FinishPattern::SkillEmitStep::Unbreakable) + ReportEnd(chance);
}

std::string ReportMarks(const Match& match) {
  auto& result = match.mGameResult;
  std::string text = Format("\n%s %d:%d %s   chances %d:%d, shots %d:%d, skills %d:%d\n", match.mPlayerTeam->mTeamName.c_str(),
                            result.playerTeamScore, result.opposingTeamScore, match.mOpposingTeam->mTeamName.c_str(),
                            match.mUserPossession, match.mOpponentPossession, match.mUserShoot, match.mOpponentShoot,
                            match.mUserSkill, match.mOpponentSkill);
  for (auto* list : {&result.userRatingList, &result.opposingRatingList}) {
    for (auto& rating : *list)
      text += Format("%s %.1f  ", rating.footballer_name.empty() ? "Manager" : rating.footballer_name.c_str(), *rating.rate);
    text += "\n";
  }
  return text;
}

// ---- shares

void Shares::Add(const Match& match) {
  auto& result = match.mGameResult;
  ++matches;
  wins += result.result == GameResult::WIN;
  draws += result.result == GameResult::Draw;
  goals[0] += result.playerTeamScore;
  goals[1] += result.opposingTeamScore;
  skills += match.mUserSkill + match.mOpponentSkill;
  shots += match.mUserShoot + match.mOpponentShoot;
  for (auto& team : {match.mPlayerTeam, match.mOpposingTeam})
    for (const Player* footballer : team->PlayersOnThePitch()) energy += footballer->mEnergy / 22;
  for (auto* half : {&result.FirstHalfResults, &result.SecondHalfResults}) {
    for (auto& chance : *half) {
      ++chances;
      fouls += chance->mIsFouled;
      interceptions += chance->mIsIntercepted;
      ++patterns[chance->mFinishPatternId];
      ++results[int(chance->mResult)];
    }
  }
}

std::string Shares::ToText() const {
  const double n = matches, all = chances;
  std::string text = Format("%d matches: won %.1f %%, drawn %.1f %%, lost %.1f %%\ngoals %.2f + %.2f = %.2f a match\n"
                            "shots %.2f, skills %.2f a match; fouls %.1f %%, interceptions %.1f %% of the chances; energy left %.1f\n",
                            matches, 100 * wins / n, 100 * draws / n, 100 * (matches - wins - draws) / n, goals[0] / n,
                            goals[1] / n, (goals[0] + goals[1]) / n, shots / n, skills / n, 100 * fouls / all,
                            100 * interceptions / all, energy / n);
  for (auto [kind, count] : results)
    text += Format("%s %.1f %%  ", std::string(engine::EnumName(FinishPattern::Result(kind))).c_str(), 100 * count / all);
  text += "\npatterns";
  for (auto [pattern, count] : patterns) text += Format("  %d: %.1f %%", pattern, 100 * count / all);
  return text + "\n";
}

}  // namespace game

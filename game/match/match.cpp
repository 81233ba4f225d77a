#include "game/match/match.h"

#include "game/match/attack.h"
#include "game/match/coach_evaluation_grading.h"
#include "game/match/player_evaluation_grading.h"
#include "game/team/effects.h"

namespace game {

Match::Match(std::shared_ptr<Team> player_team, std::shared_ptr<Team> opposing_team, GameRandom random)
    : mPlayerTeam(std::move(player_team)), mOpposingTeam(std::move(opposing_team)), random(std::move(random)) {}

void Match::PlayHalf() {
  BeginHalf();
  for (int i = 0; i < CHANCES_PER_HALF; ++i) PlayChance(i);
  EndHalf();
}

static std::vector<OwnedFootballerInfo> KeysOf(const Team& team) {
  std::vector<OwnedFootballerInfo> keys;
  for (const Player* footballer : team.PlayersOnThePitch()) keys.push_back(footballer->mOwnedFootballerInfo);
  return keys;
}

// The sides may have played before.
void Match::BeginAnew() {
  mGameResult.ResetThemAll();
  mPlayerChanceNum = 0;
  for (auto* team : {mPlayerTeam.get(), mOpposingTeam.get()}) {
    team->ResetEvaluationLog();
    team->ResetPlayersParamInGame();
  }
}
void Match::BeginHalf() {
  if (!mIsSecondHalf || mIsScriptedMatch) BeginAnew();
  if (mIsScriptedMatch) {
    mIsSecondHalf = true;
    mGameResult.opposingTeamScore = mGameResult.opposingTeamScoreFirstHalf = 2;
  }
  mGameResult.playerTeamScoreInCutScenes = mGameResult.playerTeamScore;
  mGameResult.opposingTeamScoreInCutScenes = mGameResult.opposingTeamScore;
  mPlayerTeam->SetupMemberID(false, !mIsSecondHalf);
  mOpposingTeam->SetupMemberID(true, !mIsSecondHalf);
  PlayerPitchMembers = KeysOf(*mPlayerTeam);
  OpponentPitchMembers = KeysOf(*mOpposingTeam);
  for (int i = 0; i < CHANCES_PER_HALF; ++i) {
    auto chance = mChances[i] = std::make_shared<FinishPattern>();
    chance->mChanceIndex = i;
    chance->mPlayerTeam = mPlayerTeam;
    chance->mOpposingTeam = mOpposingTeam;
    chance->mRules = mPlayerTeam->shared_rules();
  }
  AllotChances();
  MarkStartingMembers();
  if (mIsSecondHalf) return;
  mPlayerTeam->SaveParametersAndTacticalPointsInFirstHalf();
  mOpposingTeam->SaveParametersAndTacticalPointsInFirstHalf();
}

void Match::PlayChance(int index) {
  FinishPattern& chance = *mChances[index];
  chance.mMinute = DrawMinute(index);
  chance.mFinishPatternId = DrawPattern(chance);
  Attack attack(*this, chance);
  attack.RunChance();
  attack.LogUsedSkills();

  auto& log = chance.mChanceResultLog;
  log.m_Result = int(chance.mResult);
  log.m_PKResult = int(chance.mPKResult);
  log.m_IndirectResult = int(chance.mIndirectFKResult);
  mGameResult.playerStats.SkillCountUp(log, *mPlayerTeam);
  mGameResult.opposingStats.SkillCountUp(log, *mOpposingTeam);
  log.LogUpdate(chance);
  log.AddGroup1Players(chance);
  chance.RequestData.SetPossessionCnt(chance.mIsPlayerTeamOffence);
  chance.RequestData.SetSkillCount(log, *mPlayerTeam, *mOpposingTeam);
}

void Match::EndHalf() {
  ApplyHalftimeStamina();
  SaveEnergies();
  (mIsSecondHalf ? mGameResult.SecondHalfResults : mGameResult.FirstHalfResults) = mChances;
  mGameResult.result = mGameResult.GetResult();
  mGameResult.opponentName = mOpposingTeam->mTeamName;
  for (auto& chance : mChances)
    ++(chance->mIsPlayerTeamOffence ? mGameResult.playerStats : mGameResult.opposingStats).mPossession;
  if (!mIsScriptedMatch) {
    if (mIsSecondHalf) CoachEvaluationGrading(*this).Grading();
    PlayerEvaluationGrading(*this).Grading();
  }
  BuildRatings();
  BuildExperiences();
  BuildRentedHelpers();
  FillTeamStats();
  CollectMatchSummary();
}

HalfTime Match::GetHalfTime() const {
  return {PlayerPitchMembers, OpponentPitchMembers, mGameResult.playerTeamScore, mGameResult.opposingTeamScore};
}

void Match::GiveUp() {
  auto& result = mGameResult;
  result.opposingTeamScore = std::max(result.playerTeamScore, result.opposingTeamScore) + 1;
  result.result = result.GetResult();
  result.userRatingList.clear();
  result.opposingRatingList.clear();
  mExperiences.clear();
  BuildRentedHelpers();
  mIsSecondHalf = true;
  CollectMatchSummary(true);
  mUserScorerFootballers.clear();
  mOpponentScorerFootballers.clear();
}

}  // namespace game

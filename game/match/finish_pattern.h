#pragma once
// One chance of a match, as it was decided: who attacked, who had which part, whose skills showed, and how it ended.
// attack.h decides it; scenes, boards, marks and reports only read it. Footballers are named by their member ids, and 0
// is nobody.
//
//   chance.mResult == FinishPattern::Result::Goaled;
//   Player* scorer = chance.GetPlayer(chance.mShooterId);
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "game/match/chance_result_log.h"

namespace game {

class Player;
class Rules;
class Team;
struct FinishPatternData;
struct FinishPatternPlayerSelection;
struct GameResult;
struct SkillEmitPositionsData;
struct SkillEmittersData;

struct FinishPattern {
  // The attack's parts and whoever defends against them, in pairs. The keeper is the defending one.
  enum class PlayerRole {
    Dummy, Keeper, Initiator, InitiatorOpponent, LastPasser, LastPasserOpponent, Shooter, ShooterOpponent,
    SecondFreeKicker, OtherAttackerA, OtherOpponentA, OtherAttackerB, OtherOpponentB, OtherAttackerC, OtherOpponentC,
    OtherAttackerD, OtherOpponentD, Max
  };
  enum class ShotType {
    Kick, Head, DiveToCross, DivingHead, DirectShot, ControlShot, Counter, KickOrHead, FreeKick, PK, OneOnOne, ShortRangeFK
  };
  enum class Result {
    InitiateFailed, AssistFailed, KeeperCaughtLastPass, ShotFailed, ShotSaved, Goaled, Fouled, Offside
  };
  // Steps 1 to 7 are the attack's duels and its shot, 11 to 13 those of what a foul led to.
  static constexpr int kSteps = 14;
  // The moments at which skills show: a pair for each such step, and the keeper's guard.
  enum class SkillEmitStep {
    None, EmitStep_Offense1, EmitStep_Deffense1, EmitStep_Offense2, EmitStep_Deffense2, EmitStep_Offense3,
    EmitStep_Deffense3, EmitStep_Offense4, EmitStep_Deffense4, EmitStep_Offense5, EmitStep_Deffense5, EmitStep_Offense6,
    EmitStep_Deffense6, EmitStep_Offense7, EmitStep_Deffense7, EmitStep_Offense11, EmitStep_Deffense11,
    EmitStep_Offense12, EmitStep_Deffense12, EmitStep_Offense13, EmitStep_Deffense13, Unbreakable, Max
  };
  static constexpr int kEmitSteps = static_cast<int>(SkillEmitStep::Max);
  enum class SuccessRateType { ATTACK_PARAM, ATTACK_SKILL, DEFENSE_PARAM };

  // How strong both sides were in a step.
  struct SuccessRateLog {
    int m_AttackPower = 0, m_AttackSkillIntensity = 0, m_DefensePower = 0;
    bool m_IsEmitDefenseSkill = false;
    FIELDS(m_AttackPower, m_AttackSkillIntensity, m_DefensePower, m_IsEmitDefenseSkill)
    bool operator==(const SuccessRateLog&) const = default;
  };

  // ---- what was drawn before it began
  int mChanceIndex = 0;             // 0 to 4 in its half
  int mFinishPatternId = 0;         // FinishPatternsData::FinishPatternId
  int mMinute = 0;
  bool mIsPlayerTeamOffence = true;
  std::shared_ptr<Team> mPlayerTeam, mOpposingTeam;
  std::shared_ptr<const Rules> mRules;   // whose rows the pointers below are

  // ---- how it went
  Result mResult = Result::InitiateFailed;
  Result mPKResult = Result::InitiateFailed, mIndirectFKResult = Result::InitiateFailed;   // of what a foul led to
  ShotType mShotType = ShotType::Kick;
  bool mIsFouled = false;
  bool mIsSecondKickersShot = false;   // of the two who stand at a free kick
  bool mIsSameFreeKicker = false;      // both are the same footballer
  bool mIsRoleTakerShot = false;       // by whom the team has appointed
  bool mReverseFlag = false;           // shown the other way round
  bool mIsIntercepted = false;         // a defender's skill took the ball away, and his side attacked instead
  int mInterceptorId = 0, mInterceptSkillId = 0;

  // ---- who had which part
  int mGoalKeeperId = 0, mInitiatorId = 0, mInitiatorOpponentId = 0, mLastPasserId = 0, mLastPasserOpponentId = 0;
  int mShooterId = 0, mShooterOpponentId = 0, mSecondFreeKickerId = 0;
  int mOtherAttackerAId = 0, mOtherAttackerBId = 0, mOtherAttackerCId = 0, mOtherAttackerDId = 0;
  int mOtherOpponentAId = 0, mOtherOpponentBId = 0, mOtherOpponentCId = 0, mOtherOpponentDId = 0;
  // ... when the foul happened
  int mInitiatorInFoulSceneId = 0, mInitiatorOpponentInFoulSceneId = 0, mLastPasserInFoulSceneId = 0;
  int mLastPasserOpponentInFoulSceneId = 0, mShooterInFoulSceneId = 0, mShooterOpponentInFoulSceneId = 0;
  int mOtherAttackerAInFoulSceneId = 0, mOtherOpponentAInFoulSceneId = 0;
  int mShooterPKId = 0, mPreviousShooterId = 0;   // who took the penalty, and who would have shot

  // ---- step by step
  std::array<std::vector<const FinishPatternPlayerSelection*>, kSteps> mStepSelections;   // attacker's row, defender's
  std::array<SuccessRateLog, kSteps> mSuccessRateLogs;
  std::array<int, kSteps> mStepMargins{};                            // the attack's power less the defence's
  std::array<float, kSteps> mAttackerEnergies{}, mDefenderEnergies{};   // before the step

  // ---- skills that showed, by SkillEmitStep
  std::array<const SkillEmittersData*, kEmitSteps> mEmittedSkills{};
  std::array<const SkillEmitPositionsData*, kEmitSteps> mEmitPositions{};
  std::array<int, kEmitSteps> mEmitMemberIds{}, mEmitSkillIds{};     // whose, and which

  ChanceResultLog mChanceResultLog;
  MatchInSceneRequestData RequestData;

  // ---- what its scenes choose, so that a replay shows the same
  static constexpr int kCasts = 3;   // by CutScene::CutSceneType: Normal, FK, Goal
  using Cast = std::array<int, static_cast<int>(PlayerRole::Max)>;
  std::array<std::optional<Cast>, kCasts> mSceneActors;
  int mPerformanceSceneName = -1;    // SceneName
  bool HasSceneActors(int type) const { return type >= 0 && type < kCasts && mSceneActors[type]; }
  void SetSceneActor(int type, PlayerRole role, int member_id);
  int GetSceneActor(int type, PlayerRole role) const;

  // ---- asking
  Team* OffenceTeam() const { return (mIsPlayerTeamOffence ? mPlayerTeam : mOpposingTeam).get(); }
  Team* DefenceTeam() const { return (mIsPlayerTeamOffence ? mOpposingTeam : mPlayerTeam).get(); }
  Player* GetPlayer(int member_id) const;                // of either side
  Player* AppointedTo(int team_role) const;              // by the attacking side: a Team::TeamRole
  int GetRolePlayerId(PlayerRole role) const;
  int GetRoleFoulScenePlayerId(PlayerRole role) const;   // 0 for parts that a foul's scene doesn't have
  bool IsBound(int member_id) const;                     // has any part
  static bool IsAttacker(PlayerRole role);
  const FinishPatternPlayerSelection* GetStepRow(int step, bool is_attacker) const;
  int GetStepEnergy(int step, bool is_attacker) const;

  static SkillEmitStep OffenseEmitStep(int attack_step);   // None where no skills show
  static SkillEmitStep DefenseEmitStep(int attack_step);
  static int GetOffenseAttackStep(SkillEmitStep step);     // 0: none
  static int GetDefenseAttackStep(SkillEmitStep step);
  static int GetAttackStepOfEmitStep(SkillEmitStep step);  // of either side; 1: none

  // ---- while it is decided
  void SetRolePlayer(PlayerRole role, int member_id);
  void SetRoleFoulScenePlayer(PlayerRole role, int member_id);
  void MoveRolesToFoulScene();
  void CountShot(GameResult& result);
  void CountSetPlay(GameResult& result);

  void UpdateReverseFlag();   // as the table has it: for scenes
  // For stored results and replies. False, and nothing changes, unless all of it is sound.
  bool LoadFinishPatternData(const FinishPatternData& data);
  FinishPatternData ToFinishPatternData() const;
};

}  // namespace game

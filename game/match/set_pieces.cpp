// What follows a foul, and what a defender makes of a ball that he has won.
#include "game/match/attack.h"

namespace game {

using Pattern = FinishPatternsData;
using enum FinishPattern::SkillEmitStep;

void Attack::RunPenaltyKick() {
  chance_.CountSetPlay(match_.mGameResult);
  chance_.mPreviousShooterId = chance_.mShooterId;
  Appoint(Role::Shooter, chance_.AppointedTo(Team::PK));
  chance_.mPKResult = Kick(Pattern::PenaltyKick, 11, ShotType::Kick, false);
  chance_.mShooterPKId = std::exchange(chance_.mShooterId, 0);
  auto& log = chance_.mChanceResultLog;
  log.m_ShooterPK = chance_.mShooterPKId;
  log.m_GKPK = chance_.mGoalKeeperId;
  log.m_Shooter = log.m_GK = 0;
}

void Attack::RunDirectFreeKick() {
  chance_.mFinishPatternId = Pattern::L_FreeKick;
  chance_.CountSetPlay(match_.mGameResult);
  chance_.mReverseFlag = false;
  chance_.MoveRolesToFoulScene();
  Appoint(Role::Shooter, chance_.AppointedTo(Team::LongFreeKick));
  chance_.mResult = Kick(Pattern::L_FreeKick, 11, ShotType::Kick, true);
}

// Two stand at the ball: one for a short shot, the other for a long one. One footballer may be appointed to both.
void Attack::RunShortRangeFreeKick() {
  chance_.mFinishPatternId = Pattern::ShortRange_FreeKick;
  chance_.CountSetPlay(match_.mGameResult);
  chance_.mReverseFlag = false;
  chance_.MoveRolesToFoulScene();
  chance_.mLastPasserOpponentId = chance_.mLastPasserOpponentInFoulSceneId;   // the same defend
  chance_.mShooterOpponentId = chance_.mShooterOpponentInFoulSceneId;

  const Player *taker = chance_.AppointedTo(Team::ShortFreeKick), *second = chance_.AppointedTo(Team::LongFreeKick);
  const bool is_second = chance_.mIsSecondKickersShot = LeaveToSecondKicker(taker, second);
  chance_.mShotType = is_second ? ShotType::FreeKick : ShotType::ShortRangeFK;
  if (taker && !(chance_.mIsSameFreeKicker && is_second)) Appoint(Role::Shooter, taker);
  if (second && !(chance_.mIsSameFreeKicker && !is_second)) Appoint(Role::SecondFreeKicker, second);

  const int step = is_second ? 12 : 11, others_step = is_second ? 11 : 12;
  const auto shooter = is_second ? &FinishPattern::mSecondFreeKickerId : &FinishPattern::mShooterId;
  const auto other = is_second ? &FinishPattern::mShooterId : &FinishPattern::mSecondFreeKickerId;
  const bool is_goal = duels_.Shoot(Pattern::ShortRange_FreeKick, step, ShotType::Kick);
  if (!(chance_.*other)) casting_.BindStepRoles(others_step);
  chance_.mChanceResultLog.m_Shooter = chance_.*shooter;
  NoteWhoStandsBy(chance_.*other, others_step);
  if (is_goal) duels_.ScoreGoal(chance_.*shooter);
  else duels_.DamageKeeperByShot(chance_.*shooter);
  chance_.mResult = is_goal ? Result::Goaled : Result::ShotSaved;
}

bool Attack::LeaveToSecondKicker(const Player* taker, const Player* second) {
  const int draw = match_.random.RandomInt(0, 100);
  chance_.mIsSameFreeKicker = taker && taker == second;
  if (!chance_.mIsSameFreeKicker) return draw > int(match_.rules().SHORTRANGE_FK_SELECT_RATIO * 100);
  const int scene = match_.rules().playbook().FinishPatternIDtoCutSceneID(Pattern::ShortRange_FreeKick);
  const ChanceSkills::Moment near{scene, EmitStep_Offense11}, far{scene, EmitStep_Offense12};
  const int near_ratio = skills_.GetBestSkillRatio(near, *taker), far_ratio = skills_.GetBestSkillRatio(far, *taker);
  if (far_ratio != near_ratio) return far_ratio > near_ratio;
  return far_ratio && skills_.GetTopSkillIntensity(far, *taker) > skills_.GetTopSkillIntensity(near, *taker);
}

void Attack::NoteWhoStandsBy(int member_id, int step) {
  chance_.mChanceResultLog.m_OffencePlayer.push_back(member_id);
  Duel duel{.attacker = chance_.GetPlayer(member_id)};
  Casting::PickDuelRows(match_.rules().playbook().GetFinishPatternPlayerSelection(
                            chance_.mFinishPatternId, step, int(ShotType::Kick)), duel);
  chance_.mStepSelections[step] = {duel.attacker_row};
}

void Attack::RunIndirectFreeKick(int pattern) {
  chance_.MoveRolesToFoulScene();
  chance_.CountSetPlay(match_.mGameResult);
  chance_.mChanceResultLog.m_IsFouledIndirect = true;
  if (pattern == Pattern::R_IndirectFreeKick) chance_.mReverseFlag = true;
  duels_.RunAttackStep(pattern, 11, ShotType::Kick, false);
  duels_.RunAttackStep(pattern, 12, ShotType::Kick, true);
  chance_.mIndirectFKResult = Kick(pattern, 13, ShotType::Kick, false);
}

// The chance goes to the other side, with an attack that the table has for it.
void Attack::RunInterception() {
  auto& playbook = match_.rules().playbook();
  auto* scene = match_.rules().finish_pattern_cutscenes.Find(playbook.FinishPatternIDtoCutSceneID(chance_.mFinishPatternId));
  const auto next = playbook.GetPatternsOfCutScene(scene ? scene->cutscene_id_after_intercept : 0);
  if (next.empty()) {
    chance_.mResult = Result::ShotFailed;
    return;
  }
  for (int role = int(Role::Initiator); role < int(Role::Max); ++role) chance_.SetRolePlayer(Role(role), 0);
  chance_.mReverseFlag = chance_.mIsRoleTakerShot = false;
  chance_.mIsPlayerTeamOffence = !chance_.mIsPlayerTeamOffence;
  Appoint(Role::Keeper, chance_.DefenceTeam()->GetGoalKeeperData());
  chance_.mFinishPatternId = next[match_.random.RandomInt(0, 100) % next.size()];
  chance_.mChanceResultLog = {};
  skills_.HandToInterceptor();
  LeadOn();
  RunChance();
}

void Attack::LeadOn() {
  const auto rows = match_.rules().playbook().GetFinishPatternPlayerSelection(chance_.mFinishPatternId, 1, int(ShotType::Kick));
  for (auto* row : rows.first(std::min<size_t>(rows.size(), 2)))
    if (Casting::IsAttackerRow(*row)) return casting_.Bind(chance_.mInterceptorId, *row);
}

}  // namespace game

#include "game/match/attack.h"

namespace game {

using Pattern = FinishPatternsData;

// Where defenders may foul: after a duel in which no skill showed and the attack didn't win by more than the limit.
struct Attack::FoulCheck {
  int after;                              // the step
  float MatchConstants::*limit;
  int rows_pattern;                       // whose rows tell who fouls; 0: the attack's own
  int rows_step;
  ShotType rows_type;
  enum Follows { DirectFreeKick, ShortRangeFreeKick, Penalty, IndirectFreeKick } follows;
};

struct Attack::Plan {
  int duels;                              // before the shot; the last one decides
  bool is_interceptable = true;
  ShotType deciding = ShotType::Kick;     // KickOrHead: whichever the best footballer is better at
  const FoulCheck* foul = nullptr;
  // A shot in this step scores by its skill alone.
  int instant = 0;
  ShotType instant_type = ShotType::Kick;
  int FinishPattern::*instant_scorer = nullptr;
  // What a shot is called afterwards.
  std::optional<ShotType> kick_becomes, head_becomes;
  bool hurts_keeper = false;
  bool is_set_play = false;
};

const Attack::Plan& Attack::PlanOf(int pattern) {
  using enum ShotType;
  using C = MatchConstants;
  static constexpr FoulCheck kSide{2, &C::SIDE_FOUL_THRESHOLD, Pattern::Foul, 1, Kick, FoulCheck::DirectFreeKick};
  static constexpr FoulCheck kNear{2, &C::NEAR_FOUL_THRESHOLD, Pattern::FoulNearPenaltyArea, 1, Kick, FoulCheck::ShortRangeFreeKick};
  static constexpr FoulCheck kShortPass{3, &C::SHORT_PASS_FOUL_THRESHOLD, 0, 3, PK, FoulCheck::Penalty};
  static constexpr FoulCheck kFarSide{3, &C::FARSIDE_VOLLEY_FOUL_THRESHOLD, 0, 3, FreeKick, FoulCheck::IndirectFreeKick};
  static constexpr FoulCheck kSideChange{5, &C::SIDECHANGE_ATTACK_FOUL_THRESHOLD, 0, 5, PK, FoulCheck::Penalty};
  static const Plan two{2}, three{3}, four{4}, six{6};
  static const Plan middle{.duels = 0, .is_interceptable = false, .hurts_keeper = true};
  static const Plan cross{.duels = 4, .deciding = KickOrHead, .foul = &kSide, .kick_becomes = DirectShot};
  static const Plan back_pass{.duels = 4, .foul = &kSide};
  static const Plan early_cross{.duels = 3, .deciding = KickOrHead, .kick_becomes = DirectShot, .head_becomes = DivingHead};
  static const Plan short_pass{.duels = 4, .foul = &kShortPass, .instant = 3, .instant_scorer = &FinishPattern::mLastPasserId};
  static const Plan one_two{.duels = 3, .foul = &kNear};
  static const Plan corner{.duels = 2, .is_interceptable = false, .is_set_play = true};
  static const Plan far_side{.duels = 4, .foul = &kFarSide};
  static const Plan four_players{.duels = 6, .is_interceptable = false, .instant = 5, .instant_type = DivingHead,
                                 .instant_scorer = &FinishPattern::mOtherAttackerAId};
  static const Plan side_change{.duels = 5, .is_interceptable = false, .foul = &kSideChange};
  switch (pattern) {
    case Pattern::CtoC_Counter: return two;
    case Pattern::CtoC_Middle: return middle;
    case Pattern::LtoC_Cross: case Pattern::RtoC_Cross: return cross;
    case Pattern::LtoC_Cross_backpass: case Pattern::RtoC_Cross_backpass: return back_pass;
    case Pattern::LtoC_EarlyCross: case Pattern::RtoC_EarlyCross: return early_cross;
    case Pattern::LtoL_ShortPass: case Pattern::RtoR_ShortPass: return short_pass;
    case Pattern::CtoL_OneTwo: case Pattern::CtoR_OneTwo: return one_two;
    case Pattern::L_CornerKick: case Pattern::R_CornerKick: return corner;
    case Pattern::LtoR_FarSideVolley: case Pattern::RtoL_FarSideVolley: return far_side;
    case Pattern::RtoC_FourPlayersCounter: case Pattern::LtoC_FourPlayersCounter: return four_players;
    case Pattern::LtoR_SideChangeAttack: case Pattern::RtoL_SideChangeAttack: return side_change;
    case Pattern::LtoC_TikiTaka: case Pattern::RtoC_TikiTaka: return six;
    case Pattern::CtoC_Through: case Pattern::CtoC_Dribble: case Pattern::CtoC_PostPlay:
    case Pattern::LtoC_CutInDribble: case Pattern::RtoC_CutInDribble: case Pattern::LtoC_Volley: case Pattern::RtoC_Volley:
    case Pattern::CtoL_TwoTopCounter: case Pattern::CtoR_TwoTopCounter: return three;
    default: return four;
  }
}

// Of two patterns that mirror each other, the second is shown the other way round; of some, the first.
static bool IsMirrored(int pattern) {
  const bool is_first = pattern == Pattern::CtoL_OneTwo || pattern == Pattern::CtoR_OneTwo ||
                               (pattern >= Pattern::L_CornerKick && pattern <= Pattern::R_ShortCorner);
  return pattern > Pattern::CtoC_PostPlay && (pattern % 2 == 0) != is_first;
}

Attack::Attack(Match& match, FinishPattern& chance)
    : match_(match), chance_(chance), casting_(match, chance), skills_(match, chance, casting_),
      duels_(match, chance, casting_, skills_) {}

void Attack::RunChance() {
  if (chance_.mFinishPatternId < 0 || chance_.mFinishPatternId >= Pattern::kAttacks) chance_.mFinishPatternId = 0;
  skills_.Begin(chance_.mFinishPatternId);
  if (IsMirrored(chance_.mFinishPatternId)) chance_.mReverseFlag = true;
  Play(PlanOf(chance_.mFinishPatternId));
}

void Attack::LogUsedSkills() {
  skills_.LogUsedSkillsInSteps(chance_.mIsFouled ? 11 : 1, chance_.mIsFouled ? 14 : 11);
  skills_.LogKeeperSkill();
}

void Attack::Play(const Plan& plan) {
  if (plan.is_set_play) chance_.CountSetPlay(match_.mGameResult);
  for (int step = 1; step <= plan.duels; ++step) {
    const bool decides = step == plan.duels;
    const ShotType type = step == plan.instant ? plan.instant_type : decides ? plan.deciding : ShotType::Kick;
    const bool goes_on = duels_.RunAttackStep(chance_.mFinishPatternId, step, type, decides);
    if (step == 1 && plan.is_interceptable && duels_.IsStepIntercepted()) return RunInterception();
    if (step == plan.instant && ScoresBySkill(plan, step)) return;
    if (plan.foul && step == plan.foul->after && TryFoul(*plan.foul)) return;
    if (decides && !goes_on) chance_.mResult = Result::ShotFailed;
  }
  if (chance_.mResult != Result::ShotFailed) PlayShot(plan);
  const auto& becomes = chance_.mShotType == ShotType::Kick ? plan.kick_becomes : plan.head_becomes;
  if (becomes) chance_.mShotType = *becomes;
}

void Attack::PlayShot(const Plan& plan) {
  chance_.mResult = Kick(chance_.mFinishPatternId, plan.duels + 1, chance_.mShotType, plan.hurts_keeper);
}

Attack::Result Attack::Kick(int pattern, int step, ShotType type, bool hurts_keeper, int FinishPattern::*shooter) {
  const bool is_goal = duels_.Shoot(pattern, step, type);
  if (is_goal) duels_.ScoreGoal(chance_.*shooter);
  else if (hurts_keeper) duels_.DamageKeeperByShot(chance_.*shooter);
  return is_goal ? Result::Goaled : Result::ShotSaved;
}

bool Attack::ScoresBySkill(const Plan& plan, int step) {
  auto* skill = skills_.At(FinishPattern::OffenseEmitStep(step));
  if (!skill || ChanceSkills::GetBasePropType(*skill) != ChanceSkills::Shot) return false;
  duels_.ScoreGoal(chance_.*plan.instant_scorer);
  chance_.mShotType = plan.instant_type;
  chance_.mResult = Result::Goaled;
  casting_.BindStepRoles(step + 1);
  chance_.CountShot(match_.mGameResult);
  return true;
}

bool Attack::TryFoul(const FoulCheck& check) {
  const int step = check.after, own = chance_.mFinishPatternId;
  if (skills_.At(FinishPattern::OffenseEmitStep(step)) || skills_.At(FinishPattern::DefenseEmitStep(step)) ||
      int(match_.rules().*check.limit) < chance_.mStepMargins[step]) return false;
  if (!duels_.CheckFoul(check.rows_pattern ? check.rows_pattern : own, check.rows_step, check.rows_type)) return false;
  if (check.follows == FoulCheck::DirectFreeKick) return RunDirectFreeKick(), true;
  if (check.follows == FoulCheck::ShortRangeFreeKick) return RunShortRangeFreeKick(), true;
  casting_.BindStepRoles(step + 1);
  chance_.mResult = Result::Fouled;
  if (check.follows == FoulCheck::Penalty) RunPenaltyKick();
  else RunIndirectFreeKick(own == Pattern::LtoR_FarSideVolley ? Pattern::L_IndirectFreeKick : Pattern::R_IndirectFreeKick);
  return true;
}

}  // namespace game

#include "game/match/chance_skills.h"

#include <algorithm>

#pragma clang fp contract(off)   // no processor may round otherwise than the others

namespace game {

using Emitter = SkillEmittersData;
using enum FinishPattern::SkillEmitStep;

static bool Has(const Player& footballer, const Emitter& emitter) {
  return footballer.GetSkillUseRatioByLogicID(emitter.skill_logic_id) >= 1;
}
static bool IsEmitterPosition(const Emitter& emitter, const Player& footballer) {
  if (footballer.IsKeeper()) return emitter.group1_GK == 1;
  return emitter.mPropFieldPlayerGroup1.at(static_cast<const FieldPlayer&>(footballer).mPositionType) == 1;
}
static bool MaySupport(const Emitter& emitter, const Player& footballer) {
  return !footballer.IsKeeper() && Has(footballer, emitter) &&
         emitter.mPropFieldPlayerGroup2.at(static_cast<const FieldPlayer&>(footballer).mPositionType) == 1;
}

void ChanceSkills::Begin(int pattern_id) {
  const int scene = match_.rules().playbook().FinishPatternIDtoCutSceneID(pattern_id);
  auto* row = match_.rules().finish_pattern_cutscenes.Find(scene);
  tactics_ = TacticsSkillData::TriggerTacticsType(row ? row->trigger_tactics_type : 0);
}

// ---- which can show

bool ChanceSkills::IsEmitterUsable(const Emitter& emitter, const Moment& moment) const {
  const bool is_kick = emitter.prop_type >= 10 && emitter.prop_type < 20, is_head = emitter.prop_type >= 20 && emitter.prop_type < 40;
  if ((is_kick && moment.shot_type == ShotType::Head) || (is_head && moment.shot_type == ShotType::Kick)) return false;
  if (IsFollowUp(emitter))
    return std::ranges::any_of(chance_.mEmittedSkills, [&](auto* shown) { return shown && shown->id == emitter.prop_continuous_from; });
  if (emitter.prop_intercept != 1) return true;
  auto* scene = match_.rules().finish_pattern_cutscenes.Find(moment.scene);
  return !chance_.mIsIntercepted && !chance_.mInterceptorId && scene && scene->interceptable == 1;
}

ChanceSkills::Emitters ChanceSkills::FindUsable(const Moment& moment, const Player& footballer) const {
  Emitters usable;
  for (auto* emitter : match_.rules().playbook().GetSkillEmittersData(moment.scene, int(moment.step)))
    if (Has(footballer, *emitter) && IsEmitterPosition(*emitter, footballer) && IsEmitterUsable(*emitter, moment))
      usable.push_back(emitter);
  return usable;
}

// Once a skill against keepers has shown, only stronger ones follow. Of his own, a footballer tries those that are equal
// to the first; of equal ones the later in the catalogue comes first.
ChanceSkills::Emitters ChanceSkills::Sort(Emitters candidates, Order order) const {
  auto strength = [](auto* e) { return std::tuple(e->vs_keeper_priority, e->prop_lead_to_shot, e->intensity); };
  auto seq = [&](auto* e) { return match_.rules().playbook().GetSeqFromID(e->skill_logic_id); };
  std::erase_if(candidates, [&](auto* e) {
    return e->intensity <= 0 || (mKeeperPriority != 0 && mKeeperPriority >= e->vs_keeper_priority);
  });
  std::ranges::stable_sort(candidates, std::greater(), strength);
  if (order == Order::Support) {
    std::ranges::stable_sort(candidates, std::greater(), [&](auto* e) { return std::pair(strength(e), seq(e)); });
  } else if (candidates.size() >= 2 && strength(candidates[0]) == strength(candidates[1])) {
    std::erase_if(candidates, [&, first = strength(candidates[0])](auto* e) { return strength(e) != first; });
    std::ranges::stable_sort(candidates, std::greater(), seq);
  }
  return candidates;
}

// ---- a footballer's own

const Emitter* ChanceSkills::TryEmitSkill(const Moment& moment, Player& footballer, bool energy_flag) {
  if (moment.step == None) return nullptr;
  if (auto* booked = At(moment.step)) {
    NoteFiredSkill(*booked, footballer);
    return booked;
  }
  const Emitters usable = FindUsable(moment, footballer);
  for (auto* emitter : usable) {
    if (!IsFollowUp(*emitter)) continue;
    NoteFiredSkill(*emitter, footballer);
    Record(moment.step, *emitter, footballer);
    return emitter;
  }
  bool is_guard_tried = false;
  const Emitter* fired = TryTwo(moment, footballer, energy_flag, Sort(usable, Order::Own), is_guard_tried);
  if (footballer.mMemberID == chance_.mGoalKeeperId && !mIsKeeperGuarded)
    TryKeeperGuardSkill(footballer, is_guard_tried, usable, energy_flag);
  return fired;
}

// The second only if he is better at it, and less what the first was worth.
const Emitter* ChanceSkills::TryTwo(const Moment& moment, Player& footballer, bool energy_flag, const Emitters& sorted,
                                    bool& is_guard_tried) {
  int rate = 0, min_ratio = 0;
  for (auto* emitter : std::span(sorted).first(std::min<size_t>(sorted.size(), 2))) {
    is_guard_tried |= emitter->prop_avoid_damage == 1;
    if (TryActivateSkill(*emitter, moment.step, footballer, rate, min_ratio, energy_flag)) return emitter;
    min_ratio = footballer.GetSkillUseRatioByLogicID(emitter->skill_logic_id);
  }
  return nullptr;
}

void ChanceSkills::TryKeeperGuardSkill(Player& keeper, bool is_guard_tried, const Emitters& candidates, bool energy_flag) {
  auto try_best = [&](auto fits) {
    const Emitter* best = nullptr;
    int highest = 0;
    for (auto* emitter : candidates) {
      const int ratio = keeper.GetSkillUseRatioByLogicID(emitter->skill_logic_id);
      if (emitter->prop_avoid_damage == 1 && fits(emitter->intensity) && ratio > highest) best = emitter, highest = ratio;
    }
    int rate = 0;
    return best && TryActivateSkill(*best, Unbreakable, keeper, rate, 0, energy_flag);
  };
  if (!is_guard_tried && try_best([](int intensity) { return intensity >= 1; })) return;
  if (!mIsKeeperGuarded) try_best([](int intensity) { return intensity == 0; });
}

// ---- a teammate's

Player* ChanceSkills::TryEmitSupportSkill(const Moment& moment, const FinishPatternPlayerSelection& row) {
  if (moment.step == None || row.position_role_group2 < 0) return nullptr;
  Emitters emitters;
  for (auto* emitter : match_.rules().playbook().GetSkillEmittersData(moment.scene, int(moment.step)))
    if (std::ranges::count(emitter->mPropFieldPlayerGroup2, 1) && !IsFollowUp(*emitter) && IsEmitterUsable(*emitter, moment))
      emitters.push_back(emitter);
  emitters = Sort(std::move(emitters), Order::Support);
  Player* supporter = ChooseSupporter(emitters, row);
  if (!supporter) return nullptr;
  int rate = 0;
  for (auto* emitter : emitters) {
    if (!MaySupport(*emitter, *supporter) ||
        !TryActivateSkill(*emitter, moment.step, *supporter, rate, 0, row.energy_flag)) continue;
    casting_.Bind(supporter->mMemberID, row);
    return supporter;
  }
  return nullptr;
}

Player* ChanceSkills::ChooseSupporter(const Emitters& emitters, const FinishPatternPlayerSelection& row) {
  const Team& team = *(Casting::IsAttackerRow(row) ? chance_.OffenceTeam() : chance_.DefenceTeam());
  std::vector<Player*> able;
  for (int slot : team.mRoleIndex.at(row.position_role_group2)) {
    Player* member = team.GetFieldPlayerData(slot);
    if (member && !chance_.IsBound(member->mMemberID) &&
        std::ranges::any_of(emitters, [&](auto* e) { return MaySupport(*e, *member); })) able.push_back(member);
  }
  if (able.size() <= 1) return able.empty() ? nullptr : able[0];
  Player* best = nullptr;
  int highest = 0;
  for (Player* member : able)
    if (const int score = casting_.SelectionRoll(member, row); score > highest) best = member, highest = score;
  return best;
}

// ---- whether it works

bool ChanceSkills::TryActivateSkill(const Emitter& emitter, EmitStep slot, const Player& footballer, int& rate,
                                    int min_ratio, bool energy_flag) {
  const int ratio = footballer.GetSkillUseRatioByLogicID(emitter.skill_logic_id);
  if (ratio < 1) return false;
  const bool is_forced = match_.mIsUserSkillForced && IsMine(footballer) && GetBasePropType(emitter) == Shot;
  if (!is_forced) {
    if (min_ratio >= ratio || !RollSkillActivation(emitter, footballer, rate, energy_flag)) return false;
    NoteFiredSkill(emitter, footballer);
  }
  Record(slot, emitter, footballer);
  return true;
}

bool ChanceSkills::RollSkillActivation(const Emitter& emitter, const Player& footballer, int& rate, bool energy_flag) {
  const int roll = match_.random.RandomInt(0, 100), ratio = footballer.GetSkillUseRatioByLogicID(emitter.skill_logic_id);
  if (match_.mIsSkillDisabled) return false;
  const float stamina = energy_flag ? StaminaFactor(footballer) : 1;
  rate = int(stamina * float(ratio) * float(emitter.possibility_scale) / 100) - rate;
  ApplyTacticsSkills(footballer, rate);
  return roll < rate;
}

// 1 for who is fresh, 0 for who is as tired as the table allows.
float ChanceSkills::StaminaFactor(const Player& footballer) const {
  auto& rules = match_.rules();
  const float tired = footballer.IsKeeper() ? rules.STAMINA_USE_SKILLS_THRESHOLD_GK : rules.STAMINA_USE_SKILLS_THRESHOLD;
  const float most = footballer.mMaxEnergy;
  return rules.ENABLE_STAMINA_USE_SKILLS && tired < most ? 1 - (most - footballer.mEnergy) / (most - tired) : 1;
}

void ChanceSkills::ApplyTacticsSkills(const Player& footballer, int& rate) const {
  if (tactics_ == TacticsSkillData::TriggerTacticsType::INVALID) return;
  const bool attacks = chance_.mIsPlayerTeamOffence, is_mine = IsMine(footballer);
  auto apply = [&](const auto& skills) {
    for (auto& skill : skills) {
      if (skill->effect_type == TacticsSkillData::EffectType::SKILL_RATIO_ADD) rate += skill->gain;
      if (skill->effect_type == TacticsSkillData::EffectType::SKILL_RATIO_SUB) rate -= skill->gain;
    }
  };
  apply(chance_.mPlayerTeam->FindActiveTacticsSkillList(tactics_, attacks, is_mine));
  apply(chance_.mOpposingTeam->FindActiveTacticsSkillList(tactics_, !attacks, !is_mine));
}

// ---- what it means

void ChanceSkills::NoteFiredSkill(const Emitter& emitter, const Player& footballer) {
  mKeeperPriority = std::max(mKeeperPriority, emitter.vs_keeper_priority);
  mIsLeadToShotEmitted |= emitter.prop_lead_to_shot == 1;
  mIsKeeperGuarded |= emitter.prop_avoid_damage == 1 && footballer.mMemberID == chance_.mGoalKeeperId;
}
void ChanceSkills::Record(EmitStep slot, const Emitter& emitter, const Player& footballer) {
  const int at = int(slot);
  chance_.mEmittedSkills[at] = &emitter;
  chance_.mEmitPositions[at] = match_.rules().skill_emit_positions.Find(emitter.skill_emit_position_id);
  chance_.mEmitMemberIds[at] = footballer.mMemberID;
  chance_.mEmitSkillIds[at] = footballer.GetSkillDataIDByLogicID(emitter.skill_logic_id);
}
void ChanceSkills::Erase(EmitStep slot) {
  const int at = int(slot);
  chance_.mEmittedSkills[at] = nullptr;
  chance_.mEmitPositions[at] = nullptr;
  chance_.mEmitMemberIds[at] = chance_.mEmitSkillIds[at] = 0;
}

void ChanceSkills::EraseAll() {
  for (int slot = 0; slot < FinishPattern::kEmitSteps; ++slot) Erase(EmitStep(slot));
}

void ChanceSkills::ChainSkill(const Emitter& emitter, const Player& footballer) {
  auto* next = match_.rules().skill_emitters.Find(emitter.prop_continuous_to);
  auto* position = next ? match_.rules().skill_emit_positions.Find(next->skill_emit_position_id) : nullptr;
  if (position && position->skill_emit_step > 0 && position->skill_emit_step < int(Max))
    Record(EmitStep(position->skill_emit_step), *next, footballer);
}

int ChanceSkills::CancelLeadToShotSkills(int first_step) {
  mIsLeadToShotEmitted = false;
  for (int slot = 0; slot < FinishPattern::kEmitSteps; ++slot) {
    auto* emitter = At(EmitStep(slot));
    if (!emitter || emitter->prop_lead_to_shot != 1) continue;
    CancelChain(emitter->prop_continuous_to, &Emitter::prop_continuous_to, first_step);
    CancelChain(emitter->prop_continuous_from, &Emitter::prop_continuous_from, first_step);
    Erase(EmitStep(slot));
    first_step = std::min(first_step, FinishPattern::GetAttackStepOfEmitStep(EmitStep(slot)));
  }
  return first_step;
}
void ChanceSkills::CancelChain(int id, int Emitter::*next, int& first_step) {
  if (!id) return;
  for (int slot = 0; slot < FinishPattern::kEmitSteps; ++slot) {
    auto* emitter = At(EmitStep(slot));
    if (!emitter || emitter->id != id) continue;
    Erase(EmitStep(slot));   // before the rest, so that a circle in the table ends
    CancelChain(emitter->*next, next, first_step);
    first_step = std::min(first_step, FinishPattern::GetAttackStepOfEmitStep(EmitStep(slot)));
  }
}

void ChanceSkills::HandToInterceptor() {
  const int attack = int(EmitStep_Offense1), defence = int(EmitStep_Deffense1);
  auto* skill = At(EmitStep_Deffense1);
  const int member = chance_.mEmitMemberIds[defence], skill_id = chance_.mEmitSkillIds[defence];
  EraseAll();
  mIsLeadToShotEmitted = mIsKeeperGuarded = false;   // skills of those who had the ball help nobody any more
  mKeeperPriority = 0;

  auto& playbook = match_.rules().playbook();
  chance_.mEmittedSkills[attack] = skill;
  chance_.mEmitPositions[attack] =
      playbook.GetSkillEmitPositionsData(playbook.FinishPatternIDtoCutSceneID(chance_.mFinishPatternId), attack);
  chance_.mEmitMemberIds[attack] = member;
  chance_.mEmitSkillIds[attack] = skill_id;
}

// ---- asking beforehand

int ChanceSkills::GetBestSkillRatio(const Moment& moment, const Player& footballer) const {
  int best = 0;
  for (auto* emitter : FindUsable(moment, footballer))
    best = std::max(best, footballer.GetSkillUseRatioByLogicID(emitter->skill_logic_id));
  return best;
}
int ChanceSkills::GetTopSkillIntensity(const Moment& moment, const Player& footballer) const {
  const Emitters sorted = Sort(FindUsable(moment, footballer), Order::Own);
  return sorted.empty() ? 0 : sorted[0]->intensity;
}

// ---- afterwards

void ChanceSkills::LogUsedSkillsInSteps(int from, int to) {
  auto& log = chance_.mChanceResultLog;
  for (int step = from; step < to; ++step) {
    if (chance_.mStepSelections[step].empty()) continue;
    for (EmitStep slot : {FinishPattern::OffenseEmitStep(step), FinishPattern::DefenseEmitStep(step)}) {
      if (!At(slot)) continue;
      const int member = chance_.mEmitMemberIds[int(slot)];
      if (slot == FinishPattern::OffenseEmitStep(step) && At(slot)->prop_intercept == 1) log.m_UseSkillIntercept = member;
      else log.m_UseSkill.push_back(member);
    }
  }
}
void ChanceSkills::LogKeeperSkill() {
  if (At(Unbreakable)) chance_.mChanceResultLog.m_UseSkill.push_back(chance_.mGoalKeeperId);
}

}  // namespace game

/*
 * Finds out which habits and friendships work and whom they reach. FindFriendships makes the list
 * that a Situation carries as my_boosts; ApplyAll hands it to everybody on one side and then lets
 * each habit there check its trigger and reach its targets through Take. Take only widens the
 * percentages that a skill already holds, so Unboost has to come before a new calculation, or
 * boosts of an earlier situation would stay.
 */
#include "game/team/passive_skill.h"

#include <algorithm>

#include "engine/core/log.h"
#include "game/models/owned_footballer_data.h"
#include "game/team/player.h"

namespace game {
namespace {

using Pattern = PassiveSkillPatternData;

bool IsInSpecifiedGoalDiffRange(const Pattern& pattern, int difference) {
  const int wanted = pattern.trigger_if;
  // Zero asks for a draw, -2 for being behind by two or more, 2 for leading by two or more.
  return wanted == 0 ? difference == 0 : wanted < 0 ? difference <= wanted : difference >= wanted;
}

bool IsFormationTypeThatCovers(const Rules& rules, const Pattern& pattern, int formation_id) {
  auto* kinds = rules.field_effect_conditions.Find(pattern.trigger_if);
  if (kinds && kinds->condition_type == FieldEffectConditionsData::ConditionType::FORMATION)
    return kinds->Admits(formation_id);
  engine::LogWarning("passive_skill_patterns " + std::to_string(pattern.id) + ": condition " +
                     std::to_string(pattern.trigger_if) + " is not about formations");
  return false;
}

bool IsTriggered(const Rules& rules, const Pattern& pattern, int formation_id, const PassiveSkill::Situation& now,
                 bool is_substitute) {
  switch (pattern.trigger_type) {
    case Pattern::TRIGGER_TYPE::FORMATION: return pattern.trigger_if == formation_id;
    case Pattern::TRIGGER_TYPE::FORMATION_TYPE: return IsFormationTypeThatCovers(rules, pattern, formation_id);
    case Pattern::TRIGGER_TYPE::SUBSTITUTION: return is_substitute && now.is_halftime;
    case Pattern::TRIGGER_TYPE::SUBSTITUTION_ON_GOAL_DIFF:
      return is_substitute && now.is_halftime && IsInSpecifiedGoalDiffRange(pattern, now.my_goals - now.opponent_goals);
  }
  return false;
}

// The 0 in front lets the position serve as index. An unknown position, which is 0, matches no
// pattern, and so does one beyond the keeper.
bool Applies(const Pattern& pattern, int position) {
  const int flags[] = {0, pattern.apply_fw, pattern.apply_mf, pattern.apply_df, pattern.apply_gk};
  return position > 0 && position < int(std::size(flags)) && flags[position] == 1;
}

int FirstPosition(const Pattern& pattern) {
  if (pattern.apply_oneself == 1) return 0;
  for (int position = Player::FW; position <= Player::GK; ++position) if (Applies(pattern, position)) return position;
  return 0;
}

}  // namespace

std::vector<EnabledNationalityBoostSkill> FindFriendships(const Rules& rules, const std::vector<Compatriot>& people,
                                                          bool is_player_team) {
  std::vector<int> nationalities;
  for (auto& one : people) nationalities.push_back(one.nationality_id);
  std::vector<EnabledNationalityBoostSkill> awake;
  for (auto& one : people)
    for (int id : one.skill_ids)
      if (auto* skill = rules.Friendship(id); skill && skill->EnableTriggerNumberOfPeople(nationalities))
        awake.push_back({rules.nationality_boost_skills.Share(*skill), one.info, one.player, is_player_team});
  return awake;
}

PassiveSkill::PassiveSkill(const Rules& rules, const OwnedFootballerData& footballer)
    : owner_(footballer.OwnedFootballerInfo()) {
  const CommonFootballerData* row = footballer.commonData.get();
  if (row) owner_nationality_ = row->nationality_id;
  const int position = row ? int(row->position_id) : 0;
  Init(rules, footballer.passive_skill_id, position <= Player::GK ? position : 0);
}

// An id that the tables lack stays in ID but leaves no data, and ApplyIfConditionsAreMet then does
// nothing for it.
void PassiveSkill::Init(const Rules& rules, int id, int position) {
  ID = id;
  OwnerPosition = position;
  auto* row = id ? rules.passive_skills.Find(id) : nullptr;
  data_ = row ? rules.passive_skills.Share(*row) : nullptr;
  if (id && !row) engine::LogWarning("No such PassiveSkillData: id = " + std::to_string(id));
  Unboost();
}
void PassiveSkill::Unboost() { m_boostGain = m_boostLoss = m_nationalityBoostGain = m_nationalityBoostLoss = 100; }

const game::OwnedFootballerInfo& PassiveSkill::OwnedFootballerInfo() const {
  return player_ ? player_->mOwnedFootballerInfo : owner_;
}
int PassiveSkill::OwnerNationalityID() const { return player_ ? player_->mNationalityID : owner_nationality_; }

// Gains and losses compete separately: 110, 120, 95 and 90 leave a gain of 120 and a loss of 90.
// Without friendships the four fields sum to 410, so Boosted works with 110 percent and makes 55
// of 50.
void PassiveSkill::Take(int gain) {
  if (gain > 100) m_boostGain = std::max(m_boostGain, gain);
  else m_boostLoss = std::min(m_boostLoss, gain);
}
void PassiveSkill::Take(const NationalityBoostSkillData& boost) {
  if (std::ranges::count(boost.TriggerNationalityIdList, OwnerNationalityID()) == 0) return;
  if (boost.gain > 100) m_nationalityBoostGain = std::max(m_nationalityBoostGain, boost.gain);
  else m_nationalityBoostLoss = std::min(m_nationalityBoostLoss, boost.gain);
}

// Friendships reach this side alone, but habits can also change the opponents' skills. So both
// sides need their Unboost before either one's ApplyAll; a later one would wipe out what the first
// side did to the other.
void PassiveSkill::ApplyAll(const Rules& rules, const Situation& now, const Skills& substitutes) {
  if (!now.my_skills) return;
  for (auto* skill : *now.my_skills)
    for (size_t i = 0; now.my_boosts && i < now.my_boosts->size(); ++i)
      skill->Take(*(*now.my_boosts)[i].mNationalityBoostSkillData);
  for (auto* skill : *now.my_skills)
    skill->ApplyIfConditionsAreMet(rules, now, std::ranges::find(substitutes, skill) != substitutes.end());
}

void PassiveSkill::ApplyIfConditionsAreMet(const Rules& rules, const Situation& now, bool is_substitute) {
  auto* pattern = data_ ? rules.passive_skill_patterns.Find(data_->passive_skill_pattern_id) : nullptr;
  if (!pattern) return;
  const bool is_mine = data_->target_team_type == PassiveSkillData::TargetTeamType::MY_TEAM;
  // The side that the habit aims at also supplies the formation for the trigger: a habit against
  // opponents looks at theirs.
  const int formation_id = is_mine ? now.my_formation_id : now.opponent_formation_id;
  if (!IsTriggered(rules, *pattern, formation_id, now, is_substitute)) return;

  const int before = BoostGain();
  if (now.enabled)
    now.enabled->push_back({player_, data_, now.is_player_team, pattern->trigger_type, FirstPosition(*pattern)});
  if (data_->target_team_type == PassiveSkillData::TargetTeamType::INVALID) return;
  applyToPositions(is_mine ? now.my_skills : now.opponent_skills, *pattern, data_->gain);
  // Covers the owner whom the positions missed: if his gain is still 100 and the habit gives 115,
  // he gets 115. Where his gain has just risen, there is nothing to add.
  if (BoostGain() == before && pattern->apply_oneself == 1) m_boostGain = std::max(m_boostGain, data_->gain);
}

void PassiveSkill::applyToPositions(const Skills* skills, const PassiveSkillPatternData& pattern, int gain) {
  if (!skills) return;
  for (auto* skill : *skills) if (Applies(pattern, skill->OwnerPosition)) skill->Take(gain);
}

}  // namespace game

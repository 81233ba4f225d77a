#include "game/team/effects.h"

#include "game/models/owned_footballer_data.h"

namespace game {

// ---- where they play

static int RateOf(const Rules& rules, const Player& player, int group, int formation_id) {
  static constexpr int kUsual = FieldEffectResultData::PARAMETER_RISE_BASIC_VALUE;
  auto* row = group ? rules.pc_footballers.Find(player.FootballerID()) : nullptr;
  if (!row) return kUsual;
  const auto effects = FieldEffectsDataManager::GetEnableFieldEffects(rules.field_effects, rules.field_effect_conditions,
                                                                      group, *row, formation_id);
  const auto power = effects.find(FieldEffectsData::EffectType::PLAYER_POWER);
  return power == effects.end() ? kUsual : power->second.GetEffectSize();
}
void ApplyFieldEffectToPlayers(Team& team, int group) {
  for (Player* player : team.Players())
    player->SetFieldEffectRate(RateOf(team.rules(), *player, group, team.mFormationID));
}

// ---- habits and friendships

static std::vector<Compatriot> PeopleOf(const Team& team) {
  std::vector<Compatriot> people;
  for (Player* player : team.PlayersOnThePitch()) {
    auto& one = people.emplace_back(Compatriot{.info = player->mOwnedFootballerInfo, .nationality_id = player->mNationalityID, .player = player});
    for (size_t i = 0; i < one.skill_ids.size(); ++i) one.skill_ids[i] = player->mOwnedSkill[i][Player::ID];
  }
  return people;
}

static PassiveSkill::Skills Begin(Team& team) {
  for (Player* player : team.Players()) player->mPassiveSkill.Unboost();
  team.mEnabledPassiveSkillList.clear();
  team.mEnabledNationalityBoostSkillList =
      FindFriendships(team.rules(), PeopleOf(team), team.mTeamType != TeamDefine::OPPOSE);
  PassiveSkill::Skills skills;
  for (Player* player : team.PlayersOnThePitch()) skills.push_back(&player->mPassiveSkill);
  return skills;
}

void ApplyPassiveSkill(Team& team, Team* opponent, const std::optional<HalfTime>& half_time) {
  const PassiveSkill::Skills mine = Begin(team), theirs = opponent ? Begin(*opponent) : PassiveSkill::Skills();
  const auto apply = [&](Team& team, const Team* other, const auto& skills, const auto& other_skills, bool is_swapped) {
    PassiveSkill::Situation now{.my_skills = &skills, .opponent_skills = &other_skills,
                                .my_formation_id = team.mFormationID,
                                .opponent_formation_id = other ? other->mFormationID : -1,
                                .is_halftime = half_time.has_value(),
                                .is_player_team = team.mTeamType == TeamDefine::PLAYER,
                                .my_boosts = &team.mEnabledNationalityBoostSkillList,
                                .enabled = &team.mEnabledPassiveSkillList};
    PassiveSkill::Skills substitutes;
    if (half_time) {
      now.my_goals = is_swapped ? half_time->opponent_goals : half_time->my_goals;
      now.opponent_goals = is_swapped ? half_time->my_goals : half_time->opponent_goals;
      const auto& started = is_swapped ? half_time->opponent_started : half_time->started;
      std::ranges::copy_if(skills, std::back_inserter(substitutes), [&](PassiveSkill* skill) {
        return std::ranges::find(started, skill->OwnedFootballerInfo()) == started.end();
      });
    }
    PassiveSkill::ApplyAll(team.rules(), now, substitutes);
  };
  apply(team, opponent, mine, theirs, false);
  if (opponent) apply(*opponent, &team, theirs, mine, true);
}

}  // namespace game

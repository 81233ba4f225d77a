// Which of a side's tactics work.
#include <algorithm>

#include "game/models/cup_helper.h"
#include "game/team/team.h"

namespace game {
namespace {

using List = std::vector<EditTacticsSkill>;

bool EqualsTrigger(const TacticsSkillData& one, const TacticsSkillData& other) {
  return one.trigger_tactics_type == other.trigger_tactics_type &&
         one.trigger_attack_turn_type == other.trigger_attack_turn_type &&
         one.target_team_type == other.target_team_type && one.effect_type == other.effect_type;
}

// Calls `is_less` for every two that compete; whoever is less, works no more.
template <class F> void DropOut(List& list, const F& is_less) {
  for (auto& one : list)
    for (auto& other : list)
      if (&one != &other && one.enable && other.enable && EqualsTrigger(*one.tacticsSkill, *other.tacticsSkill) &&
          is_less(one, other))
        one.enable = false;
}

bool IsWeaker(const EditTacticsSkill& one, const EditTacticsSkill& other) {
  if (one.tacticsSkill->gain != other.tacticsSkill->gain) return one.tacticsSkill->gain < other.tacticsSkill->gain;
  return one.player->FootballerID() == other.player->FootballerID() && one.player->UserID() == other.player->UserID();
}

// Among equals: the higher footballer; of the same footballer, one's own, or who was borrowed first.
bool StandsBack(const Player& one, const Player& other, const std::vector<int>& lenders) {
  if (one.FootballerID() != other.FootballerID()) return one.FootballerID() < other.FootballerID();
  if (!one.IsHelper() || !other.IsHelper()) return one.IsHelper();
  auto place = [&](const Player& player) {
    auto found = std::ranges::find(lenders, player.UserID());
    return found == lenders.end() ? -1 : int(found - lenders.begin());
  };
  return place(one) > place(other);
}

std::string Signature(const List& list) {
  std::string signature;
  for (auto& [player, skill, enable, duplicate] : list) {
    if (duplicate) signature += "{" + std::to_string(skill->id) + "}";
    else if (enable) signature += "{" + std::to_string(skill->id) + ":" + player->mOwnedFootballerInfo.ToString() + "}";
  }
  return signature;
}

}  // namespace

void Team::UpdateActiveTacticsSkillList() {
  List list;
  for (Player* player : PlayersOnThePitch())
    for (int id : player->GetSkillDataIDList()) {
      auto* skill = rules_->skills.Find(id);
      if (!skill) continue;
      for (auto& tactic : rules_->tactics_skills)
        if (tactic.skill_primary_id == skill->skill_id) list.push_back({player, &tactic});
    }
  DropOut(list, IsWeaker);
  DropOut(list, [this](EditTacticsSkill& one, const EditTacticsSkill& other) {
    if (one.tacticsSkill->gain != other.tacticsSkill->gain) return false;
    return one.duplicate = StandsBack(*one.player, *other.player, mHelperUserIds);
  });
  std::ranges::stable_sort(list, {}, [](const EditTacticsSkill& one) {
    return std::pair(one.tacticsSkill->id, one.player->mOwnedFootballerInfo.userFootballerId);
  });

  std::string signature = Signature(list);
  if (tactics_signature_ != signature) IsUpdatedTacticsSkill = true;
  tactics_signature_ = std::move(signature);
  mEditTacticsSkillList = std::move(list);
}

std::vector<const TacticsSkillData*> Team::FindActiveTacticsSkillList(TacticsSkillData::TriggerTacticsType trigger,
                                                                      bool is_attacking, bool is_belonging) const {
  using Turn = TacticsSkillData::TriggerAttackTurnType;
  using Target = TacticsSkillData::TargetTeamType;
  std::vector<const TacticsSkillData*> found;
  for (auto& [player, skill, enable, duplicate] : mEditTacticsSkillList)
    if (enable && skill->trigger_tactics_type == trigger &&
        skill->trigger_attack_turn_type == (is_attacking ? Turn::OFFENCE : Turn::DEFENCE) &&
        skill->target_team_type == (is_belonging ? Target::MY_TEAM : Target::OPPONENT_TEAM))
      found.push_back(skill);
  return found;
}

}  // namespace game

#include "game/team/deck_power.h"

#include <numeric>

#include "game/models/owned_footballer_data.h"
#include "game/team/field_player.h"
#include "game/team/goal_keeper.h"

#pragma clang fp contract(off)   // shares are cut off: no processor may round otherwise than the others

namespace game {
namespace {

using Footballer = OwnedFootballerData;

const Footballer* Find(const OwnedFootballers& squad, const OwnedFootballerInfo& info) {
  auto found = squad.find(info);
  return found != squad.end() && found->second->dynamicData ? found->second.get() : nullptr;
}
const Footballer* Captain(const TeamData& deck, const OwnedFootballers& squad) {
  const int position = TeamData::RolePosition(deck.role_captain_num);
  if (position == TeamDefine::ROLE_NONE) return nullptr;
  return Find(squad, position == TeamDefine::ROLE_GK_POSITION_ID ? deck.goalKeeper : deck.fieldPlayers[position]);
}

FieldAbilities Abilities(const Footballer& footballer, const PassiveSkill& habit = {}) {
  const AbilityArray all = footballer.dynamicData->GetAbilityArray();
  FieldAbilities abilities;
  for (int i = 0; i < FieldPlayer::kCount; ++i) abilities[i] = habit.Boosted(all[i]);
  return abilities;
}
int Sum(const FieldPlayer::Bonuses& bonuses) { return std::accumulate(bonuses.begin(), bonuses.end(), 0); }

// A deck's field slots, behind which a keeper of this coaching stands.
struct Field {
  const Rules& rules;
  int formation_id, coaching;

  FieldPlayer::Bonuses Bonuses(const Footballer& who, int place, const PassiveSkill& habit = {}) const {
    const LastLine line{coaching, Formation::GetLastLineNum(formation_id - 1)};
    return GetBonuses(rules, Abilities(who, habit), place, who.commonData->GetPositionBonus(place), line);
  }
  int GetPositionBonusID(const Footballer& who, int slot) const {
    return BestPlace(rules, formation_id, slot, [&](int place) { return Sum(Bonuses(who, place)); });
  }
  int GetBonusTotalPoint(const Footballer& who, const PassiveSkill& habit, int slot, bool is_home_screen) const {
    const int place = is_home_screen ? GetPositionBonusID(who, slot)
                                     : rules.formations.Find(formation_id)->position_bonus[slot];
    return Sum(Bonuses(who, place, habit));
  }
  int GetApplyCaptaincyBonus(const Footballer& who, const PassiveSkill& habit, int place, int captaincy) const {
    const auto bonuses = Bonuses(who, place, habit);
    const int left = rules.FP_MAX_TACTICAL_BONUS - bonuses[FindForCaptaincy(Abilities(who), bonuses)];
    return std::clamp(captaincy, 0, std::max(left, 0));
  }
};

int CalcCaptaincyBonusForCaptainForTopScene(const Rules& rules, const Footballer* captain) {
  if (!captain) return 0;
  const int cap = rules.LevelCap(captain->commonData->rarity_id);
  return cap ? captain->commonData->talent_captaincy * std::min(captain->level, cap) / cap : 0;
}
bool IsCaptaincyBonusIsCoachingForTopScene(const Footballer& keeper, int captaincy) {
  const auto& now = *keeper.dynamicData;
  return captaincy > 0 && now.coarching > std::max({now.toughness, now.saving, now.jump, now.positioning, now.reaction});
}

}  // namespace

std::vector<PassiveSkill> PassiveSkillsOnThePitch(const Rules& rules, const TeamData& deck,
                                                  const OwnedFootballers& squad) {
  std::vector<Compatriot> people;
  std::vector<PassiveSkill> habits;
  for (auto& info : deck.PlayersOnThePitch())
    if (auto* footballer = Find(squad, info)) {
      people.push_back({info, footballer->commonData->nationality_id, footballer->SkillIds()});
      habits.emplace_back(rules, *footballer);
    }
  PassiveSkill::Skills all;
  for (auto& habit : habits) all.push_back(&habit);
  const auto friendships = FindFriendships(rules, people, deck.m_isUser);
  PassiveSkill::ApplyAll(rules, {.my_skills = &all, .my_formation_id = deck.formation_id,
                                 .is_player_team = deck.m_isUser, .my_boosts = &friendships});
  return habits;
}

namespace {

class Judge {
 public:
  Judge(const Rules& rules, const TeamData& deck, const OwnedFootballers& squad, bool is_home_screen)
      : squad_(squad), is_home_screen_(is_home_screen), habits_(PassiveSkillsOnThePitch(rules, deck, squad)),
        captain_(Captain(deck, squad)), captains_bonus_(CalcCaptaincyBonusForCaptainForTopScene(rules, captain_)),
        others_bonus_(int(rules.CAPTAINCY_FACTOR_FOR_OTHERS * float(captains_bonus_))),
        bare_field_{rules, deck.formation_id, CoachingOf(Find(squad, deck.goalKeeper))},
        field_{rules, deck.formation_id, bare_field_.coaching + CaptainsCoachingOf(Find(squad, deck.goalKeeper))} {}

  void Add(DeckPower& power, const OwnedFootballerInfo& info, int slot) const {
    auto* who = Find(squad_, info);
    if (!who) return;
    const PassiveSkill& habit = HabitOf(*who);
    power.parameter += who->GetTotal();
    power.boost += who->GetTotalBoost(habit);
    if (slot < TeamDefine::FIELD_PLAYER_NUM) power.bonus += FieldBonus(*who, habit, slot);
    else if (is_home_screen_) power.bonus += std::min(CaptaincyFor(*who), field_.rules.GK_MAX_TACTICAL_BONUS);
  }

 private:
  const PassiveSkill& HabitOf(const Footballer& who) const {
    return *std::ranges::find(habits_, who.OwnedFootballerInfo(), &PassiveSkill::OwnedFootballerInfo);
  }
  int CaptaincyFor(const Footballer& who) const { return &who == captain_ ? captains_bonus_ : others_bonus_; }
  int CoachingOf(const Footballer* keeper) const {
    return keeper ? HabitOf(*keeper).Boosted(keeper->dynamicData->coarching) : 0;
  }
  int CaptainsCoachingOf(const Footballer* keeper) const {
    const int captaincy = keeper && is_home_screen_ ? CaptaincyFor(*keeper) : 0;
    return keeper && IsCaptaincyBonusIsCoachingForTopScene(*keeper, captaincy) ? captaincy : 0;
  }
  int FieldBonus(const Footballer& who, const PassiveSkill& habit, int slot) const {
    const int bonus = field_.GetBonusTotalPoint(who, habit, slot, is_home_screen_);
    if (!is_home_screen_) return bonus;
    const int place = bare_field_.GetPositionBonusID(who, slot);
    return bonus + field_.GetApplyCaptaincyBonus(who, habit, place, CaptaincyFor(who));
  }

  const OwnedFootballers& squad_;
  const bool is_home_screen_;
  const std::vector<PassiveSkill> habits_;
  const Footballer* const captain_;
  const int captains_bonus_, others_bonus_;
  const Field bare_field_, field_;   // without and with what the captain adds to the keeper's coaching
};

}  // namespace

DeckPower GetPower(const Rules& rules, const TeamData& deck, const OwnedFootballers& squad, bool is_home_screen) {
  DeckPower power;
  if (!rules.formations.Find(deck.formation_id)) return power;
  const Judge judge(rules, deck, squad, is_home_screen);
  const auto eleven = deck.PlayersOnThePitch();
  for (int slot = 0; slot < int(eleven.size()); ++slot) judge.Add(power, eleven[slot], slot);
  return power;
}

bool LeavesBetterOut(const TeamData& deck, const OwnedFootballers& squad) {
  constexpr double kMuch = 1.1;
  const auto eleven = deck.PlayersOnThePitch();
  std::map<FootballerPositionType, int> weakest, best;   // of those who play, and of all others
  for (auto& [info, footballer] : squad) {
    if (!Find(squad, info)) continue;
    const bool plays = std::ranges::find(eleven, info) != eleven.end();
    const int total = footballer->GetTotal();
    int& known = (plays ? weakest : best).emplace(footballer->commonData->position_id, total).first->second;
    known = plays ? std::min(known, total) : std::max(known, total);
  }
  return std::ranges::any_of(weakest, [&](auto& line) { return best[line.first] > kMuch * line.second; });
}

}  // namespace game

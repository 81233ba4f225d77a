// Footballers who grow: bonus points, and items that bring experience, points back or another skill.
#include "proto/footballer.pb.h"
#include "proto/item.pb.h"
#include "server/bonus_points.h"
#include "server/clubs.h"
#include "server/growth.h"
#include "server/rewards.h"

namespace game::server {
namespace {

using footballer::UserFootballer;

struct Item {
  int id = 0, category = 0;
  FIELDS(id, category)
};
enum Category { Drink = 4, SecondThoughts = 500 };

template <class Stack> void Fill(Call& call, const Item& item, Stack& stack) {   // what is left of it
  stack.set_item_id(item.id);
  stack.set_category(item.category);
  stack.set_cnt(static_cast<int>(CountOf(call, item.id)));
}

// ---- bonus points

void AssignBonusPoints(Call& call, const footballer::AssignBonusPointsRequest& ask,
                       footballer::AssignBonusPointsResponse& reply) {
  const UserFootballer footballer = FindFootballer(call, ask.user_footballer().id());
  const AbilityArray added{ask.ability_finish(), ask.ability_heading(), ask.ability_control(), ask.ability_assist(),
                           ask.ability_vision(), ask.ability_deffense(), ask.ability_tackle(), ask.ability_kick_power(),
                           ask.ability_kick_accuracy(), ask.ability_speed(), ask.ability_toughness(),
                           ask.ability_stamina(), ask.ability_saving(), ask.ability_jump(), ask.ability_positioning(),
                           ask.ability_reaction(), ask.ability_coaching()};
  const ResultCode result = AddPoints(call, footballer, added);
  Require(result == ResultCode::Success, result, "points that he hasn't got, or can't take");
  *reply.mutable_user_footballer() = FindFootballer(call, footballer.id());
}

void ResetStatus(Call& call, const item::UseItemResetStatusRequest& ask, item::UseItemResetStatusResponse& reply) {
  const int64_t id = FindFootballer(call, ask.user_footballer().id()).id();
  MasterRow<Item> used;
  for (const Item& item : call.tables.All<Item>("items"))
    if (!used && item.category == SecondThoughts && CountOf(call, item.id) > 0)
      used = call.tables.Get<Item>("items", item.id);
  Require(used && TakeBackPoints(call, id) > 0 && TakeItem(call, used->id, 1), ResultCode::InvalidItemNotFound,
          "nothing to take back, or nothing that does it");
  Fill(call, *used, *reply.mutable_item());
  *reply.mutable_user_footballer() = FindFootballer(call, id);
}

// ---- drinks

struct Effect {
  int id = 0, item_id = 0, amount = 0;
  std::string target;
  FIELDS(id, item_id, amount, target)
};
int ExperienceOf(const Call& call, int item_id) {
  for (const Effect& effect : call.tables.All<Effect>("item_efficacy"))
    if (effect.item_id == item_id && effect.target == "experience") return effect.amount;
  return 0;
}
void GainExperience(Call& call, const item::UseItemExpGainRequest& ask, item::UseItemExpGainResponse& reply) {
  const int64_t id = FindFootballer(call, ask.user_footballer().id()).id();
  int64_t gained = 0;
  for (auto& drink : ask.items()) {
    auto item = call.tables.Get<Item>("items", drink.item_id());
    const int experience = item && item->category == Drink ? ExperienceOf(call, item->id) : 0;
    Require(experience > 0 && drink.cnt() > 0 && TakeItem(call, item->id, drink.cnt()), ResultCode::InvalidItemNotFound,
            "item " + std::to_string(drink.item_id()));
    gained += int64_t(experience) * drink.cnt();
    Fill(call, *item, *reply.add_items());
  }
  reply.set_exp(static_cast<int>(std::min<int64_t>(gained, INT32_MAX)));
  Learn(call, id, reply.exp());
  *reply.mutable_user_footballer() = FindFootballer(call, id);
}

// ---- another skill

struct Skill {
  int id = 0, skill_id = 0, level = 0, skill_type = 0, item_id = 0;
  FIELDS(id, skill_id, level, skill_type, item_id)
};
struct Card {
  int id = 0, position_id = 0;
  FIELDS(id, position_id)
};
struct Tier {
  int id = 0, skill_id = 0, tier_id = 0;
  FIELDS(id, skill_id, tier_id)
};
struct Cost {
  int id = 0, tier_id = 0, level = 0, cost = 0;
  FIELDS(id, tier_id, level, cost)
};
int CostOf(const Call& call, const Skill& skill) {   // in goal tokens; -1: it can't be had
  for (const Tier& tier : call.tables.All<Tier>("skill_tiers"))
    for (const Cost& cost : call.tables.All<Cost>("skill_tier_costs"))
      if (tier.skill_id == skill.skill_id && cost.tier_id == tier.tier_id && cost.level == skill.level) return cost.cost;
  return -1;
}
// A higher level of what he has in that place, or something that he can't do yet.
bool IsNewToHim(const Call& call, const UserFootballer& footballer, const Skill& skill, int slot) {
  const int known[] = {footballer.skill_id1(), footballer.skill_id2(), footballer.skill_id3(),
                       footballer.setplay_skill_id()};
  for (int i = 0; i < 4; ++i) {
    auto other = call.tables.Get<Skill>("skills", known[i]);
    if (other && other->skill_id == skill.skill_id && (i != slot || other->level >= skill.level)) return false;
  }
  return true;
}
void OverwriteSkill(Call& call, const item::UseItemOverwriteSkillRequest& ask,
                    item::UseItemOverwriteSkillResponse& reply) {
  static const std::string slots[] = {"skill_id1", "skill_id2", "skill_id3", "setplay_skill_id"};
  static const std::string balls[] = {"skill_ball_item_id1", "skill_ball_item_id2", "skill_ball_item_id3",
                                      "setplay_skill_ball_item_id"};
  const UserFootballer footballer = FindFootballer(call, ask.user_footballer().id());
  const int slot = static_cast<int>(std::ranges::find(slots, ask.target()) - slots);
  auto skill = call.tables.Get<Skill>("skills", ask.overwrite_skill_id());
  const bool keeps = call.tables.GetOrFirst<Card>("pc_footballers", footballer.footballer_id())->position_id == 4;
  Require(slot < 4 && skill && skill->skill_type == (keeps ? 2 : 1) && IsNewToHim(call, footballer, *skill, slot),
          ResultCode::UnknownError, "a skill that he can't take");
  const int cost = CostOf(call, *skill);
  const bool is_paid = cost >= 0 && TakeItem(call, skill->item_id, 1) &&
                       Pay(call, call.tables.Constant("GOAL_TOKEN_ITEM_ID"), cost);
  Require(is_paid, ResultCode::InvalidItemNotFound, "the item or its price is missing");
  call.db.Run("UPDATE footballers SET " + slots[slot] + " = ?, " + balls[slot] + " = 0 WHERE id = ?", skill->id,
              footballer.id());
  Fill(call, *call.tables.Get<Item>("items", skill->item_id), *reply.mutable_item());
  *reply.mutable_user_footballer() = FindFootballer(call, footballer.id());
}

const Service footballers("footballer.FootballerService", {{"AssignBonusPoints", AssignBonusPoints}});
const Service items("item.ItemService", {{"UseItemExpGain", GainExperience},
                                         {"UseItemResetStatus", ResetStatus},
                                         {"UseItemOverwriteSkill", OverwriteSkill}});

}  // namespace
}  // namespace game::server

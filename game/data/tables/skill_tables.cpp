/*
 * Finds skill rows, and what belongs to them, by scanning the loaded tables. Icon and overwrite
 * cost go through a tier: skill_id leads to a tier row, whose tier_id together with the skill's
 * level leads to the cost. Descriptions are put in catalogue order, and a place in it is turned
 * back into a skill id. A failed lookup gives null, nullopt, 0 or an empty text, so callers have
 * to expect these.
 */
#include "game/data/tables/skill_tables.h"

#include <algorithm>

#include "game/data/say.h"
#include "game/data/string_format.h"

namespace game {

MASTER_TABLE(SkillDataManager, .name = "skills", .by_language = true)
MASTER_TABLE(TacticsSkillDataManager, .name = "tactics_skills")
MASTER_TABLE(PassiveSkillDataManager, .name = "passive_skills", .by_language = true)
MASTER_TABLE(PassiveSkillPatternDataManager, .name = "passive_skill_patterns")
MASTER_TABLE(SkillTextsDataManager, .name = "skill_texts", .by_language = true, .id_field = "seq")
MASTER_TABLE(SkillLogicIdDataManager, .name = "skill_logics", .by_language = true)
MASTER_TABLE(SkillTierDataManager, .name = "skill_tiers")
MASTER_TABLE(SkillTierCostDataManager, .name = "skill_tier_costs")

MasterRow<SkillData> SkillDataManager::Get(int skill_id, int level) {
  // Compares the two columns, while GetFromSkillIdAndLevel relies on the id: skill 12 at level 3
  // is looked for there as 1203.
  return First([=](auto& row) { return row.skill_id == skill_id && row.level == level; });
}
std::vector<MasterRow<SkillData>> SkillDataManager::MakeList(int skill_id) {
  return Where([=](auto& row) { return row.skill_id == skill_id; });
}

std::string SkillData::ActivateRateStr() const {
  return Say("SKILL_ACTIVATE_RATE_FORMAT", possibility);
}
static MasterRow<SkillTierData> TierOf(const SkillData& skill) {
  // The first match in table order wins if a skill is listed in several tiers.
  for (auto& tier : SkillTierDataManager::AllDataToArray()) if (tier->skill_id == skill.skill_id) return tier;
  return nullptr;
}
std::optional<int> SkillData::IconType() const {
  auto tier = TierOf(*this);
  return tier ? std::optional(tier->icon_type) : std::nullopt;
}
std::optional<int> SkillData::OverwriteCost() const {
  auto tier = TierOf(*this);
  // Two ways to end without a cost: the skill has no tier, or its tier has no row for this level.
  auto cost = tier ? tier->Cost(level) : nullptr;
  return cost ? std::optional(cost->cost) : std::nullopt;
}

std::vector<MasterRow<TacticsSkillData>> TacticsSkillDataManager::FindData(int skill_id) {
  return Where([=](auto& row) { return row.skill_primary_id == skill_id; });
}

// ---- descriptions

void SkillTextsData::AfterSetup() { text = Utility::WithLineBreaks(text); }

std::vector<MasterRow<SkillTextsData>> SkillTextsDataManager::SortedAllDataToArray() {
  auto all = AllDataToArray();
  // The id settles equal seqs; the sort isn't stable, and IndexToSkillID needs the same order on
  // each call.
  std::ranges::sort(all, {}, [](auto& skill) { return std::pair(skill->seq, skill->id); });
  return all;
}
int SkillTextsDataManager::IndexToSkillID(int index) {
  const auto all = SortedAllDataToArray();
  // With three rows, 0 to 2 are valid, and -1 or 3 gives 0. Each call sorts the whole table again,
  // so don't loop over this for long lists.
  return index >= 0 && index < std::ssize(all) ? all[index]->id : 0;
}
MasterRow<SkillTextsData> SkillTextsDataManager::GetSkillTextsData(int id) {
  // Compares the id column itself because this table is keyed by seq.
  return First([=](auto& skill) { return skill.id == id; });
}
std::string SkillTextsDataManager::GetSkillName(int id) {
  auto skill = GetSkillTextsData(id);
  return skill ? skill->name : "";
}
std::string SkillTextsDataManager::GetSkillText(int id) {
  auto skill = GetSkillTextsData(id);
  return skill ? skill->text : "";
}

int SkillLogicIdDataManager::GetSeqFromID(int logic_id) {
  auto logic = Get(logic_id);
  return logic ? logic->seq : 0;
}

MasterRow<SkillTierCostData> SkillTierData::Cost(int level) const {
  auto costs = SkillTierCostDataManager::AllData();
  // The level must match exactly; there is no falling back to a lower one.
  for (auto& cost : costs) if (cost.tier_id == tier_id && cost.level == level) return costs.Share(cost);
  return nullptr;
}

}  // namespace game

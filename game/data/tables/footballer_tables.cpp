/*
 * Looks up what footballers and coaches are measured by: levels and bonus points for each rarity,
 * position bonuses, the order of coach items, badges, and who stands in for a footballer that a
 * region may not have. Most of it is a plain search through the rows by something other than their
 * id. The highest levels are worked out once after loading, while the sorted coach items are there
 * only after MakeSortItemList has run.
 */
#include "game/data/tables/footballer_tables.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/render/sprites.h"
#include "game/data/tables/region_tables.h"

namespace game {

MASTER_TABLE(FootballerLevelDataManager, .name = "footballer_levels")
MASTER_TABLE(MaxFootballerDataManager, .name = "max_footballers")
MASTER_TABLE(RarityDataManager, .name = "rarities")
MASTER_TABLE(LimitBreakDataManager, .name = "limit_breaks")
MASTER_TABLE(PositionBonusDataManager, .name = "position_bonuses")
MASTER_TABLE(CoachesDataManager, .name = "coaches")
MASTER_TABLE(SubstituteFootballerDataManager, .name = "substitute_footballers", .id_field = "")
MASTER_TABLE(PcFootballerSpecialtiesDataManager, .name = "pc_footballer_specialties")
MASTER_TABLE(AbilityAllocationDataManager, .name = "ability_allocations")

void FootballerLevelDataManager::AfterSetup() {
  m_groupMax = 0;
  const auto rows = HeldRows();
  for (auto& row : rows) m_groupMax = std::max(m_groupMax, row.rarity_id);
  // The rarity id is the index, so the first pass has to find the highest id before the second can
  // fill in levels. With rarities 1 and 3 there are four places, and 0 and 2 stay at level 0.
  m_levelMax.assign(m_groupMax + 1, 0);
  for (auto& row : rows)
    if (row.rarity_id >= 0) m_levelMax[row.rarity_id] = std::max(m_levelMax[row.rarity_id], row.level);
}
MasterRow<FootballerLevelData> FootballerLevelDataManager::Get(int group, int level) {
  auto found = First([=](auto& row) { return row.rarity_id == group && row.level == level; });
  // The caller still gets the empty result and has to test it; the warning only names the pair
  // that was missing.
  if (!found)
    engine::LogWarning("not found data. group=" + std::to_string(group) + " level=" + std::to_string(level));
  return found;
}
std::vector<MasterRow<FootballerLevelData>> FootballerLevelDataManager::MakeList(int group) {
  return Where([=](auto& row) { return row.rarity_id == group; });
}
int FootballerLevelDataManager::GetLevelMax(int rarity_id, int limit_break_number) {
  int highest = 0;
  const auto rows = AllData();
  for (auto& row : rows)
    if (row.rarity_id == rarity_id && row.limit_break_number == limit_break_number)
      highest = std::max(highest, row.level);
  // A pair without rows still gives level 1, never 0.
  return std::max(highest, 1);
}
int FootballerLevelDataManager::GetTotalBonusPoint(int rarity_id, int limit_level) {
  int points = 0;
  const auto rows = AllData();
  // The limit itself is left out: with 2, 3 and 4 points at levels 1, 2 and 3, a limit of 3 gives
  // 5, and -1 gives all 9.
  for (auto& row : rows)
    if (row.rarity_id == rarity_id && (limit_level == -1 || row.level < limit_level)) points += row.bonus_point;
  return points;
}

MasterRow<MaxFootballerData> MaxFootballerDataManager::GetFromFootballerId(int pc_footballer_id) {
  return First([=](auto& row) { return row.pc_footballer_id == pc_footballer_id; });
}

MasterRow<PositionBonusData> PositionBonusDataManager::GetConstantData(int position_id) {
  return First([=](auto& row) { return row.position_id == position_id; });
}
std::vector<MasterRow<PositionBonusData>> PositionBonusDataManager::GetBonusData(int position_id) {
  return Where([=](auto& row) { return row.position_id == position_id; });
}

MasterRow<CoachesData> CoachesDataManager::GetCoachFromItemID(int item_id) {
  return First([=](auto& row) { return row.item_id == item_id; });
}
void CoachesDataManager::MakeSortItemList() {
  // Without this a second call would add every item again.
  m_SortItemList.clear();
  // Groups the items by position first; coaches with a position outside 0 to 4 don't get into the
  // list.
  for (int position = 0; position <= 4; ++position) {
    auto coaches = Where([=](auto& row) { return row.position_id == position; });
    // The most experience comes first, and coaches with equal experience keep the order they were
    // found in.
    std::stable_sort(coaches.begin(), coaches.end(),
                     [](auto& a, auto& b) { return a->footballer_exp > b->footballer_exp; });
    for (auto& coach : coaches) m_SortItemList.push_back(coach->item_id);
  }
}

bool SubstituteFootballerData::IsOkRegionGroup(const std::vector<int>& groups) const {
  // Group 0 is public everywhere; another one must be among the groups of the region.
  return public_region_group == 0 || std::find(groups.begin(), groups.end(), public_region_group) != groups.end();
}
int SubstituteFootballerDataManager::Substitute(int pc_footballer_id, bool is_own) {
  auto row = First([=](auto& row) { return row.pc_footballer_id == pc_footballer_id; });
  // A footballer without a row is under no restriction and stays who he is.
  if (!row) return pc_footballer_id;
  std::vector<int> groups;
  for (auto& group : RegionGroupDataManager::GetFromRegionId(DataBasis::GetRegion()))
    groups.push_back(group->region_group);
  if (row->IsOkRegionGroup(groups)) return pc_footballer_id;
  // Reached only when the region doesn't fit. The player's own footballer is then replaced in any
  // case, another's only if the row forbids showing him: with can_display set, he keeps his own
  // id.
  return is_own || !row->can_display ? row->substitute_footballer_id : pc_footballer_id;
}

static const engine::Sprite* LoadBadge(const std::string& name) {
  return name.empty() ? nullptr
                      : engine::Sprites::Load(std::string(PcFootballerSpecialtiesData::FILE_PATH) + name);
}
const engine::Sprite* PcFootballerSpecialtiesData::LoadShortIcon() const { return LoadBadge(short_name_base_image); }
const engine::Sprite* PcFootballerSpecialtiesData::LoadFullIcon() const { return LoadBadge(full_name_base_image); }

int PcFootballerSpecialtiesDataManager::ComparePriority(const PcFootballerSpecialtiesData* one,
                                                        const PcFootballerSpecialtiesData* other) {
  // Positive when the first has the lower seq: 2 against 5 gives 3. A missing one counts as seq 0.
  return (other ? other->seq : 0) - (one ? one->seq : 0);
}

}  // namespace game

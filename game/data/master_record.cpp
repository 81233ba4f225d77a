/*
 * Answers whether a master row suits the player's region, by looking up the groups that the saved
 * region belongs to, and parses date columns once.
 */
#include "game/data/master_record.h"

#include <algorithm>

#include "game/data/date_text.h"
#include "game/data/tables/region_tables.h"
#include "game/save/save_data.h"

namespace game {

int DataBasis::GetRegion() { return SaveDataManager::Data().region_id; }
std::vector<MasterRow<RegionGroupData>> DataBasis::GetRegionGroup() {
  return RegionGroupDataManager::GetFromRegionId(GetRegion());
}

bool DataBasisRegionGroup::IsOkRegionGroup() const {
  if (region_group == 0) return true;
  auto groups = GetRegionGroup();
  return std::any_of(groups.begin(), groups.end(), [&](auto& group) { return group->region_group == region_group; });
}

int64_t GetCachedDateTime(std::optional<int64_t>& slot, std::string_view text) {
  // A text that can't be parsed fills the slot too, with kNoDateTime, so it isn't tried again.
  if (!slot) slot = ParseDateTime(text).value_or(kNoDateTime);
  return *slot;
}

}  // namespace game

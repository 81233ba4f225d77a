/*
 * Spends free points one by one, each on an ability drawn by weight from a sequence seeded with
 * footballer_id, until the points run out or no ability has room; the footballer himself stays
 * unchanged.
 */
#include "game/models/player_ability_allocator.h"

#include <algorithm>
#include <numeric>

namespace game {

// Keepers have row kPlaces + 1; others take their best place counted from 1, the lowest on a tie.
static int AllocationRow(const CommonFootballerData& row) {
  if (row.IsGoalKeeper()) return CommonFootballerData::kPlaces + 1;
  int best = 0;
  for (int place = 1; place < CommonFootballerData::kPlaces; ++place)
    if (row.GetPositionBonus(place) > row.GetPositionBonus(best)) best = place;
  return best + 1;
}

// The first ability whose running sum of weights is above the draw.
static int Pick(const AbilityArray& weights, uint32_t drawn) {
  // The sum must be above zero. With weights 2, 0, 3 a draw of 7 gives 7 % 5 = 2, which passes the
  // first two and picks index 2.
  uint32_t place = drawn % uint32_t(std::accumulate(weights.begin(), weights.end(), 0));
  int picked = 0;
  while (place >= uint32_t(weights[picked])) place -= weights[picked++];
  return picked;
}

std::optional<AbilityArray> PlayerAbilityAllocator::CalcAbilityAllocation(const OwnedFootballerData* footballer,
                                                                          bool to_max_level) {
  if (!footballer || !footballer->commonData) return std::nullopt;
  if (!to_max_level && footballer->ability_bonus_point == 0) return std::nullopt;
  const OwnedFootballerData& f = *footballer;
  const int most = f.GetMaxAllocatableAbility(), all = f.GetParamTotal(), allocated = all - f.ability_bonus_point;
  // With 500 in all, 20 of them free and 560 at most, allocated is 480 and points 20, or 80 with
  // to_max_level.
  const int points = f.ability_bonus_point + (to_max_level ? most - all : 0);

  AbilityArray more{};
  const auto asked = AbilityAllocationDataManager::Get(AllocationRow(*f.commonData));
  const auto rarity = f.commonData->GetRarityData();
  if (!asked || !rarity) return more;
  AbilityArray weights = asked->GetAbilityArray();
  const AbilityArray own = f.GetAbilityArray();
  Utility::Xorshift::Sequence draws{uint32_t(f.footballer_id) + Utility::Xorshift::RANDOM_DEFAULT_SEED};
  // One draw is skipped per allocated point, so the next ones continue the sequence instead of
  // repeating its start.
  for (int i = 0; i < allocated; ++i) draws.Rand();   // those of the points before
  for (int point = allocated; point < std::min(allocated + points, most); ++point) {
    // A full ability loses its weight for the rest of the loop. Once no weight is left, the break
    // keeps Pick from dividing by zero.
    for (int i = 0; i < kAbilities; ++i) if (own[i] + more[i] >= rarity->ability_cap) weights[i] = 0;
    if (std::ranges::all_of(weights, [](int weight) { return weight <= 0; })) break;
    ++more[Pick(weights, draws.Rand())];
  }
  return more;
}

}  // namespace game

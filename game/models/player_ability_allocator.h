#pragma once
// Proposes where a footballer's free ability points should go: by what his best place on the field asks for, and for
// each footballer always the same.
#include <optional>

#include "game/models/owned_footballer_data.h"

namespace game {

struct PlayerAbilityAllocator {
  // The points by ability, on top of those that he has allocated. With `to_max_level`, also those that his last level will
  // have brought. None when there is nothing to allocate. What no ability can take stays free.
  static std::optional<AbilityArray> CalcAbilityAllocation(const OwnedFootballerData* footballer, bool to_max_level);
};

}  // namespace game

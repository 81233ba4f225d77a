#pragma once
// From the client's kits to those of other clubs and back, and from the servers' seconds to the clock on the wall.
#include "game/data/date_text.h"
#include "game/data/tables/uniform_item_set.h"

namespace game {

struct DataConversionUtility {   // without a kit: an empty one
  static FieldUniformItems ToFieldUniformItems(const UniformItemSet* set) { return {set ? *set : UniformItemSet{}}; }
  static KeeperUniformItems ToKeeperUniformItems(const UniformItemSet* set) { return {set ? *set : UniformItemSet{}}; }
  static UniformItemSet ToUniformItemSet(const UniformItemSet* items) { return items ? *items : UniformItemSet{}; }
  // Seconds since 1970, as this device's clock shows them.
  static int64_t UnixTimeToDateTime(int64_t seconds) { return LocalTimeZone::ConvertToLocalTime(seconds); }
};

}  // namespace game

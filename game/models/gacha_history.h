#pragma once
// A line of what scouts have brought home.
#include <string>

#include "engine/core/field_list.h"

namespace game {

struct GachaHistory {
  int GachaScheduleId = 0, Step = 0, TargetType = 0, TargetValue = 0, Cnt = 0, CostType = 0, CostValue = 0;
  int TicketItemId = 0, TicketValue = 0;
  std::string Created;   // in UTC
  FIELDS(GachaScheduleId, Step, TargetType, TargetValue, Cnt, CostType, CostValue, TicketItemId, TicketValue, Created)
};

}  // namespace game

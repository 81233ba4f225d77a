#pragma once
// A place abroad, and who trains there.
#include <cstdint>
#include <string>

#include "engine/core/fields.h"

namespace game {

struct UserAbroad {
  int abroad_slot = 0;
  int64_t user_footballer_id = 0;
  int abroad_training_id = 0;
  std::string abroad_end_time;
  bool ad_available = false;   // an advert shortens the stay
  FIELDS(abroad_slot, user_footballer_id, abroad_training_id, abroad_end_time, ad_available)
};

}  // namespace game

#pragma once
// Before a match or an entry: may the player's side take part? When it may not, a dialog tells him why.
#include <optional>

#include "engine/core/callback.h"

namespace game {

struct LimitCheck {
  std::optional<int> pvp_schedule_id;   // none: a competition that any side may play in
  bool is_entry = false;                // it is about entering, not about a match
  bool is_club_level_checked = true;
};
bool IsLimitCheck(const LimitCheck& check, engine::Callback<void()> when_read = {});

}  // namespace game

#pragma once
// A footballer whom another club lends for a match.
#include "game/models/cups.h"
#include "game/models/other_user.h"

namespace game {

struct LentFootballer {
  std::optional<OtherUser> other_user;   // who lends him
  std::optional<CupResult> cup_result;   // how that club stands in the cup; guilds don't tell
  std::optional<OwnedFootballerData> user_footballer;
  FIELDS(other_user, engine::MayLack(cup_result), user_footballer)
};

}  // namespace game

#pragma once
// A club's footballers and decks as the older requests have them.
#include <vector>

#include "game/models/item_stack.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/team_data.h"
#include "game/models/user_badges.h"
#include "server/call.h"

namespace game::server {

std::vector<OwnedFootballerData> SquadRecords(const Call& call);
std::vector<OwnedFootballerData> ClubHouseRecords(const Call& call);
std::vector<TeamData> DeckRecords(const Call& call);
std::vector<ItemStack> ItemRecords(const Call& call);
UserBadges ReadBadges(Call& call);   // what waits for the player

// The reply of whatever changes footballers: all that the squad is now.
struct ClubRecords {
  std::vector<TeamData> user_teams;
  std::vector<OwnedFootballerData> user_footballers;
  FIELDS(user_teams, user_footballers)
  void Fill(const Call& call) { user_teams = DeckRecords(call), user_footballers = SquadRecords(call); }
};

}  // namespace game::server

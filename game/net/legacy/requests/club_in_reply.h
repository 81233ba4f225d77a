#pragma once
// A club's footballers, decks and formations, as replies of the older kind bring them. None: the reply says that nothing
// has changed. What is there replaces all that the session has.
#include <optional>
#include <vector>

#include "game/models/other_user.h"
#include "game/models/team_data.h"
#include "game/net/legacy/body.h"

namespace game {

// user_id: whose they are; 0: the player's. Throws std::runtime_error when one comes twice.
std::optional<OwnedFootballers> ReadFootballers(const Network::Reply& reply, int user_id = 0);
std::shared_ptr<OwnedFootballerData> ReadFootballer(const Network::Reply& reply);   // one; none: nobody
std::optional<std::vector<TeamData>> ReadDecks(const Network::Reply& reply, bool is_own = true);
std::vector<int> ReadFormations(const Network::Reply& reply);

void SetOwner(OwnedFootballerData& footballer, int user_id);   // 0: the player
int OwnerOf(const std::optional<OtherUser>& club);             // never the player

}  // namespace game

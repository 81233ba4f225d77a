#pragma once
// Clubs as their opponents see them in the older requests: who they are, the main deck, and its footballers.
#include "game/models/lent_footballer.h"
#include "game/net/legacy/requests/opponents.h"
#include "server/call.h"

namespace user { class OtherUser; }

namespace game::server {

enum OpponentKind { ClubOfTables = 1, ClubOfPlayer = 2 };

OtherUser ReadOtherUser(const Call& call, int user);                 // another player's club; nameless once it has left the game
Opponent OpponentOfPlayer(const Call& call, int user);
std::optional<LentFootballer> LentBy(const Call& call, int user);    // its helper, to friends
OtherUser ReadRival(const Call& call, int npc_club);
// The places of its deck name cards, since nobody owns these footballers: clients make them from the tables.
Opponent OpponentOfTables(const Call& call, int npc_club);
void CopyFrom(user::OtherUser& message, const OtherUser& club);        // for the newer requests

}  // namespace game::server

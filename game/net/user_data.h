#pragma once
// How the server's record of a club becomes the client's.
#include "game/models/user_data.h"

namespace common { class UserData; }

namespace game {

// What the record lacks (guild, raids, boosts) stays as it was. The region of the nationality stands in for a missing
// one.
void CopyFrom(UserData& user, const common::UserData& record);
void CopyPlain(UserData& user, const common::UserData& record);   // only what asks no table, on any thread

}  // namespace game

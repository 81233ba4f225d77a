#pragma once
// What clubs may be called.
#include <string>

#include "server/call.h"

namespace game::server {

void CheckClubName(const Call& call, const std::string& name);        // refuses it with the code that the game explains
void CheckShortClubName(const Call& call, const std::string& name);   // three capital letters or digits at most
// None is the name that he was born with.
bool MayBeFootballersName(const Call& call, const std::string& name);

}  // namespace game::server

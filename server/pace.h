#pragma once
// How fast match points come back, and how many fit in: the tables say it, and may say something else after an update.
#include "server/call.h"

namespace game::server {

// Once, at the server's start. After a change, clubs keep what the old pace has given back to them.
void AdoptPace(Call& call);

}  // namespace game::server

#pragma once
// What this device keeps of a club that is played elsewhere from now on. The next one has its own places, matches and
// tournaments, and may have lived here before.
namespace game {

void ForgetClub();   // its caller saves

}  // namespace game

#pragma once
// A club's presents: they wait until they are received, or until they have waited too long and are gone.
#include <vector>

#include "server/call.h"

namespace game::server {

struct Present {
  int64_t id = 0, created_at = 0, received_at = 0;   // seconds since 1970; received_at 0: it waits
  int reason = 0, target_type = 0, target_value = 0, cnt = 0, tournament = 0, place = 0;
  int64_t ends_at = 0;                               // 0: never

  bool Waits() const { return !received_at; }
};
std::vector<Present> ReadMailbox(const Call& call);   // those that wait, the newest first
// What was received, the newest first: over the years there are thousands.
std::vector<Present> ReadReceived(const Call& call, int from, int count);
int CountReceived(const Call& call);

}  // namespace game::server

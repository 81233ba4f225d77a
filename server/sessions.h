#pragma once
// Sessions: who is calling. They end by themselves after a day.
#include <string>

#include "server/call.h"

namespace game::server {

std::string OpenSession(Call& call, int user);   // its id; call.user is set
int UserOfSession(const Call& call, const std::string& session_id);   // 0: it has ended, or never was
void EndAllSessions(State& state);

}  // namespace game::server

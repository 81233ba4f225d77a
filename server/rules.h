#pragma once
// The rules of sides and matches, from the server's own tables.
#include "game/team/rules.h"
#include "server/state.h"

namespace game::server {

RulesPtr ReadRules(const Tables& tables);   // throws std::runtime_error when a table or a constant is missing
RulesPtr RulesOf(State& state);             // the same, read once; for any thread

}  // namespace game::server

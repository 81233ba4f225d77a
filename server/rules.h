#pragma once
// The rules of sides and matches, from the server's own tables.
#include "game/team/rules.h"
#include "server/tables.h"

namespace game::server {

RulesPtr ReadRules(const Tables& tables);   // throws std::runtime_error when a table or a constant is missing

}  // namespace game::server

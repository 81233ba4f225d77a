#pragma once
// Clubs of the tables as sides on the pitch: against them, for them, and among themselves the server plays.
#include "game/team/npc_clubs.h"
#include "game/team/team.h"
#include "server/tables.h"

namespace game::server {

// As a league wants it to be. Throws std::runtime_error for a club that the tables lack, or one with footballers whom
// they lack.
std::shared_ptr<Team> MakeRival(const Tables& tables, const RulesPtr& rules, const OpponentGameNpcClubId& club);

}  // namespace game::server

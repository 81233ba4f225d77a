#pragma once
// Clubs of the tables as sides on the pitch: against them, for them, and among themselves the server plays.
#include "game/team/team.h"
#include "server/tables.h"

namespace game::server {

// How strong a league wants one.
struct RivalStrength {
  int club_power = 0;   // what the abilities of the eleven sum up to; 0: what they do
  int skill1_level = 0, skill2_level = 0, skill3_level = 0, setplay_skill_level = 0;   // 0: as they have learnt them
  int seed = 0;             // of what that leaves open, as phones have it; 0: the club's number
  FIELDS(club_power, skill1_level, skill2_level, skill3_level, setplay_skill_level)
};

// As it is before a match where this group of field effects holds; 0: none.
// Throws std::runtime_error for a club with footballers whom the tables lack.
std::shared_ptr<Team> MakeRival(const Tables& tables, const RulesPtr& rules, int npc_club_id, const RivalStrength& strength = {},
                                int field_effects = 0);

}  // namespace game::server

#pragma once
// Guilds: who belongs to which, and what each may do there.
#include "game/models/guild.h"
#include "server/call.h"

namespace game::server {

enum class Role { Member, SubMaster, Master };

struct Membership {
  int guild = 0;   // 0: the club belongs to none
  Role role = Role::Member;
};
Membership MembershipOf(const Call& call, int user);
int OwnGuild(const Call& call);                       // refuses a club without one
int GuildThatItLeads(const Call& call);               // refuses everybody but masters and their deputies
Guild ReadGuild(const Call& call, int guild);         // refuses a number that no guild has
std::vector<int> MembersOf(const Call& call, int guild);   // the master first

}  // namespace game::server

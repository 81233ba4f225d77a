#pragma once
// Guilds: who belongs to which, and what each may do there.
#include "game/models/guild.h"
#include "server/notices.h"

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
void TellMembers(const Call& call, int guild, const News& news, int but = 0);   // all, or all but one

void LeaveGuild(Call& call, int user);                // if it has one, which goes with its last member
void TellOfWeeks(const Call& call);                   // in cups that are over: prizes wait for the club
void SendPrizesOfWeeks(const Call& call, int user);   // in cups that are over, for which the club hasn't come yet

// Its diary. A line needs its type, and what that tells of: a club, or values.
void Log(Call& call, int guild, const GuildNotice& notice);
bool LogOnce(Call& call, int guild, GuildNoticeType type, int about, int value = 0);   // false: it tells of that already
std::vector<GuildNotice> ReadLog(const Call& call, int guild, int limit, int offset);   // the newest first
int LengthOfLog(const Call& call, int guild);
void AwardTrophies(Call& call, int guild);            // for what it has achieved since somebody last looked

}  // namespace game::server

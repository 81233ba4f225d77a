#include "server/guilds.h"

#include "engine/core/json.h"
#include "server/command.h"

namespace game::server {

Membership MembershipOf(const Call& call, int user) {
  Rows rows = call.db.Ask("SELECT guild_id, role FROM guild_members WHERE user_id = ?", user);
  if (!rows.Next()) return {};
  return {static_cast<int>(rows.Int(0)), static_cast<Role>(rows.Int(1))};
}
int OwnGuild(const Call& call) {
  const int guild = MembershipOf(call, call.user).guild;
  Require(guild != 0, StatusCode::GUILD_NOT_BELONG, "it has no guild");
  return guild;
}
int GuildThatItLeads(const Call& call) {
  const int guild = OwnGuild(call);
  Require(MembershipOf(call, call.user).role != Role::Member, StatusCode::REQUIREMENTS, "only who leads may do that");
  return guild;
}

std::vector<int> MembersOf(const Call& call, int guild) {
  std::vector<int> members;
  Rows rows = call.db.Ask("SELECT user_id FROM guild_members WHERE guild_id = ? ORDER BY role DESC, joined_at", guild);
  while (rows.Next()) members.push_back(static_cast<int>(rows.Int()));
  return members;
}

static void NameLeaders(const Call& call, Guild& guild) {
  Rows leaders = call.db.Ask("SELECT id, club_name, short_club_name FROM guild_members JOIN users ON id = user_id "
                             "WHERE guild_id = ? AND role > 0 ORDER BY role DESC, joined_at", guild.guild_id);
  const std::tuple<int&, std::string&, std::string&> places[] = {
      {guild.master_user_id, guild.master_club_name, guild.master_short_club_name},
      {guild.sub_master1_user_id, guild.sub_master1_club_name, guild.sub_master1_short_club_name},
      {guild.sub_master2_user_id, guild.sub_master2_club_name, guild.sub_master2_short_club_name}};
  for (auto [id, name, short_name] : places) {
    const bool is_there = leaders.Next();
    id = is_there ? static_cast<int>(leaders.Int(0)) : 0;
    name = is_there ? leaders.Text(1) : "", short_name = is_there ? leaders.Text(2) : "";
  }
}
Guild ReadGuild(const Call& call, int id) {
  Rows rows = call.db.Ask("SELECT record, name FROM guilds WHERE id = ?", id);
  Require(rows.Next(), StatusCode::GUILD_NOT_FOUND, "no such guild");
  Guild guild;
  engine::FromJson(rows.Text(0), guild);
  guild.guild_id = id;
  guild.guild_search_no = 500000 + id;
  guild.guild_name = rows.Text(1);
  guild.guild_member_count = static_cast<int>(MembersOf(call, id).size());
  NameLeaders(call, guild);
  return guild;
}

}  // namespace game::server

#include "server/guilds.h"

#include "engine/core/json.h"
#include "server/command.h"
#include "server/progress.h"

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

void TellMembers(const Call& call, int guild, const News& news, int but) {
  for (int member : MembersOf(call, guild)) if (member != but) Notify(call, member, news);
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

// ---- its diary

static std::optional<int> Value(const Rows& rows, int column) {   // 0: the line tells of none
  const int value = static_cast<int>(rows.Int(column));
  return value ? std::optional(value) : std::nullopt;
}

static std::string NameOfClub(const Call& call, int user) {
  Rows club = call.db.Ask("SELECT club_name FROM users WHERE id = ?", user);
  return club.Next() ? club.Text() : "";
}
void Log(Call& call, int guild, const GuildNotice& notice) {
  call.db.Run("INSERT INTO guild_log(guild_id, type, user_id, club_name, value1, value2, written_at) "
              "VALUES(?, ?, ?, ?, ?, ?, ?)", guild, notice.guild_notice_type, notice.target_user_id, NameOfClub(call, notice.target_user_id),
              notice.guild_target_value1.value_or(0), notice.guild_target_value2.value_or(0), call.now);
}
bool LogOnce(Call& call, int guild, GuildNoticeType type, int about, int value) {
  const bool is_told = call.db.Number("SELECT 1 FROM guild_log WHERE guild_id = ? AND type = ? AND value1 = ?", guild,
                                      int(type), about);
  if (!is_told) Log(call, guild, {.guild_notice_type = int(type), .guild_target_value1 = about, .guild_target_value2 = value});
  return !is_told;
}
std::vector<GuildNotice> ReadLog(const Call& call, int guild, int limit, int offset) {
  std::vector<GuildNotice> notices;
  Rows rows = call.db.Ask("SELECT type, user_id, club_name, value1, value2, written_at FROM guild_log WHERE guild_id = ? "
                          "ORDER BY id DESC LIMIT ? OFFSET ?", guild, limit, offset);
  while (rows.Next())
    notices.push_back({.guild_notice_type = static_cast<int>(rows.Int(0)), .target_user_id = static_cast<int>(rows.Int(1)),
                       .target_club_name = rows.Text(2), .guild_id = guild, .guild_target_value1 = Value(rows, 3),
                       .guild_target_value2 = Value(rows, 4), .display_date = TimeText(rows.Int(5))});
  return notices;
}
int LengthOfLog(const Call& call, int guild) {
  return static_cast<int>(call.db.Number("SELECT count(*) FROM guild_log WHERE guild_id = ?", guild));
}

// Whoever leads leaves the chair to the deputy, or to the oldest member.
void LeaveGuild(Call& call, int user) {
  const Membership left = MembershipOf(call, user);
  if (!left.guild) return;
  SendPrizesOfWeeks(call, user);
  Log(call, left.guild, {.guild_notice_type = int(GuildNoticeType::LEAVE), .target_user_id = user});
  call.db.Run("DELETE FROM guild_members WHERE user_id = ?", user);
  const std::vector<int> others = MembersOf(call, left.guild);
  if (others.empty()) return (void)call.db.Run("DELETE FROM guilds WHERE id = ?", left.guild);
  const std::string name = ReadGuild(call, left.guild).guild_name;
  TellMembers(call, left.guild, {.type = "NOTICE_TYPE_GUILD_CANCEL", .value = user, .club = NameOfClub(call, user), .guild = name});
  if (left.role != Role::Master) return;
  call.db.Run("UPDATE guild_members SET role = ? WHERE user_id = ?", int(Role::Master), others.front());
  Log(call, left.guild, {.guild_notice_type = int(GuildNoticeType::MASTER_APPOINTED), .target_user_id = others.front()});
  Notify(call, others.front(), {.type = "NOTICE_TYPE_GUILD_APP_MASTER", .value = left.guild, .guild = name});
}

// ---- its trophies

namespace {

struct Achievement {
  int id = 0, guild_achievement_type = 0, value1 = 0;
  FIELDS(id, guild_achievement_type, value1)
};
enum Kind { Members = 1, Matches = 2, PointsInCups = 3, BestPlace = 4, Days = 6 };   // 5 is about presents

std::optional<int64_t> Reached(const Call& call, int guild, int kind) {
  switch (kind) {
    case Members: return MembersOf(call, guild).size();
    case Matches:
      return call.db.Number("SELECT count(*) FROM matches JOIN guild_members USING(user_id) "
                            "WHERE guild_id = ? AND created_at >= joined_at AND whole_match != ''", guild);
    case PointsInCups:
      return call.db.Number("SELECT sum(json_extract(record, '$.result.week_total_point')) FROM progress "
                            "JOIN guild_members USING(user_id) WHERE guild_id = ? AND kind = ?", guild, int(Progress::GuildCup));
    case BestPlace: {   // told as below 0, so that more is better here too
      const int64_t place = call.db.Number("SELECT min(value2) FROM guild_log WHERE guild_id = ? AND type = ?", guild,
                                           int(GuildNoticeType::GUILD_CUP_RESULT));
      return place ? std::optional(-place) : std::nullopt;
    }
    case Days: return (call.now - call.db.Number("SELECT created_at FROM guilds WHERE id = ?", guild)) / (24 * 3600);
    default: return std::nullopt;
  }
}

}  // namespace

void AwardTrophies(Call& call, int guild) {
  for (const Achievement& trophy : call.tables.All<Achievement>("guild_achievements")) {
    const int kind = trophy.guild_achievement_type;
    const auto reached = Reached(call, guild, kind);
    if (!reached || *reached < (kind == BestPlace ? -trophy.value1 : trophy.value1)) continue;
    LogOnce(call, guild, GuildNoticeType::ACHIEVEMENT, trophy.id);
  }
}

}  // namespace game::server

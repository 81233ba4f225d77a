// Guilds in the older way: founding and leading one, and the two ways into it.
#include "engine/core/json.h"
#include "server/command.h"
#include "server/guilds.h"
#include "server/names.h"
#include "server/notices.h"
#include "server/opponents.h"

namespace game::server {
namespace {

enum Side { ByClub, ByGuild };   // who has proposed that a club joins

std::string NameOf(const Call& call, int user) {   // refuses whoever has founded none yet: others couldn't play against him
  Rows rows = call.db.Ask("SELECT club_name FROM users WHERE id = ? AND club_name != ''", user);
  Require(rows.Next(), StatusCode::USER_NOT_FOUND, "no such club");
  return rows.Text();
}
void LogOf(Call& call, int guild, GuildNoticeType type, int user) {
  Log(call, guild, {.guild_notice_type = static_cast<int>(type), .target_user_id = user});
}
void Admit(Call& call, int guild, int user, Role role) {
  Require(!MembershipOf(call, user).guild, StatusCode::GUILD_ALREADY_BELONGS, "it has a guild");
  const size_t most = call.tables.Constant("MAX_GUILD_USER");
  Require(MembersOf(call, guild).size() < most, StatusCode::GUILD_LIMIT_JOIN, "all chairs are taken");
  call.db.Run("INSERT INTO guild_members(user_id, guild_id, role, joined_at) VALUES(?, ?, ?, ?)", user, guild, int(role),
              call.now);
  call.db.Run("DELETE FROM guild_proposals WHERE user_id = ?", user);
  LogOf(call, guild, GuildNoticeType::ADMISSION, user);
  TellMembers(call, guild, {.type = "NOTICE_TYPE_GUILD_JOIN", .value = user, .club = NameOf(call, user),
                            .guild = ReadGuild(call, guild).guild_name}, user);
  AwardTrophies(call, guild);
}

// ---- a guild

struct Founding {
  std::string guild_name, guild_comment;
  std::optional<FieldGuildUniformItems> field_guild_uniform_items;
  std::optional<KeeperGuildUniformItems> keeper_guild_uniform_items;
  int nationality_id = 0, language_id = 0, guild_emblem_guild_item_id = 0, guild_stance_id = 0;
  FIELDS(guild_name, guild_comment, field_guild_uniform_items, keeper_guild_uniform_items, nationality_id, language_id,
         guild_emblem_guild_item_id, guild_stance_id)
};
void CheckGuild(const Call& call, const Guild& guild) {
  Require(guild.guild_comment.size() <= 600, StatusCode::INVALID_REQUEST_PARAMETER, "a long comment");
  const bool has_emblem = call.tables.Has("guild_items", guild.guild_emblem_guild_item_id);
  Require(has_emblem, StatusCode::GUILD_ITEM_NOT_FOUND, "no such emblem");
}
void GuildSignUp(Call& call, const Founding& ask, Nothing&) {
  Require(!MembershipOf(call, call.user).guild, StatusCode::GUILD_ALREADY_BELONGS, "it has a guild");
  CheckClubName(call, ask.guild_name);
  const bool is_taken = call.db.Number("SELECT 1 FROM guilds WHERE name = ?", ask.guild_name);
  Require(!is_taken, StatusCode::GUILD_NAME_OVERLAP, "another guild has this name");
  Guild guild;
  guild.field_guild_uniform_items = ask.field_guild_uniform_items;
  guild.keeper_guild_uniform_items = ask.keeper_guild_uniform_items;
  guild.nationality_id = ask.nationality_id, guild.language_id = ask.language_id, guild.division_id = 1;
  guild.guild_emblem_guild_item_id = ask.guild_emblem_guild_item_id, guild.guild_stance_id = ask.guild_stance_id;
  guild.guild_comment = ask.guild_comment;
  CheckGuild(call, guild);
  call.db.Run("INSERT INTO guilds(name, record, created_at) VALUES(?, ?, ?)", ask.guild_name, engine::ToJson(guild),
              call.now);
  const int id = static_cast<int>(call.db.Number("SELECT id FROM guilds WHERE name = ?", ask.guild_name));
  Admit(call, id, call.user, Role::Master);
}

struct WhichGuild {
  int guild_id = 0;
  FIELDS(guild_id)
};
struct GuildReply {
  std::optional<Guild> guild;
  int guild_inviting_count = 0;
  std::optional<int> current_guild_cup_schedule_id;
  std::optional<GuildCupResult> current_guild_cup_result;
  std::vector<GuildNotice> guild_notices;
  int total_count = 0;
  FIELDS(guild, guild_inviting_count, current_guild_cup_schedule_id, current_guild_cup_result, guild_notices, total_count)
};
void GetGuild(Call& call, const WhichGuild& ask, GuildReply& reply) {
  const int guild = ask.guild_id ? ask.guild_id : OwnGuild(call);
  reply.guild = ReadGuild(call, guild);
  reply.guild_inviting_count = static_cast<int>(call.db.Number(
      "SELECT count(*) FROM guild_proposals WHERE guild_id = ? AND by_guild = ?", guild, int(ByClub)));
  AwardTrophies(call, guild);
  reply.guild_notices = ReadLog(call, guild, call.tables.Constant("GET_GUILD_NOTICE_NUMBER"), 0);
  reply.total_count = LengthOfLog(call, guild);
}

struct Page : WhichGuild {
  int limit = 0, offset = 0;
  FIELDS_AFTER(WhichGuild, limit, offset)
};
struct Diary {
  std::vector<GuildNotice> guild_notice;
  int total_count = 0;
  FIELDS(guild_notice, total_count)
};
void GetGuildNotices(Call& call, const Page& ask, Diary& reply) {
  const int guild = ask.guild_id ? ask.guild_id : OwnGuild(call);
  ReadGuild(call, guild);
  reply.guild_notice = ReadLog(call, guild, std::clamp(ask.limit, 0, 100), std::max(0, ask.offset));
  reply.total_count = LengthOfLog(call, guild);
}

struct Changes {
  std::optional<FieldGuildUniformItems> field_guild_uniform_items;
  std::optional<KeeperGuildUniformItems> keeper_guild_uniform_items;
  std::optional<int> nationality_id, language_id, guild_emblem_guild_item_id, guild_stance_id;
  std::optional<std::string> guild_comment;
  std::optional<int> master_user_id, sub_master1_user_id, sub_master2_user_id;
  FIELDS(field_guild_uniform_items, keeper_guild_uniform_items, nationality_id, language_id,
         guild_emblem_guild_item_id, guild_stance_id, guild_comment, master_user_id, sub_master1_user_id,
         sub_master2_user_id)
};
constexpr int kDeputies = 2;
int DeputiesOf(const Call& call, int guild) {
  return static_cast<int>(call.db.Number("SELECT count(*) FROM guild_members WHERE guild_id = ? AND role = ?", guild,
                                         int(Role::SubMaster)));
}
void SetRole(Call& call, int user, Role role) {
  call.db.Run("UPDATE guild_members SET role = ? WHERE user_id = ?", int(role), user);
}
void RequireMaster(const Call& call) {
  Require(MembershipOf(call, call.user).role == Role::Master, StatusCode::REQUIREMENTS, "only the master appoints");
}
void Appoint(Call& call, int guild, int user, Role role) {
  RequireMaster(call);
  Require(MembershipOf(call, user).guild == guild, StatusCode::GUILD_INCONSISTENT, "not a member");
  Require(user != call.user, StatusCode::GUILD_INCONSISTENT, "the master stays master until there is another one");
  SetRole(call, user, role);
  if (role == Role::Master) SetRole(call, call.user, DeputiesOf(call, guild) < kDeputies ? Role::SubMaster : Role::Member);
  LogOf(call, guild, role == Role::Master ? GuildNoticeType::MASTER_APPOINTED : GuildNoticeType::SUB_MASTER_APPOINTED, user);
  Notify(call, user, {.type = role == Role::Master ? "NOTICE_TYPE_GUILD_APP_MASTER" : "NOTICE_TYPE_GUILD_APP_SUB",
                      .value = guild, .guild = ReadGuild(call, guild).guild_name});
}
// Who had a deputy's chair is a member again once it is given to another one.
void AppointDeputies(Call& call, const Guild& guild, const Changes& ask) {
  const int now[] = {guild.sub_master1_user_id, guild.sub_master2_user_id};
  const int wanted[] = {ask.sub_master1_user_id.value_or(now[0]), ask.sub_master2_user_id.value_or(now[1])};
  const auto is_in = [](auto& list, int user) { return std::ranges::find(list, user) != std::end(list); };
  for (int user : wanted) if (user && !is_in(now, user)) Appoint(call, guild.guild_id, user, Role::SubMaster);
  for (int user : now) {
    if (!user || is_in(wanted, user)) continue;
    RequireMaster(call);
    SetRole(call, user, Role::Member);
    LogOf(call, guild.guild_id, GuildNoticeType::SUB_MASTER_DISMISSAL, user);
  }
}
void SaveGuild(Call& call, const Changes& ask, Nothing&) {
  const int id = GuildThatItLeads(call);
  Guild guild = ReadGuild(call, id);
  const auto change = [](auto& now, auto& wanted) {
    const bool changes = wanted && now != *wanted;
    if (changes) now = *wanted;
    return changes;
  };
  const auto tell = [&](bool changes, GuildNoticeType what) { if (changes) LogOf(call, id, what, call.user); };
  const bool in_field = change(guild.field_guild_uniform_items, ask.field_guild_uniform_items);
  const bool in_goal = change(guild.keeper_guild_uniform_items, ask.keeper_guild_uniform_items);
  tell(in_field || in_goal, GuildNoticeType::UNIFORM_CHANGE);
  tell(change(guild.guild_emblem_guild_item_id, ask.guild_emblem_guild_item_id), GuildNoticeType::EMBLEM_CHANGE);
  tell(change(guild.guild_stance_id, ask.guild_stance_id), GuildNoticeType::STANCE_CHANGE);
  tell(change(guild.guild_comment, ask.guild_comment), GuildNoticeType::MESSAGE_CHANGE);
  change(guild.nationality_id, ask.nationality_id);
  change(guild.language_id, ask.language_id);
  CheckGuild(call, guild);
  call.db.Run("UPDATE guilds SET record = ? WHERE id = ?", engine::ToJson(guild), id);
  AppointDeputies(call, guild, ask);
  if (ask.master_user_id) Appoint(call, id, *ask.master_user_id, Role::Master);
}

// ---- its people

std::vector<GuildMember> Proposals(const Call& call, int guild, Side side) {
  std::vector<GuildMember> all;
  Rows rows = call.db.Ask("SELECT user_id, comment, created_at FROM guild_proposals WHERE guild_id = ? AND by_guild = ? "
                          "ORDER BY created_at", guild, int(side));
  while (rows.Next())
    all.push_back({ReadOtherUser(call, static_cast<int>(rows.Int(0))), rows.Text(1), TimeText(rows.Int(2))});
  return all;
}
struct People {
  std::vector<GuildMember> guild_members, guild_inviting, guild_invited;
  FIELDS(guild_members, guild_inviting, guild_invited)
};
void GetGuildUsers(Call& call, const WhichGuild& ask, People& reply) {
  const int guild = ask.guild_id ? ask.guild_id : OwnGuild(call);
  ReadGuild(call, guild);
  for (int member : MembersOf(call, guild)) reply.guild_members.push_back({.other_user = ReadOtherUser(call, member)});
  if (MembershipOf(call, call.user).guild != guild) return;   // who wants to join is their affair
  reply.guild_inviting = Proposals(call, guild, ByClub);
  reply.guild_invited = Proposals(call, guild, ByGuild);
}
void CancelGuildUsers(Call& call, const Nothing&, Nothing&) {
  const int guild = OwnGuild(call);
  const bool leaves_others = MembershipOf(call, call.user).role == Role::Master && MembersOf(call, guild).size() > 1;
  Require(!leaves_others, StatusCode::LEAVE_IMPOSSIBLE, "the master names another one first");
  LeaveGuild(call, call.user);
}
struct WhichUser {
  int user_id = 0;
  std::string comment;
  FIELDS(user_id, comment)
};
void ForcedWithdrawGuilds(Call& call, const WhichUser& ask, Nothing&) {
  const int guild = GuildThatItLeads(call);
  const Membership other = MembershipOf(call, ask.user_id);
  Require(other.guild == guild && other.role < MembershipOf(call, call.user).role, StatusCode::REQUIREMENTS,
          "only those below oneself can be sent away");
  LeaveGuild(call, ask.user_id);
  Notify(call, ask.user_id, {.type = "NOTICE_TYPE_GUILD_FORCED_WITHDRAW", .value = guild,
                             .guild = ReadGuild(call, guild).guild_name});
}

struct Search {
  int cnt = 20;
  std::string value;
  FIELDS(cnt, value)
};
struct Found {
  std::vector<Guild> guild_join_candidates;
  FIELDS(guild_join_candidates)
};
void GetGuildCandidates(Call& call, const Search& ask, Found& reply) {   // by a part of the name
  Rows rows = call.db.Ask("/* all */ SELECT id FROM guilds WHERE instr(lower(name), lower(?)) ORDER BY random() LIMIT ?", ask.value,
                          std::clamp(ask.cnt, 0, 50));
  while (rows.Next()) reply.guild_join_candidates.push_back(ReadGuild(call, static_cast<int>(rows.Int())));
}

// ---- ways into it

// False: it is proposed already, and whoever is to answer knows.
bool Propose(Call& call, int guild, int user, Side side, const std::string& comment) {
  Require(!MembershipOf(call, user).guild, StatusCode::GUILD_ALREADY_BELONGS, "it has a guild");
  Require(comment.size() <= 600, StatusCode::INVALID_REQUEST_PARAMETER, "a long comment");
  return call.db.Run("INSERT OR IGNORE INTO guild_proposals(guild_id, user_id, by_guild, comment, created_at) "
                     "VALUES(?, ?, ?, ?, ?)", guild, user, int(side), comment, call.now) > 0;
}
void TakeBack(Call& call, int guild, int user, Side side) {
  const int gone = call.db.Run("DELETE FROM guild_proposals WHERE guild_id = ? AND user_id = ? AND by_guild = ?", guild,
                               user, int(side));
  Require(gone, StatusCode::GUILD_INCONSISTENT, "nobody has proposed that");
}

struct Statuses {   // whom the club waits for
  std::vector<GuildStatus> guild_statuses;
  FIELDS(guild_statuses)
  void Fill(const Call& call, Side side) {
    Rows rows = call.db.Ask("SELECT guild_id, comment, created_at FROM guild_proposals WHERE user_id = ? AND by_guild = ? "
                            "ORDER BY created_at", call.user, int(side));
    while (rows.Next())
      guild_statuses.push_back({ReadGuild(call, static_cast<int>(rows.Int(0))), rows.Text(1), TimeText(rows.Int(2))});
  }
};
struct Join : WhichGuild {
  std::string comment;
  FIELDS_AFTER(WhichGuild, comment)
};
void ProposeGuildJoins(Call& call, const Join& ask, Statuses& reply) {
  const Guild guild = ReadGuild(call, ask.guild_id);
  if (Propose(call, ask.guild_id, call.user, ByClub, ask.comment))
    Notify(call, guild.master_user_id, {.type = "NOTICE_TYPE_GUILD_PROPOSE_JOIN", .value = call.user,
                                        .club = NameOf(call, call.user), .guild = guild.guild_name});
  reply.Fill(call, ByClub);
}
void WithdrawGuildJoinProposals(Call& call, const WhichGuild& ask, Statuses& reply) {
  TakeBack(call, ask.guild_id, call.user, ByClub);
  reply.Fill(call, ByClub);
}

struct Inviting {
  std::vector<GuildMember> guild_inviting;
  FIELDS(guild_inviting)
};
void AcceptGuildJoinProposals(Call& call, const WhichUser& ask, Inviting& reply) {
  const int guild = GuildThatItLeads(call);
  TakeBack(call, guild, ask.user_id, ByClub);
  Admit(call, guild, ask.user_id, Role::Member);
  Notify(call, ask.user_id, {.type = "NOTICE_TYPE_GUILD_ACCEPT_JOIN", .value = guild,
                             .guild = ReadGuild(call, guild).guild_name});
  reply.guild_inviting = Proposals(call, guild, ByClub);
}
void DeclineGuildJoinProposals(Call& call, const WhichUser& ask, Inviting& reply) {
  const int guild = GuildThatItLeads(call);
  TakeBack(call, guild, ask.user_id, ByClub);
  reply.guild_inviting = Proposals(call, guild, ByClub);
}

struct Invited {
  std::vector<GuildMember> guild_invited;
  FIELDS(guild_invited)
};
void ProposeGuildScouts(Call& call, const WhichUser& ask, Invited& reply) {
  const int guild = GuildThatItLeads(call);
  NameOf(call, ask.user_id);
  if (Propose(call, guild, ask.user_id, ByGuild, ask.comment))
    Notify(call, ask.user_id, {.type = "NOTICE_TYPE_RECEIVE_SCOUT", .value = guild,
                               .guild = ReadGuild(call, guild).guild_name});
  reply.guild_invited = Proposals(call, guild, ByGuild);
}
void WithdrawGuildScoutProposals(Call& call, const WhichUser& ask, Invited& reply) {
  const int guild = GuildThatItLeads(call);
  TakeBack(call, guild, ask.user_id, ByGuild);
  reply.guild_invited = Proposals(call, guild, ByGuild);
}
void AcceptGuildScoutProposals(Call& call, const WhichGuild& ask, Nothing&) {
  TakeBack(call, ask.guild_id, call.user, ByGuild);
  Admit(call, ask.guild_id, call.user, Role::Member);
}
void DeclineGuildScoutProposals(Call& call, const WhichGuild& ask, Statuses& reply) {
  TakeBack(call, ask.guild_id, call.user, ByGuild);
  reply.Fill(call, ByGuild);
}

const Commands commands{
    {Command::GuildSignUp, GuildSignUp},
    {Command::GetGuild, GetGuild},
    {Command::SaveGuild, SaveGuild},
    {Command::GetGuildNotices, GetGuildNotices},
    {Command::GetGuildUsers, GetGuildUsers},
    {Command::CancelGuildUsers, CancelGuildUsers},
    {Command::ForcedWithdrawGuilds, ForcedWithdrawGuilds},
    {Command::GetGuildCandidates, GetGuildCandidates},
    {Command::ProposeGuildJoins, ProposeGuildJoins},
    {Command::WithdrawGuildJoinProposals, WithdrawGuildJoinProposals},
    {Command::AcceptGuildJoinProposals, AcceptGuildJoinProposals},
    {Command::DeclineGuildJoinProposals, DeclineGuildJoinProposals},
    {Command::ProposeGuildScouts, ProposeGuildScouts},
    {Command::WithdrawGuildScoutProposals, WithdrawGuildScoutProposals},
    {Command::AcceptGuildScoutProposals, AcceptGuildScoutProposals},
    {Command::DeclineGuildScoutProposals, DeclineGuildScoutProposals},
};

}  // namespace
}  // namespace game::server

// What the home screen and the club's page ask about the club in the older way.
#include "game/net/legacy/requests/user_records.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/cups.h"
#include "server/json_records.h"
#include "server/matches.h"
#include "server/notices.h"
#include "server/rewards.h"

namespace game::server {
namespace {

struct Badges {
  UserBadges user_badges;
  FIELDS(user_badges)
};
void GetBadge(Call& call, const Nothing&, Badges& reply) {
  reply.user_badges = ReadBadges(call);
}

// ---- notices

struct Page {
  int limit = 0, filter_type = 0, offset = 0;
  FIELDS(limit, filter_type, offset)
};
struct Notices {
  std::vector<UserNoticeRecord> user_notices;
  int total_count = 0;
  FIELDS(user_notices, total_count)
};
void NameCup(const Call& call, UserNoticeRecord& notice) {
  const auto is = [&](const char* type) { return notice.notice_type == call.tables.Constant(type); };
  if (is("NOTICE_TYPE_GUILD_CUP_RESULT")) notice.cup_schedule_value = notice.notice_value1;
  if (!is("NOTICE_TYPE_CUP_RESULT") && !is("NOTICE_TYPE_CUP_START") && !is("NOTICE_TYPE_CUP_ENTRY")) return;
  const CupName cup = CupName::Of(notice.notice_value1);
  notice.cup_type = cup.cup_type, notice.cup_schedule_value = cup.schedule, notice.cup_phase_value = notice.notice_value2;
}
void GetUserNotices(Call& call, const Page& ask, Notices& reply) {
  reply.total_count = static_cast<int>(call.db.Number("SELECT count(*) FROM notices WHERE user_id = ?", call.user));
  Rows rows = call.db.Ask("SELECT id, notice_type, notice_value1, target_club_name, target_guild_name, read_flag, "
                          "created_at, notice_value2 FROM notices WHERE user_id = ? ORDER BY id DESC LIMIT ? OFFSET ?",
                          call.user, std::max(0, ask.limit), std::max(0, ask.offset));
  while (rows.Next()) {
    const std::string time = TimeText(rows.Int(6));
    reply.user_notices.push_back({.id = int(rows.Int(0)), .user_id = call.user, .notice_type = int(rows.Int(1)),
                                  .notice_value1 = int(rows.Int(2)), .notice_value2 = int(rows.Int(7)), .read_flag = int(rows.Int(5)),
                                  .last_updated = time, .created = time, .target_club_name = rows.Text(3),
                                  .target_guild_name = rows.Text(4), .display_date = time});
    NameCup(call, reply.user_notices.back());
  }
  if (!reply.user_notices.empty() && ask.offset <= 0)   // home has no need to tell of them any more
    call.db.Run("UPDATE users SET known_notice = ? WHERE id = ?", reply.user_notices.front().id, call.user);
}
struct One {
  int id = 0;
  FIELDS(id)
};
void SaveUserNotices(Call& call, const One& ask, Nothing&) {
  call.db.Run("UPDATE notices SET read_flag = 1 WHERE id = ? AND user_id = ?", ask.id, call.user);
}

// ---- titles, and how much of the game is open

struct Nicknames {
  std::vector<Nickname> nicknames;
  FIELDS(nicknames)
};
struct Title {
  int id = 0;
  FIELDS(id)
};
void GetUserNicknames(Call& call, const Nothing&, Nicknames& reply) {
  const std::string since = TimeText(call.db.Number("SELECT created_at FROM users WHERE id = ?", call.user));
  for (const Title& title : call.tables.All<Title>("nicknames"))
    if (title.id < kFirstWonTitle) reply.nicknames.push_back({title.id, since});
  Rows won = call.db.Ask("SELECT nickname_id, created_at FROM titles WHERE user_id = ? ORDER BY nickname_id", call.user);
  while (won.Next()) reply.nicknames.push_back({static_cast<int>(won.Int(0)), TimeText(won.Int(1))});
}
void SaveUserNicknames(Call& call, const One& ask, Nothing&) {
  Require(HasTitle(call, ask.id), StatusCode::NICKNAME_NOT_FOUND, "not its title");
  call.db.Run("UPDATE users SET nickname_id = ? WHERE id = ?", ask.id, call.user);
}

struct Stage {
  int content_status = 0;
  FIELDS(content_status)
};
// What a club has reached stays open to it, also when its best footballers have gone.
void SaveUserContentStatus(Call& call, const Stage& ask, Nothing&) {
  const int stage = std::min(ask.content_status, OpenStage(call));
  call.db.Run("UPDATE users SET content_status = max(content_status, ?) WHERE id = ?", stage, call.user);
}

// ---- elsewhere

void RetireArenaMatch(Call& call, const Nothing&, Nothing&) { CallOff(call, Contest::Arena); }

const Commands commands{
    {Command::RetireArenaMatch, RetireArenaMatch},
    {Command::GetBadge, GetBadge},
    {Command::GetUserNotices, GetUserNotices},
    {Command::SaveUserNotices, SaveUserNotices},
    {Command::GetUserNicknames, GetUserNicknames},
    {Command::SaveUserNicknames, SaveUserNicknames},
    {Command::SaveUserContentStatus, SaveUserContentStatus},
};

}  // namespace

void Notify(const Call& call, int user, const News& news) {
  call.db.Run("INSERT INTO notices(user_id, notice_type, notice_value1, notice_value2, target_club_name, target_guild_name, "
              "created_at) VALUES(?, ?, ?, ?, ?, ?, ?)",
              user, call.tables.Constant(news.type), news.value, news.round, news.club, news.guild, call.now);
}

}  // namespace game::server

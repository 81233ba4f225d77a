// Clubs that know each other, in the older way. Nobody proposes friendships or trades here, so there are none to tell of.
#include "game/net/legacy/requests/trade.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/json_records.h"
#include "server/notices.h"
#include "server/opponents.h"
#include "server/progress.h"

namespace game::server {
namespace {

struct Whom {
  int user_id = 0;
  FIELDS(user_id)
};
struct Club {
  std::optional<OtherUser> other_user;
  FIELDS(other_user)
};
void GetUser(Call& call, const Whom& ask, Club& reply) {
  const bool has_club = call.db.Number("SELECT 1 FROM users WHERE id = ? AND club_name != ''", ask.user_id);
  Require(has_club, StatusCode::USER_NOT_FOUND, "no such club");
  reply.other_user = OpponentOfPlayer(call, ask.user_id).other_user;
}

struct Rooms {
  std::vector<std::string> friend_chat_rooms;
  FIELDS(friend_chat_rooms)
};
void GetFriendChatRooms(Call&, const Nothing&, Rooms&) {}

struct TradeReply {
  std::optional<Trade> trade;
  std::vector<Friend> friends;
  std::optional<TradeNotify> trade_notify;
  std::vector<OwnedFootballerData> user_footballers;
  std::vector<ItemStack> user_item_stacks;
  FIELDS(trade, friends, trade_notify, user_footballers, user_item_stacks)
};
void GetTrade(Call& call, const Nothing&, TradeReply& reply) {
  reply.user_footballers = SquadRecords(call);
  reply.user_item_stacks = ItemRecords(call);
}

// ---- young clubs learn from others

struct Lessons {
  int teacher = 0;
  int64_t since = 0;
  FIELDS(teacher, since)
};
struct Teacher {
  int user_id = 0;
  FIELDS(user_id)
};
struct Welcome {
  std::vector<AwardItem> award_items;
  FIELDS(award_items)
};
int64_t DisciplesOf(const Call& call, int teacher) {
  return call.db.Number("SELECT count(*) FROM progress WHERE kind = ? AND json_extract(record, '$.teacher') = ?",
                        int(Progress::Teacher), teacher);
}
void ProposeDisciples(Call& call, const Teacher& ask, Welcome&) {
  constexpr int kMostDisciples = 5;
  Require(ask.user_id != call.user, StatusCode::OWN_TEACHER_ACTION, "nobody teaches himself");
  const int64_t level = call.db.Number("SELECT level FROM users WHERE id = ?", call.user);
  const int64_t teachers_level = call.db.Number("SELECT level FROM users WHERE id = ? AND club_name != ''", ask.user_id);
  Require(teachers_level > 0, StatusCode::USER_NOT_FOUND, "no such club");
  Require(level < call.tables.Constant("LIMIT_DISCIPLE_LEVEL") && level < teachers_level, StatusCode::LEVEL_INCONSISTENT,
          "it has nothing to learn there");
  Require(!TeacherOf(call), StatusCode::TEACHER_INCONSISTENT, "it has a teacher");
  Require(DisciplesOf(call, ask.user_id) < kMostDisciples, StatusCode::MAX_STUDENTS, "the classroom is full");
  Store(call, Progress::Teacher, 0, Lessons{ask.user_id, call.now});
  Rows club = call.db.Ask("SELECT club_name FROM users WHERE id = ?", call.user);
  club.Next();
  Notify(call, ask.user_id, {.type = "NOTICE_TYPE_DISCIPLES_PROPOSE", .value = call.user, .club = club.Text()});
}

const Commands commands{
    {Command::GetUser, GetUser},
    {Command::GetFriendChatRooms, GetFriendChatRooms},
    {Command::GetTrade, GetTrade},
    {Command::ProposeDisciples, ProposeDisciples},
};

}  // namespace
}  // namespace game::server

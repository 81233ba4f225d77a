// The mailbox, read and emptied.
#include "proto/footballer.pb.h"
#include "proto/item.pb.h"
#include "proto/notice.pb.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/mailbox.h"
#include "server/rewards.h"

namespace game::server {
namespace {

struct ItemKind {
  int id = 0, category = 0;
  FIELDS(id, category)
};

// What the words of a reason leave room for.
int TypeOf(const Call& call, int reason) {
  static constexpr std::pair<int, const char*> kTypes[] = {
      {2, "PVP_NOTICE_TYPE_LOGINBONUS_NOTICE"},     {3, "PVP_NOTICE_TYPE_MAINTENANCE_NOTICE"},
      {4, "PVP_NOTICE_TYPE_TOURNAMENT_RESULT"},     {5, "NOTICE_TYPE_PVP_AWARD_ITEM"},
      {6, "PVP_NOTICE_TYPE_TOURNAMENT_TOKENBACK"},  {7, "NOTICE_TYPE_LEAGUE_NOTICE"},
      {8, "NOTICE_TYPE_PVP1DAY_NOTICE"},            {9, "NOTICE_TYPE_PVP1DAY_ITEM"},
  };
  for (auto& [number, type] : kTypes)
    if (number == reason) return call.tables.Constant(type);
  return 0;
}

void Describe(const Call& call, const Present& present, notice::UserNotice& record) {
  record.set_id(static_cast<int>(present.id));
  record.set_user_id(call.user);
  record.set_notice_type(TypeOf(call, present.reason));
  record.set_notice_value1(present.tournament);
  record.set_notice_value2(present.place);
  record.set_target_type(present.target_type);
  record.set_target_value(present.target_value);
  record.set_cnt(present.cnt);
  record.set_read_flag(!present.Waits());
  record.set_present_reason_id(present.reason);
  if (present.Waits() && present.ends_at) record.set_receive_end_time(TimeText(present.ends_at));
  record.set_created(TimeText(present.created_at));
  record.set_last_updated(TimeText(std::max(present.created_at, present.received_at)));
}

void GetUserNotices(Call& call, const notice::GetUserNoticesRequest& ask, notice::GetUserNoticesResponse& reply) {
  std::vector<Present> box;   // what waits comes first
  if (ask.filter_type() == notice::ALL || ask.filter_type() == notice::NOTREAD) box = ReadMailbox(call);
  const int waiting = static_cast<int>(box.size());
  const int all = waiting + (ask.filter_type() == notice::NOTREAD ? 0 : CountReceived(call));
  reply.set_total_count(all);
  const int from = std::clamp(ask.offset(), 0, all), end = from + std::clamp(ask.limit(), 0, all - from);
  if (end > waiting)
    std::ranges::move(ReadReceived(call, std::max(from - waiting, 0), end - std::max(from, waiting)), std::back_inserter(box));
  for (int i = std::min(from, waiting); i < int(box.size()) && i < end; ++i) Describe(call, box[i], *reply.add_user_notices());
}

bool IsItem(const Call& call, const Present& present) {
  return present.target_type == call.tables.Constant("TARGET_TYPE_ITEM");
}
bool IsFootballer(const Call& call, const Present& present) {
  return present.target_type == call.tables.Constant("TARGET_TYPE_PC_FOOTBALLER");
}
footballer::UserFootballer Find(Call& call, const Present& footballer) {   // after he has come
  return call.db.Read<footballer::UserFootballer>("SELECT * FROM footballers WHERE user_id = ? AND footballer_id = ? "
                                                  "ORDER BY level DESC", call.user, footballer.target_value).at(0);
}
// As much of it as the club has room for: what is left goes on waiting. False when that is all of it.
bool Receive(Call& call, Present& present) {
  const int taken = IsItem(call, present) ? std::min(present.cnt, RoomFor(call, present.target_value)) : present.cnt;
  if (taken == 0 && present.cnt > 0) return false;
  if (taken < present.cnt)
    call.db.Run("INSERT INTO presents(user_id, created_at, present_reason_id, target_type, target_value, cnt, notice_value1, "
                "notice_value2) VALUES(?, ?, ?, ?, ?, ?, ?, ?)", call.user, present.created_at, present.reason, present.target_type,
                present.target_value, present.cnt - taken, present.tournament, present.place);
  call.db.Run("UPDATE presents SET received_at = ?, cnt = ? WHERE id = ?", call.now, taken, present.id);
  Give(call, Reward{.target_type = present.target_type, .target_value = present.target_value, .cnt = taken});
  present.cnt = taken;
  return true;
}

void SaveUserNotices(Call& call, const notice::SaveUserNoticesRequest& ask, notice::SaveUserNoticesResponse& reply) {
  for (Present& present : ReadMailbox(call)) {
    if (present.id != ask.id()) continue;
    const int sent = present.cnt;
    Require(Receive(call, present), StatusCode::LIMIT_ITEM_STACK, "no room for it");
    reply.set_left(sent - present.cnt);
    if (IsFootballer(call, present)) {
      *reply.mutable_user_footballer() = Find(call, present);
      reply.set_in_club_house(IsInClubHouse(call, reply.user_footballer().id()));
    }
    if (!IsItem(call, present)) return;
    auto kind = call.tables.Get<ItemKind>("items", present.target_value);
    reply.mutable_item()->set_item_id(present.target_value);
    reply.mutable_item()->set_category(kind ? kind->category : 0);
    reply.mutable_item()->set_cnt(static_cast<int>(std::min<int64_t>(HeldOf(call, present.target_value), INT32_MAX)));
    return;
  }
  Require(false, StatusCode::ALREADY_RECEIVED, "no such present waits any more");
}

void SaveUserAllNotice(Call& call, const notice::SaveUserAllNoticeRequest&, notice::SaveUserAllNoticeResponse& reply) {
  std::vector<Present> box = ReadMailbox(call);
  bool is_any = false;
  for (Present& present : box) {
    if (!Receive(call, present)) continue;
    is_any = true;
    if (IsItem(call, present)) {
      auto* item = reply.add_item();
      item->set_item_id(present.target_value);
      item->set_cnt(present.cnt);
    } else if (IsFootballer(call, present)) {
      const footballer::UserFootballer found = Find(call, present);
      auto* footballer = reply.add_footballers();
      footballer->set_footballer_id(present.target_value);
      footballer->set_level(found.level());
      footballer->set_in_club_house(IsInClubHouse(call, found.id()));
    }
  }
  Require(is_any || box.empty(), StatusCode::LIMIT_ITEM_STACK, "no room for any of it");
}

const Service service("notice.NoticeService", {{"GetUserNotices", GetUserNotices},
                                               {"SaveUserNotices", SaveUserNotices},
                                               {"SaveUserAllNotice", SaveUserAllNotice}});

}  // namespace
}  // namespace game::server

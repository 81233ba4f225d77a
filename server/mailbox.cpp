#include "server/mailbox.h"

namespace game::server {
namespace {

struct Reason {
  int id = 0, receive_limit_day = 0;   // 0: for ever
  FIELDS(id, receive_limit_day)
};
int64_t EndOf(const Call& call, const Present& present) {
  auto row = call.tables.Get<Reason>("present_reasons", present.reason);
  return row && row->receive_limit_day > 0 ? present.created_at + row->receive_limit_day * 86400 : 0;
}

// Tables change: what they no longer have can't be given.
bool IsKnown(const Call& call, const Present& present) {
  static constexpr std::pair<const char*, const char*> kTables[] = {{"TARGET_TYPE_ITEM", "items"}, {"TARGET_TYPE_PC_FOOTBALLER", "pc_footballers"},
                                                                    {"TARGET_TYPE_FORMATION", "formations"}, {"TARGET_TYPE_TITLE", "nicknames"}};
  return std::ranges::any_of(kTables, [&](auto& kind) {
    return call.tables.Constant(kind.first) == present.target_type && call.tables.Has(kind.second, present.target_value);
  });
}

std::vector<Present> Read(const Call& call, bool is_received, int from, int count) {
  std::vector<Present> box;
  Rows rows = call.db.Ask("SELECT id, created_at, received_at, present_reason_id, target_type, target_value, cnt, "
                          "notice_value1, notice_value2 FROM presents WHERE user_id = ? AND (received_at > 0) = ? "
                          "ORDER BY id DESC LIMIT ? OFFSET ?", call.user, is_received, count, from);
  while (rows.Next())
    box.push_back({rows.Int(0), rows.Int(1), rows.Int(2), int(rows.Int(3)), int(rows.Int(4)), int(rows.Int(5)), int(rows.Int(6)),
                   int(rows.Int(7)), int(rows.Int(8))});
  return box;
}

}  // namespace

std::vector<Present> ReadMailbox(const Call& call) {
  constexpr int kAll = -1;
  std::vector<Present> box = Read(call, false, 0, kAll);
  for (Present& present : box) present.ends_at = EndOf(call, present);
  std::erase_if(box, [&](auto& present) {
    return (present.ends_at && present.ends_at <= call.now) || !IsKnown(call, present);
  });
  return box;
}
std::vector<Present> ReadReceived(const Call& call, int from, int count) { return Read(call, true, from, count); }
int CountReceived(const Call& call) {
  return static_cast<int>(call.db.Number("SELECT count(*) FROM presents WHERE user_id = ? AND (received_at > 0) = 1", call.user));
}

}  // namespace game::server

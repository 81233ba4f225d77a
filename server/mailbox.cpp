#include "server/mailbox.h"

#include <algorithm>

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

}  // namespace

std::vector<Present> ReadMailbox(const Call& call) {
  std::vector<Present> box;
  Rows rows = call.db.Ask("SELECT id, created_at, received_at, present_reason_id, target_type, target_value, cnt, "
                          "notice_value1, notice_value2 FROM presents WHERE user_id = ? ORDER BY received_at > 0, id DESC", call.user);
  while (rows.Next()) {
    Present present{rows.Int(0), rows.Int(1), rows.Int(2), int(rows.Int(3)), int(rows.Int(4)), int(rows.Int(5)),
                    int(rows.Int(6)), int(rows.Int(7)), int(rows.Int(8))};
    present.ends_at = EndOf(call, present);
    const bool is_gone = present.Waits() && ((present.ends_at && present.ends_at <= call.now) || !IsKnown(call, present));
    if (!is_gone) box.push_back(present);
  }
  return box;
}
int CountWaitingPresents(const Call& call) {
  return static_cast<int>(std::ranges::count_if(ReadMailbox(call), &Present::Waits));
}

}  // namespace game::server

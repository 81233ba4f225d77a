// What a club has in its bag.
#include "proto/item.pb.h"
#include "server/call.h"

namespace game::server {
namespace {

struct ItemKind {
  int id = 0, category = 0;
  FIELDS(id, category)
};

void GetUserItemStacks(Call& call, const item::GetUserItemStacksRequest& ask, item::GetUserItemStacksResponse& reply) {
  Rows rows = call.db.Ask("SELECT item_id, cnt FROM items WHERE user_id = ? ORDER BY item_id", call.user);
  while (rows.Next()) {
    auto kind = call.tables.Get<ItemKind>("items", static_cast<int>(rows.Int()));
    if (!kind || (ask.category() > 0 && kind->category != ask.category())) continue;
    auto* stack = reply.add_items();
    stack->set_item_id(kind->id);
    stack->set_category(kind->category);
    stack->set_cnt(static_cast<int>(rows.Int(1)));
  }
}

const Service service("item.ItemService", {{"GetUserItemStacks", GetUserItemStacks}});

}  // namespace
}  // namespace game::server

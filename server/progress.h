#pragma once
// How far a club is with something: a record that only one service understands, and keeps as JSON.
//
//   Season season = Load<Season>(call, Progress::Season, area_type);   // as at first when there is none
//   Store(call, Progress::Season, area_type, season);
#include <map>

#include "engine/core/json.h"
#include "server/call.h"

namespace game::server {

enum class Progress { Season = 1, League, Raid, Cup, GuildCup, Teacher, Road, Shop, Training, Bench, MedalSwap, TicketSwap, Swaps, CupGifts, SecondTries };

template <class T> T Load(const Call& call, Progress kind, int id) {
  T record;
  Rows rows = call.db.Ask("SELECT record FROM progress WHERE user_id = ? AND kind = ? AND id = ?", call.user, int(kind), id);
  if (rows.Next()) engine::FromJson(rows.Text(), record);
  return record;
}
template <class T> std::map<int, T> LoadAll(const Call& call, Progress kind) {
  std::map<int, T> all;
  Rows rows = call.db.Ask("SELECT id, record FROM progress WHERE user_id = ? AND kind = ?", call.user, int(kind));
  while (rows.Next()) engine::FromJson(rows.Text(1), all[static_cast<int>(rows.Int())]);
  return all;
}
template <class T> void Store(Call& call, Progress kind, int id, const T& record) {
  call.db.Run("REPLACE INTO progress(user_id, kind, id, record) VALUES(?, ?, ?, ?)", call.user, int(kind), id,
              engine::ToJson(record));
}
inline void Forget(Call& call, Progress kind, int id) {
  call.db.Run("DELETE FROM progress WHERE user_id = ? AND kind = ? AND id = ?", call.user, int(kind), id);
}

}  // namespace game::server

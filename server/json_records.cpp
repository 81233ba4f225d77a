#include "server/json_records.h"

#include "game/net/user_team.h"
#include "proto/footballer.pb.h"
#include "proto/team.pb.h"
#include "server/clubs.h"
#include "server/cups.h"
#include "server/decks.h"
#include "server/guilds.h"
#include "server/mailbox.h"

namespace game::server {

namespace {
struct Item {
  int id = 0, category = 0;
  FIELDS(id, category)
};
}  // namespace

static std::vector<OwnedFootballerData> ToRecords(const Call& call,
                                                  const std::vector<footballer::UserFootballer>& footballers) {
  std::map<int64_t, std::string> names;
  for (Rows rows = call.db.Ask("SELECT id, own_name FROM footballers WHERE user_id = ? AND own_name <> ''", call.user);
       rows.Next();)
    names[rows.Int(0)] = rows.Text(1);
  std::vector<OwnedFootballerData> all;
  for (auto& footballer : footballers) {
    CopyFrom(all.emplace_back(), footballer);
    if (auto name = names.find(footballer.id()); name != names.end()) all.back().other_user_footballer_name = name->second;
  }
  return all;
}
std::vector<OwnedFootballerData> SquadRecords(const Call& call) { return ToRecords(call, ReadSquad(call)); }
std::vector<OwnedFootballerData> ClubHouseRecords(const Call& call) { return ToRecords(call, ReadClubHouse(call)); }
std::vector<TeamData> DeckRecords(const Call& call) {
  std::vector<TeamData> all;
  for (auto& deck : ReadDecks(call)) CopyFrom(all.emplace_back(), deck);
  return all;
}

std::vector<ItemStack> ItemRecords(const Call& call) {
  std::vector<ItemStack> all;
  Rows rows = call.db.Ask("SELECT item_id, cnt FROM items WHERE user_id = ? ORDER BY item_id", call.user);
  while (rows.Next())
    if (auto item = call.tables.Get<Item>("items", static_cast<int>(rows.Int(0))))
      all.push_back({item->id, item->category, static_cast<int>(rows.Int(1))});
  return all;
}
UserBadges ReadBadges(Call& call) {
  auto count = [&](const char* sql) { return static_cast<int>(call.db.Number(sql, call.user)); };
  UserBadges badges;
  TellOfCups(call, badges);   // some of their prizes come by post
  TellOfWeeks(call);
  badges.user_box_cnt = static_cast<int>(ReadMailbox(call).size());
  badges.user_notice_cnt = count("SELECT count(*) FROM notices WHERE user_id = ?1 AND NOT read_flag AND id > "
                                 "(SELECT known_notice FROM users WHERE id = ?1)");
  return badges;
}

}  // namespace game::server

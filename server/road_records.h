#pragma once
// What the older requests about leagues and raids have in common.
#include "game/net/legacy/requests/user_records.h"
#include "server/json_records.h"
#include "server/road.h"

namespace game::server {

struct RoadOverview {   // where the club is, and where it may go
  std::optional<int> current_normal_area_id, current_event_area_id;
  std::vector<UserCareerArea> open_normal_areas, open_event_areas;
  FIELDS(current_normal_area_id, current_event_area_id, open_normal_areas, open_event_areas)
  void Fill(const Call& call);
};

struct AfterMatch {
  std::vector<ItemStack> user_item_stacks;
  std::vector<OwnedFootballerData> user_footballers;
  FIELDS(user_item_stacks, user_footballers)
  void Fill(const Call& call) { user_item_stacks = ItemRecords(call), user_footballers = SquadRecords(call); }
};
struct EndOfMatch : GivenUp {
  std::string transaction_key;
  FIELDS(transaction_key, surrender_flag)
};

struct MatchKey {
  std::string transaction_key;
  FIELDS(transaction_key)
};

std::optional<UserCareerRaidResult> ChallengeRaid(const Call& call);   // who waits for a match now
// After a league's match a stronger club may come by, and stays for a while.
std::optional<UserCareerRaidResult> MaybeMeetRaid(Call& call, const RoadLeague& league);
// A match against such a club that its player has left: it is played to its end, and counts. Before anything is written.
void EndForgottenRaid(Call& call);

}  // namespace game::server

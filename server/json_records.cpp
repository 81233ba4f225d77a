#include "server/json_records.h"

#include "proto/footballer.pb.h"
#include "proto/team.pb.h"
#include "server/clubs.h"
#include "server/decks.h"

namespace game::server {

static std::vector<OwnedFootballerData> ToRecords(const std::vector<footballer::UserFootballer>& footballers) {
  std::vector<OwnedFootballerData> all;
  for (auto& footballer : footballers) CopyFrom(all.emplace_back(), footballer);
  return all;
}
std::vector<OwnedFootballerData> SquadRecords(const Call& call) { return ToRecords(ReadSquad(call)); }
std::vector<OwnedFootballerData> ClubHouseRecords(const Call& call) { return ToRecords(ReadClubHouse(call)); }
std::vector<TeamData> DeckRecords(const Call& call) {
  std::vector<TeamData> all;
  for (auto& deck : ReadDecks(call)) CopyFrom(all.emplace_back(), deck);
  return all;
}

}  // namespace game::server

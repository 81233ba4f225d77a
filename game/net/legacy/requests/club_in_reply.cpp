/*
 * Turns the club's part of a reply into what the session holds: footballers keyed by their
 * OwnedFootballerInfo, decks, and formation ids. Both footballer readers go through SetOwner,
 * which stamps the owner and runs AfterSetup before anything else uses the record. For footballers
 * and decks an absent key gives an empty optional, while a list that came empty gives an empty
 * collection.
 */
#include "game/net/legacy/requests/club_in_reply.h"

#include "game/net/network_manager.h"
#include "game/session/footballer_names.h"

namespace game {

// A missing club and a user_id of 0 both become -1, since SetOwner would take 0 for the player.
int OwnerOf(const std::optional<OtherUser>& club) { return club && club->user_id ? club->user_id : -1; }
void SetOwner(OwnedFootballerData& footballer, int user_id) {
  footballer.user_id = user_id ? user_id : NetworkManager::Instance().mUserId;
  footballer.AfterSetup();   // whose he is matters
}

std::optional<OwnedFootballers> ReadFootballers(const Network::Reply& reply, int user_id) {
  Records<OwnedFootballerData> all;
  reply.Plain("user_footballers", all);
  if (!reply.Has("user_footballers")) return {};
  OwnedFootballers owned;
  for (auto& footballer : all) {
    if (!footballer) continue;
    SetOwner(*footballer, user_id);
    const auto key = footballer->OwnedFootballerInfo();
    // emplace keeps the first entry and returns false for the second, so a repeated key ends the
    // reading instead of being dropped silently.
    if (!owned.emplace(key, footballer).second) throw std::runtime_error("a footballer came twice: " + key.ToString());
  }
  if (!user_id) FootballerNames::Learn(owned);
  return owned;
}

std::shared_ptr<OwnedFootballerData> ReadFootballer(const Network::Reply& reply) {
  std::optional<OwnedFootballerData> read;
  reply.Get("user_footballer", read);
  if (!read) return nullptr;
  auto footballer = std::make_shared<OwnedFootballerData>(std::move(*read));
  SetOwner(*footballer, 0);
  return footballer;
}

std::optional<std::vector<TeamData>> ReadDecks(const Network::Reply& reply, bool is_own) {
  Records<TeamData> all;
  reply.Plain("user_teams", all);
  if (!reply.Has("user_teams")) return {};
  std::vector<TeamData> decks;
  for (auto& deck : all) {
    if (!deck) continue;
    deck->m_isUser = is_own;
    decks.push_back(std::move(*deck));
  }
  return decks;
}

namespace {
struct Known {
  int formation_id = 0;
  FIELDS(formation_id)
};
}  // namespace
std::vector<int> ReadFormations(const Network::Reply& reply) {
  std::vector<Known> all;
  reply.Strict("formation_ids", all);
  std::vector<int> ids;
  for (auto& known : all) ids.push_back(known.formation_id);
  return ids;
}

}  // namespace game

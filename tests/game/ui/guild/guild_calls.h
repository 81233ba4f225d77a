#pragma once
// Guilds for tests: no screen founds or joins one.
#include "game/net/legacy/requests/guild.h"
#include "game/net/legacy/requests/user.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/server/phone.h"

namespace game {

inline int FoundGuild(GrownClub& club) {   // led by him who plays
  UnlockContentStageManager::mAnnounced = 6;
  club.server->RaiseClubs(4);   // far enough for guilds
  club.Sent(std::make_shared<MessageGuildSignUp>(MessageGuildSignUp::Founding{
      .guild_name = "The <b>Long</b> Sofa", .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 6039, .guild_stance_id = 1}));
  return club.Sent(std::make_shared<MessageGetGuild>(std::nullopt))->mGuild->guild_id;
}
inline int FoundRivalGuild(GrownClub& club) {   // led from another phone, by this club
  server::Phone phone(*club.server, "0a1b2c3d-0000-4000-8000-000000000009");
  phone.Found();
  auto& network = NetworkManager::Instance();
  const std::string session = std::exchange(network.mSessionId, phone.session);
  const int user = std::exchange(network.mUserId, phone.user);
  club.Sent(std::make_shared<MessageGuildSignUp>(MessageGuildSignUp::Founding{
      .guild_name = "The Tea Towels", .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 6028, .guild_stance_id = 1}));
  network.mSessionId = session, network.mUserId = user;
  return phone.user;
}
inline void JoinGuild(GrownClub& club, int guild, int phone_number) {   // from another phone
  server::Phone phone(*club.server, "0a1b2c3d-0000-4000-8000-00000000000" + std::to_string(phone_number));
  phone.Found();
  auto& network = NetworkManager::Instance();
  const std::string session = std::exchange(network.mSessionId, phone.session);
  const int user = std::exchange(network.mUserId, phone.user);
  club.Sent(std::make_shared<MessageProposeGuildJoins>(guild, "We bring cake"));
  network.mSessionId = session, network.mUserId = user;
  club.Sent(std::make_shared<MessageAcceptGuildJoinProposals>(phone.user));
}

}  // namespace game

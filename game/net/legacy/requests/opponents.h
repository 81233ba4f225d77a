#pragma once
// Whom a match is played against, and who helps.
#include "game/models/lent_footballer.h"
#include "game/net/legacy/requests/club_in_reply.h"

namespace game {

struct Opponent {
  std::optional<OtherUser> other_user;
  std::optional<TeamData> user_team;
  std::vector<OwnedFootballerData> user_footballers;   // all of them his
  FIELDS(other_user, user_team, user_footballers)
};
std::optional<Opponent> ReadOpponent(const Network::Reply& reply);

// "helpers". The names that a club has given its footballers are shown to those who speak its language.
void ReadHelpers(const Network::Reply& reply, Records<LentFootballer>& helpers);

// Whom the player wants to be helped by.
struct HelperSetting {
  int manual_mode = 0;   // 0: the server chooses
  int cup_helper_user_id_1 = 0, cup_helper_user_id_2 = 0, cup_helper_user_id_3 = 0, cup_helper_user_id_4 = 0;
  int cup_helper_user_id_5 = 0;

  static HelperSetting Read(const Network::Reply& reply);
  Network::Body ToBody() const;
};

}  // namespace game

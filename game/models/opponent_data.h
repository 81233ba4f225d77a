#pragma once
// Another club that plays with a deck of its own: whose it is, the deck, and everybody in it.
//
//   OpponentData opponent(club, deck, reply.footballers);
//   if (auto keeper = opponent.GetKeeperData()) ...        // none: nobody stands there, or he wasn't sent along
#include "game/models/other_user.h"
#include "game/models/team_data.h"
#include "game/models/user_data.h"

namespace game {

struct OpponentData {
  using Footballer = std::shared_ptr<OwnedFootballerData>;

  UserData user;
  TeamData user_team;                 // with its work form
  OwnedFootballers userFootballers;   // set up

  OpponentData() = default;
  OpponentData(UserData user, TeamData deck, OwnedFootballers footballers)
      : user(std::move(user)), user_team(std::move(deck)), userFootballers(std::move(footballers)) {
    user_team.AfterSetup();
  }
  OpponentData(UserData user, TeamData deck, const std::vector<Footballer>& footballers);   // sets them up

  Footballer GetKeeperData() const { return Find(user_team.goalKeeper); }
  Footballer GetFieldPlayerData(int slot) const { return Find(user_team.fieldPlayers.at(slot)); }
  Footballer GetSubPlayerData(int place) const {   // the bench stands close together
    return place >= 0 && place < TeamDefine::SUB_PLAYER_NUM ? Find(user_team.subPlayers[place]) : nullptr;
  }

 private:
  Footballer Find(const OwnedFootballerInfo& info) const {
    auto found = userFootballers.find(info);
    return found == userFootballers.end() ? nullptr : found->second;
  }
};

// The same as a tournament's server tells of it.
struct PvpOpponentData : OpponentData {
  OtherUser other_user;
  PvpOpponentData() = default;
  PvpOpponentData(OtherUser club, TeamData deck, const std::vector<Footballer>& footballers)
      : OpponentData(club.GetConvertUserData(), std::move(deck), footballers), other_user(std::move(club)) {}
};

}  // namespace game

#pragma once
// A footballer whom another club lends for a match.
#include <memory>

#include "game/models/other_user.h"
#include "game/models/owned_footballer_data.h"

namespace game {

struct CupHelper {
  std::shared_ptr<OtherUser> other_user;   // who lends him; none: nobody knows
  std::shared_ptr<OwnedFootballerData> user_footballer;
  OwnedFootballerType footballer_type = OwnedFootballerType::Pc;
  int footballer_id = 0;

  int UserID() const { return other_user ? other_user->user_id : 0; }
  game::OwnedFootballerInfo OwnedFootballerInfo() const {
    return user_footballer ? user_footballer->OwnedFootballerInfo() : game::OwnedFootballerInfo{};
  }
  void Setup() { if (user_footballer) user_footballer->SetupHelper(0); }
};

}  // namespace game

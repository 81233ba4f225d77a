#pragma once
// A footballer whom another club lends for a match.
#include <memory>

#include "game/models/cups.h"
#include "game/models/lent_footballer.h"
#include "game/models/other_user.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/played_last.h"

namespace game {

struct CupHelper {
  std::shared_ptr<OtherUser> other_user;   // who lends him; none: nobody knows
  std::shared_ptr<CupResult> cup_result;   // how that club stands
  std::shared_ptr<OwnedFootballerData> user_footballer;
  OwnedFootballerType footballer_type = OwnedFootballerType::Pc;
  int footballer_id = 0;

  int UserID() const { return other_user ? other_user->user_id : 0; }
  game::OwnedFootballerInfo OwnedFootballerInfo() const {
    return user_footballer ? user_footballer->OwnedFootballerInfo() : game::OwnedFootballerInfo{};
  }
  void Setup() { if (user_footballer) user_footballer->SetupHelper(0); }

  // As a server tells of him, and ready to play.
  static std::shared_ptr<const CupHelper> Of(const LentFootballer& lent) {
    const auto share = []<class T>(const std::optional<T>& value) { return value ? std::make_shared<T>(*value) : nullptr; };
    auto helper = std::make_shared<CupHelper>(CupHelper{share(lent.other_user), share(lent.cup_result), share(lent.user_footballer)});
    if (lent.user_footballer) {
      helper->footballer_type = lent.user_footballer->footballer_type;
      helper->footballer_id = lent.user_footballer->footballer_id;
    }
    helper->Setup();
    return helper;
  }
};

// Orders for lists: below 0 when the first comes first. None comes last, after those whom nobody is known to lend.
struct CupHelperUserIdSort {
  static int Compare(const CupHelper* a, const CupHelper* b) {
    const auto place = [](const CupHelper* helper) {
      return std::pair(!helper ? 2 : helper->other_user ? 0 : 1, helper ? helper->UserID() : 0);
    };
    return (place(a) > place(b)) - (place(a) < place(b));
  }
};
struct CupHelperPlayedAtSort {   // whose club played last
  static int Compare(const CupHelper* a, const CupHelper* b) { return ComparePlayedLast(a, b, &CupHelper::other_user); }
};

}  // namespace game

#pragma once
// At a happy moment, asks whether the game is fun, and whoever says yes is led to where the store takes reviews. At most
// once a day, and never again once that has opened. A build whose settings name no such page asks nobody.
//
//   ReviewUtility::ShowReviewRequest(ReviewRequestData::EReviewRequestPoint::LeagueRankUp);
#include "engine/core/step.h"
#include "game/save/settings_of_screens.h"

namespace game {

struct ReviewRequester {
  static engine::Task<bool> RequestReviewAsync();   // true: the store's page has opened
  static std::string& Page();                       // of the build's settings
};
struct ReviewUtility {
  static engine::Task<> ShowReviewRequest(ReviewRequestData::EReviewRequestPoint requestPoint);
};

}  // namespace game

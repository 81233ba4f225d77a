#pragma once
// At a happy moment, asks whether the game is fun, and whoever says yes is shown the store's form. At most once a day,
// and never again once that was shown.
//
//   ReviewUtility::ShowReviewRequest(ReviewRequestData::EReviewRequestPoint::LeagueRankUp);
#include "engine/core/step.h"
#include "game/save/settings_of_screens.h"

namespace game {

struct ReviewRequester {
  static engine::Task<bool> RequestReviewAsync();   // true: the store's form was shown
};
struct ReviewUtility {
  static engine::Task<> ShowReviewRequest(ReviewRequestData::EReviewRequestPoint requestPoint);
};

}  // namespace game

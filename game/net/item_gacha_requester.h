#pragma once
// A draw of things instead of footballers.
#include "game/net/api_requester.h"

namespace gacha { class PlayGachaRequest; class PlayItemGachaResponse; }

namespace game {

struct ItemGachaResult {
  int target_type = 0, target_value = 0, target_count = 0;   // as AwardItem
};

class PlayItemGachaRequester : public ApiRequesterGateway<gacha::PlayGachaRequest, gacha::PlayItemGachaResponse> {
 public:
  explicit PlayItemGachaRequester(int schedule_id);
  ItemGachaResult mGachaResult;

 private:
  void onSuccess(const gacha::PlayItemGachaResponse& reply) override;
};

}  // namespace game

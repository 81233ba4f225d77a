#include "game/net/item_gacha_requester.h"

#include "proto/gacha.pb.h"

namespace game {

PlayItemGachaRequester::PlayItemGachaRequester(int schedule_id)
    : ApiRequesterGateway(Network::Command::PlayItemGacha, "gacha.GachaService.PlayItemGacha") {
  request.set_gacha_schedule_id(schedule_id);
}
void PlayItemGachaRequester::onSuccess(const gacha::PlayItemGachaResponse& reply) {
  auto& won = reply.gacha_result();
  mGachaResult = {won.target_type(), won.target_value(), won.target_count()};
}

}  // namespace game

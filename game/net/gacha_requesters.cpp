#include "game/net/gacha_requesters.h"

#include "game/data/constants.h"
#include "game/net/owned_footballer.h"
#include "proto/gacha.pb.h"

namespace game {

using Network::Command;

static std::vector<UserTicket> ToRecords(const google::protobuf::RepeatedPtrField<item::UserTicket>& messages) {
  std::vector<UserTicket> tickets;
  for (auto& message : messages) tickets.push_back({message.item_id(), message.cnt()});
  return tickets;
}

static ScoutRecord ToRecord(const gacha::UserGacha& scout) {
  return {scout.play_total(), scout.retry_num(), {scout.newcomers().begin(), scout.newcomers().end()}};
}

GetPlayGachasApiRequester::GetPlayGachasApiRequester()
    : ApiRequesterGateway(Command::GetPlayGachas, "gacha.GachaService.GetPlayGachas") {}
void GetPlayGachasApiRequester::onSuccess(const gacha::GetPlayGachasResponse& reply) {
  mUserTickets = ToRecords(reply.user_tickets());
  for (auto& scout : reply.user_gachas()) mScouts[scout.gacha_schedule_id()] = ToRecord(scout);
}

PlayGachaApiRequester::PlayGachaApiRequester(int schedule_id, const std::vector<int>& campaign_schedule_ids, bool is_retry)
    : ApiRequesterGateway(Command::PlayGacha, "gacha.GachaService.PlayGacha") {
  request.set_gacha_schedule_id(schedule_id);
  for (int id : campaign_schedule_ids) request.add_campaign_schedule_ids(id);
  request.set_is_retry(is_retry);
}
void PlayGachaApiRequester::onSuccess(const gacha::PlayGachaResponse& reply) {
  mUserTickets = ToRecords(reply.user_tickets());
  const int place = GameConstantDataManager::Get("ADD_FOOTBALLER_TO_CLUB_HOUSE")->intValue;
  for (auto& result : reply.gacha_results())
    mGachaResults.push_back({place, result.target_type(), result.target_value(), 1, std::nullopt});
  mUserFootballers = GetOwnedFootballerData(reply.user_footballers());
  mInClubHouse = {reply.in_club_house().begin(), reply.in_club_house().end()};
  mRisen = {reply.risen().begin(), reply.risen().end()};
  for (auto& gift : reply.gifts()) mGifts.push_back(gift.item_id());
  mGoneHome = {reply.gone_home().begin(), reply.gone_home().end()};
  mStep = reply.step();
  mScout = ToRecord(reply.user_gacha());
}

GetGachaHistoriesApiRequester::GetGachaHistoriesApiRequester(int page, GachaHistoryType type)
    : ApiRequesterGateway(Command::GetGachaHistories, "gacha.GachaService.GetGachaHistories") {
  request.set_page(page);
  request.set_target_type(static_cast<int>(type));
}
void GetGachaHistoriesApiRequester::onSuccess(const gacha::GetGachaHistoriesResponse& reply) {
  mNowPage = reply.now_page(), mMaxPage = reply.max_page(), mCountPerPage = reply.count_per_page();
  for (auto& line : reply.gacha_histories())
    mGachaHistories.push_back({.GachaScheduleId = line.gacha_schedule_id(), .TargetType = line.target_type(),
                               .TargetValue = line.target_value(), .Cnt = std::max(1, line.target_count()),
                               .CostType = line.cost_type(), .CostValue = line.cost_value(),
                               .TicketItemId = line.ticket_item_id(), .TicketValue = line.ticket_value(),
                               .Created = line.created()});
}

}  // namespace game

/*
 * Builds the request for a draw and copies the replies about draws and the present box into the
 * members that callers look at. A Read picks its parts out of the reply by key and leaves the rest
 * to its base class, whose Read it has to call itself because the override replaces it. DrawReply
 * is the middle step: it adds results, scouts and tickets to what ClubReply reads.
 */
#include "game/net/legacy/requests/scout.h"

namespace game {

using Network::Command;
using Network::OrNull;
using Network::Reply;

void MessageGetPlayGachas::Read(const Reply& reply) {
  reply.Plain("user_gachas", mUserGachas);
  reply.Plain("user_tickets", mUserTickets);
  reply.Get("retry_gacha_status", mRetryGachaStatus);
}

void DrawReply::Read(const Reply& reply) {
  reply.Plain("gacha_results", mGachaResults);
  reply.Plain("user_gachas", mUserGachas);
  reply.Plain("user_tickets", mUserTickets);
  ClubReply::Read(reply);
}
// is_day_free goes out as the number 1 or 0, not as true or false. The transaction_key is handed
// over without OrNull, unlike in MessageCancelRetryGacha.
MessagePlayGacha::MessagePlayGacha(const Draw& draw)
    : DrawReply(Command::PlayGacha, {{"transaction_key", draw.transaction_key},
                                     {"gacha_schedule_id", draw.gacha_schedule_id},
                                     {"step", draw.step},
                                     {"use_priority_ticket", draw.user_priority_ticket},
                                     {"master_versions", OrNull(Described(draw.master_versions))},
                                     {"campaign_schedule_ids", OrNull(draw.campaign_schedule_ids)},
                                     {"is_day_free", int(draw.is_day_free)}}) {}
// Without the closing call, mGachaResults, mUserGachas, mUserTickets and the club's part would
// stay unread.
void MessagePlayGacha::Read(const Reply& reply) {
  reply.Get("transaction_key", mTransactionKey);
  reply.Get("retry_end_time", mRetryEndTime);
  reply.Get("retry_num", mRetryNum);
  DrawReply::Read(reply);
}
void MessageGetGachaHistories::Read(const Reply& reply) {
  PageReply::Read(reply);
  reply.Strict("gacha_histories", mGachaHistories);
}

void MessageGetUserBoxItems::Read(const Reply& reply) {
  reply.Strict("items", mItems);
  reply.Get("user_clubhouse_cnt", mUserClubhouseCnt);
  reply.Get("total_count", mTotalCount);
  reply.Get("footballer_count", mFootballerCount);
}
void MessageReceiveUserBoxItem::Read(const Reply& reply) {
  ClubReply::Read(reply);
  reply.Plain("receive_item_results", mReceiveItemResults);
  reply.Get("absorb_result", mAbsordResult);
}
void MessageSellUserBoxItem::Read(const Reply& reply) {
  reply.Get("game_point", mGamePoint);
  reply.Plain("get_items", mGetItems);
}
void MessageGetUserBoxHistories::Read(const Reply& reply) {
  PageReply::Read(reply);
  reply.Plain("user_box_histories", mUserBoxHistories);
  reply.Get("total_count", mTotalCount);
  reply.Get("footballer_count", mFootballerCount);
}

}  // namespace game

/*
 * Builds the requests for coaching, stays abroad and daily training, and reads their replies. Many
 * bodies carry the master versions, run through Described and then OrNull. For abroad, ReadPlaces
 * is the part common to the replies, and Read puts the footballer before it. A daily training
 * takes two requests, a start that yields a transaction key and a save that hands it back with the
 * results.
 */
#include "game/net/legacy/requests/training.h"

#include "engine/core/json.h"

namespace game {

using Network::OrNull;
using Network::Reply;

// The server takes this list as a text, too.
static std::optional<std::string> AsText(const MessageUseCoach::Tickets& tickets) {
  // No list and an empty list are kept apart: the first gives an empty optional, which the
  // constructor below passes to OrNull, while the second gives a text without going through
  // ToJson.
  if (!tickets) return {};
  return tickets->empty() ? "" : engine::ToJson(*tickets);
}
// Although the key is item_ids, it carries the whole tickets, as one JSON text and not as a list
// of numbers. The reply is left to FootballerReply.
MessageUseCoach::MessageUseCoach(int64_t user_footballer_id, const Tickets& tickets,
                                 const MasterVersions& master_versions)
    : FootballerReply(Command::UseCoach, {{"user_footballer_id", user_footballer_id},
                                          {"item_ids", OrNull(AsText(tickets))},
                                          {"master_versions", OrNull(Described(master_versions))}}) {}

// Separate from Read because the overview of places, MessageGetAbroadTraining, has no footballer
// to read and calls just this.
void AbroadReply::ReadPlaces(const Reply& reply) {
  reply.Plain("user_abroads", mUserAbroads);
  reply.Plain("user_item_stacks", mUserItemStacks);
}
void AbroadReply::Read(const Reply& reply) {
  FootballerReply::Read(reply);
  ReadPlaces(reply);
}
MessageUseAbroadTicket::MessageUseAbroadTicket(int64_t user_footballer_id, int abroad_slot, int abroad_training_id,
                                               const MasterVersions& master_versions,
                                               const std::optional<std::vector<int>>& campaign_schedule_ids)
    : AbroadReply(Command::UseAbroadTicket, {{"user_footballer_id", user_footballer_id},
                                             {"abroad_slot", abroad_slot},
                                             {"abroad_training_id", abroad_training_id},
                                             {"master_versions", OrNull(Described(master_versions))},
                                             {"campaign_schedule_ids", OrNull(campaign_schedule_ids)}}) {}
// The footballer and the places come from AbroadReply; only the coefficient is particular to his
// return.
void MessageGetAbroadFootballer::Read(const Reply& reply) {
  AbroadReply::Read(reply);
  reply.Get("footballer_exp_campaign_coefficient", mFootballerExpCampaignCoefficient);
}

void MessageGetDailyTraining::Read(const Reply& reply) {
  reply.Get("daily_training_game_type", mDailyTrainingGameType);
  reply.Get("daily_total_point", mDailyTotalPoint);
  reply.Get("daily_max_point", mDailyMaxPoint);
}
// The version list is moved into the options and isn't part of the body, whereas the master
// versions and campaigns are.
MessageStartDailyTraining::MessageStartDailyTraining(int game_type, const MasterVersions& master_versions,
                                                     const std::optional<std::vector<int>>& campaign_schedule_ids,
                                                     std::vector<std::string> version_list)
    : Message(Command::StartDailyTraining,
              {{"daily_training_game_type", game_type},
               {"master_versions", OrNull(Described(master_versions))},
               {"campaign_schedule_ids", OrNull(campaign_schedule_ids)}},
              {.version_list = std::move(version_list)}) {}
// check_master_versions is passed on as the caller's map, without the Described that the other
// requests use for master versions. Results and status go in without OrNull, the key and the map
// with it.
MessageSaveDailyTraining::MessageSaveDailyTraining(const Training& training)
    : Message(Command::SaveDailyTraining, {{"transaction_key", OrNull(training.transaction_key)},
                                           {"daily_training_game_type", training.game_type},
                                           {"daily_training_results", training.results},
                                           {"daily_training_status", training.status},
                                           {"check_master_versions", OrNull(training.check_master_versions)}}) {}
void MessageSaveDailyTraining::Read(const Reply& reply) {
  reply.Plain("result_bonuses", mResultBonuses);
  // The points have other keys than in MessageGetDailyTraining, with "now_" in front, so the two
  // Reads can't share their lines.
  reply.Get("now_daily_total_point", mNowDailyTotalPoint);
  reply.Get("now_daily_max_point", mNowDailyMaxPoint);
  reply.Plain("result_drop_items", mResultDropItems);
  reply.Get("earn_point_campaign_coefficient", mEarnPointCampaignCoefficient);
  reply.Get("earn_point_rookie_campaign_coefficient", mEarnPointRookieCampaignCoefficient);
}

}  // namespace game

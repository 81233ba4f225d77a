/*
 * Fills the bodies of cup requests and copies their replies into the messages' fields. Most
 * requests start from CupKey::ToBody, which names the cup, and add their own values to it. The
 * Read methods run when a reply has come, so until then the fields hold their defaults.
 */
#include "game/net/legacy/requests/cups.h"

namespace game {

using Network::Body;
using Network::Reply;

// The names here are the ones the requests share, including those in cup_matches.cpp, so renaming
// one changes them all.
Body CupKey::ToBody() const {
  return {{"cup_type", cup_type},
          {"target_schedule_value", target_schedule_value},
          {"target_phase_id", target_phase_id}};
}

void MessageGetPossibilityCup::Read(const Reply& reply) {
  PossibilityCupInfo info;
  reply.Get("current_cups", info.current_cups);
  reply.Get("first_grades", info.first_grades);
  reply.Get("cup_schedule_ids", info.cup_schedule_ids);
  reply.Get("regulation_cup_schedule_ids", info.regulation_cup_schedule_ids);
  reply.Get("challenge_cup_schedule_id", info.challenge_cup_schedule_id);
  reply.Get("beginner_cup_schedule_id", info.beginner_cup_schedule_id);
  reply.Get("get_campaign_items", info.get_campaign_items);
  // The same list is read a second time because CupGift also takes the `number`, which
  // MessageSaveCupResultViewed can send back once the player has heard of the gift.
  reply.Plain("get_campaign_items", mGifts);
  reply.Get("cup_all_play_campaign_award_world_cup_groups", info.cup_all_play_campaign_award_world_cup_groups);
  mPossibilityCup = std::move(info);
}
void MessageGetCupMatchOpponent::Read(const Reply& reply) {
  mOpponent = ReadOpponent(reply);
  reply.Get("other_result", mOtherResult);
  reply.Get("transaction_key", mTransactionKey);
  reply.Find("club_power", mClubPower);
}
void MessageSaveCupResultViewed::Read(const Reply& reply) {
  reply.Get("current_cup_result", mCurrentCupResult);
  reply.Strict("result_awards", mResultAwards);
}

MessageGetCupHelpers::MessageGetCupHelpers(const CupKey& cup, std::optional<int> limit,
                                           const std::optional<std::string>& transaction_key)
    : Message(Command::GetCupHelpers,
              cup.ToBody().Add({"limit", limit}).Add({"transaction_key", Network::OrNull(transaction_key)})) {}

// The transaction key alone names the match, so no CupKey is needed. The status under read_also
// lets Read fill the fields after a refusal too.
MessageGiveUpCupMatch::MessageGiveUpCupMatch(const std::string& transaction_key)
    : Message(Command::GiveUpCupMatch, {{"transaction_key", transaction_key}},
              {.read_also = {Network::StatusCode::CUP_REGULATION_VIOLATION}}) {}
void MessageGiveUpCupMatch::Read(const Reply& reply) {
  reply.Plain("get_campaign_items", mGetCampaignItems);
  reply.Get("current_cup_result", mCurrentCupResult);
  reply.Get("result_drop_items", mResultDropItems);
}

// The flag travels as a number: true is sent as 1 and false as 0.
MessageGetCupRankUsers::MessageGetCupRankUsers(const CupKey& cup, int page, bool ownRank)
    : Message(Command::GetCupRankUsers, cup.ToBody().Add({"page", page}).Add({"own_rank", ownRank ? 1 : 0})) {}
void MessageGetCupRankUsers::Read(const Reply& reply) {
  reply.Get("cup_result", mCupResult);
  reply.Plain("cup_rankings", mCupRankings);
  reply.Get("ranking_total_page", mRankingTotalPage);
  reply.Get("page", mPage);
  reply.Get("is_own_rank", mIsOwnRank);
  // Prizes are optional in this reply, so Has guards the strict reading and mResultAwards stays
  // empty without them. MessageSaveCupResultViewed reads the same key with no such guard.
  if (reply.Has("result_awards")) reply.Strict("result_awards", mResultAwards);
}

void MessageGetUserCupHelperSetting::Read(const Reply& reply) {
  mSetting = HelperSetting::Read(reply);
  ReadHelpers(reply, mHelpers);
  reply.Find("max_rental_select_friend", mMaxRentalSelectFriend);
}

}  // namespace game

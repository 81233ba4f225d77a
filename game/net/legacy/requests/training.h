/*
 * Declares the messages by which footballers grow outside matches. Coaching and the abroad
 * requests build on FootballerReply, and AbroadReply adds the places and item stacks to it. The
 * daily training messages derive straight from Message and are used in turn: ask for the game type
 * and points, start, then save with the key from the start.
 */
#pragma once
// Growing without matches: coaches, stays abroad, and the training of the day.
#include <map>

#include "game/models/career.h"
#include "game/models/training_records.h"
#include "game/models/user_abroad.h"
#include "game/net/legacy/requests/items.h"

namespace game {

struct MessageUseCoach : FootballerReply {
  using Tickets = std::optional<std::vector<UserTicket>>;
  // An absent ticket list and an empty one are sent differently, so don't replace one by the
  // other.
  MessageUseCoach(int64_t user_footballer_id, const Tickets& tickets, const MasterVersions& master_versions);
};

// ---- abroad

struct AbroadReply : FootballerReply {   // whom it is about, and all places
  // Both lists are filled together by ReadPlaces, in the reply to any of the three abroad
  // requests.
  Records<UserAbroad> mUserAbroads;
  Records<UserItemStack> mUserItemStacks;

 protected:
  using FootballerReply::FootballerReply;
  void ReadPlaces(const Network::Reply& reply);
  void Read(const Network::Reply& reply) override;
};
struct MessageGetAbroadTraining : AbroadReply {   // nobody in particular
  explicit MessageGetAbroadTraining(std::vector<std::string> version_list = {})
      : AbroadReply(Command::GetAbroadTraining, {}, {.version_list = std::move(version_list)}) {}

 private:
  // Skips FootballerReply::Read, so the members inherited from it aren't filled by this message.
  void Read(const Network::Reply& reply) override { ReadPlaces(reply); }
};
struct MessageUseAbroadTicket : AbroadReply {
  // No Read is declared, so AbroadReply's brings back both the footballer and the places.
  MessageUseAbroadTicket(int64_t user_footballer_id, int abroad_slot, int abroad_training_id,
                         const MasterVersions& master_versions,
                         const std::optional<std::vector<int>>& campaign_schedule_ids);
};
struct MessageGetAbroadFootballer : AbroadReply {   // he comes home
  // The slot alone says who is meant; the footballer himself comes back in the reply.
  explicit MessageGetAbroadFootballer(int abroad_slot)
      : AbroadReply(Command::GetAbroadFootballer, {{"abroad_slot", abroad_slot}}) {}
  int mFootballerExpCampaignCoefficient = 0;

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- the training of the day

struct ResultBonus {
  int daily_training_award_type = 0;
  std::vector<ResultBonusItem> result_bonus_items;
  FIELDS(daily_training_award_type, result_bonus_items)
};

struct MessageGetDailyTraining : Network::Message {
  explicit MessageGetDailyTraining(std::vector<std::string> version_list = {})
      : Message(Command::GetDailyTraining, {}, {.version_list = std::move(version_list)}) {}
  // The game type read here is the value that the start and the save take as their game_type.
  int mDailyTrainingGameType = 0, mDailyTotalPoint = 0, mDailyMaxPoint = 0;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageStartDailyTraining : Network::Message {
  MessageStartDailyTraining(int game_type, const MasterVersions& master_versions,
                            const std::optional<std::vector<int>>& campaign_schedule_ids,
                            std::vector<std::string> version_list = {});
  // Copy it into Training::transaction_key before this message goes away, since the save is a
  // separate message and has no other link to the start.
  std::string mTransactionKey;   // for the save

 private:
  void Read(const Network::Reply& reply) override { reply.Get("transaction_key", mTransactionKey); }
};
struct MessageSaveDailyTraining : Network::Message {
  struct Training {
    std::optional<std::string> transaction_key;
    int game_type = 0;
    // Results and status are optional, so a Training can be filled in part; what is left empty
    // stays an empty optional up to the body.
    std::optional<std::vector<DailyTrainingAction>> results;
    std::optional<DailyTrainingStatus> status;
    // Maps a name to a number. Being a std::map, it is walked in the order of its names, whatever
    // the order of insertion.
    std::optional<std::map<std::string, int>> check_master_versions;
  };
  explicit MessageSaveDailyTraining(const Training& training);
  Records<ResultBonus> mResultBonuses;
  int mNowDailyTotalPoint = 0, mNowDailyMaxPoint = 0;
  Records<GetItem> mResultDropItems;
  int mEarnPointCampaignCoefficient = 0, mEarnPointRookieCampaignCoefficient = 0;

 private:
  void Read(const Network::Reply& reply) override;
};

}  // namespace game

#pragma once
// Cups outside of their matches: which are open, how the club stands, whom it meets, and the footballers that clubs lend
// each other.
#include "game/match/match_report.h"
#include "game/models/match_rules.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/opponents.h"
#include "game/net/legacy/requests/user_records.h"

namespace game {

struct CupRanking {   // a row of a cup's table
  int ranking = 0;
  std::optional<OtherUser> other_user;
  std::optional<OtherResult> other_result;
  FIELDS(ranking, other_user, other_result)
};
struct CupStats : MatchFigures {   // one match of a cup
  int cup_type = 1;
  std::optional<int> target_schedule_value = 1, target_phase_id = 1;
  std::optional<OtherUser> other_user = OtherUser{};
  FIELDS_AFTER(MatchFigures, cup_type, target_schedule_value, target_phase_id, other_user)
  std::string GetCupName() const { return Cup().GetCupName(); }
  std::string GetCupPhaseName() const { return Cup().GetCupPhaseName(); }

 private:
  CupResult Cup() const {
    return {.cup_type = cup_type, .target_schedule_value = target_schedule_value, .target_phase_id = target_phase_id};
  }
};

// One cup, as requests name it.
struct CupKey {
  int cup_type = 0;
  std::optional<int> target_schedule_value, target_phase_id = {};
  Network::Body ToBody() const;
};

struct CupGift : GetCampaignItem {
  int number = 0;   // by which the server knows it until the player has heard of it
  FIELDS_AFTER(GetCampaignItem, engine::MayLack(number))
};

struct MessageGetPossibilityCup : Network::Message {
  explicit MessageGetPossibilityCup(std::vector<std::string> version_list = {})
      : Message(Command::GetPossibilityCup, {}, {.version_list = std::move(version_list)}) {}
  PossibilityCupInfo mPossibilityCup;   // for GameStateManager::mCurrentCupData
  Records<CupGift> mGifts;              // its get_campaign_items: what cups have brought while nobody looked

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageSaveEntryCup : Network::Message {   // signs up
  explicit MessageSaveEntryCup(const CupKey& cup) : Message(Command::SaveEntryCup, cup.ToBody()) {}
  Records<CupGift> mGetCampaignItems;

 private:
  void Read(const Network::Reply& reply) override { reply.Plain("get_campaign_items", mGetCampaignItems); }
};
struct MessageSaveCupResultViewed : Network::Message {   // the player has seen how rounds have ended, and gets their prizes
  explicit MessageSaveCupResultViewed(const CupKey& cup) : Message(Command::SaveCupResultViewed, cup.ToBody()) {}
  // He has heard of these, which he has already.
  explicit MessageSaveCupResultViewed(const std::vector<int>& gifts) : Message(Command::SaveCupResultViewed, {{"gifts", gifts}}) {}
  std::optional<CupResult> mCurrentCupResult;
  std::vector<AwardItem> mResultAwards;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetCupInfo : Network::Message {
  MessageGetCupInfo(int cup_type, int target_schedule_value, std::vector<std::string> version_list = {})
      : Message(Command::GetCupInfo, CupKey{cup_type, target_schedule_value}.ToBody(),
                {.version_list = std::move(version_list)}) {}
  std::optional<CupResult> mCurrentCupResult;

 private:
  void Read(const Network::Reply& reply) override { reply.Get("current_cup_result", mCurrentCupResult); }
};
struct MessageGetCupMatchOpponent : Network::Message {
  explicit MessageGetCupMatchOpponent(const CupKey& cup) : Message(Command::GetCupMatchOpponent, cup.ToBody()) {}
  std::optional<Opponent> mOpponent;
  std::optional<OtherResult> mOtherResult;   // how he stands
  std::string mTransactionKey;
  int mClubPower = 0;                        // what the computer's eleven is made worth; 0: somebody leads the club

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetCupHelpers : Network::Message {
  MessageGetCupHelpers(const CupKey& cup, std::optional<int> limit, const std::optional<std::string>& transaction_key);
  Records<LentFootballer> mHelpers;

 private:
  void Read(const Network::Reply& reply) override { ReadHelpers(reply, mHelpers); }
};
// Also refused with CUP_REGULATION_VIOLATION it brings all of this.
struct MessageGiveUpCupMatch : Network::Message {
  explicit MessageGiveUpCupMatch(const std::string& transaction_key);
  Records<GetCampaignItem> mGetCampaignItems;
  std::optional<CupResult> mCurrentCupResult;
  std::optional<GetItem> mResultDropItems;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetCupRankUsers : Network::Message {
  MessageGetCupRankUsers(const CupKey& cup, int page, bool ownRank);   // ownRank: the page where the player stands
  std::optional<CupResult> mCupResult;
  Records<CupRanking> mCupRankings;
  int mRankingTotalPage = 0, mPage = 0, mIsOwnRank = 0;
  std::vector<AwardItem> mResultAwards;   // that wait for him to see how rounds have ended

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetUserCupResults : Network::Message {
  MessageGetUserCupResults() : Message(Command::GetUserCupResults) {}
  Records<CupResult> mCupResults;

 private:
  void Read(const Network::Reply& reply) override { reply.Plain("cup_results", mCupResults); }
};
struct MessageGetUserCupStats : Network::Message {
  explicit MessageGetUserCupStats(const CupKey& cup) : Message(Command::GetUserCupStats, cup.ToBody()) {}
  std::vector<CupStats> mCupStats;

 private:
  void Read(const Network::Reply& reply) override { reply.Strict("cup_stats", mCupStats); }
};
struct MessageCancelCupEntry : Network::Message {
  MessageCancelCupEntry(int cup_type, std::optional<int> target_schedule_value)
      : Message(Command::CancelCupEntry, CupKey{cup_type, target_schedule_value}.ToBody()) {}
  std::optional<std::vector<TeamData>> mUserTeams;

 private:
  void Read(const Network::Reply& reply) override { mUserTeams = ReadDecks(reply); }
};

// ---- lending

struct MessageGetUserCupHelperSetting : Network::Message {
  MessageGetUserCupHelperSetting() : Message(Command::GetUserCupHelperSetting) {}
  HelperSetting mSetting;
  Records<LentFootballer> mHelpers;
  std::optional<int> mMaxRentalSelectFriend;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageSaveUserCupHelperSetting : Network::Message {
  explicit MessageSaveUserCupHelperSetting(const HelperSetting& setting)
      : Message(Command::SaveUserCupHelperSetting, setting.ToBody()) {}
};
struct MessageSaveUserCupHelperFootballer : Network::Message {   // whom the player lends
  explicit MessageSaveUserCupHelperFootballer(int64_t user_footballer_id)
      : Message(Command::SaveUserCupHelperFootballer, {{"cup_helper_user_footballer_id", user_footballer_id}}) {}
};

}  // namespace game

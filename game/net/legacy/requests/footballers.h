#pragma once
// Footballers and decks: reading them, training them, the club house, and items used on one of them. A reply with the
// whole club's replaces what the session has: GameStateManager::OwnedFootballerDataReSetup and UpdateTeamData.
#include <array>

#include "game/models/item_stack.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/club_in_reply.h"

namespace game {

// What several replies have in common: none where nothing has changed.
struct ClubReply : Network::Message {
  std::optional<OwnedFootballers> mUserFootballers;
  std::optional<std::vector<TeamData>> mUserTeams;

 protected:
  using Message::Message;
  void Read(const Network::Reply& reply) override;
};
// One footballer, as he is now. None: the server has nobody to show.
struct FootballerReply : Network::Message {
  std::shared_ptr<OwnedFootballerData> mOwnedFootballer;

 protected:
  using Message::Message;
  void Read(const Network::Reply& reply) override;
};

// ---- decks

struct MessageGetUserTeam : ClubReply {
  // Without a user, the player's own. deckType: a game constant, DECK_TYPE_MAIN.
  MessageGetUserTeam(std::optional<int> targetUserId, std::optional<int> deckType);
  int mCupType = 0;
  std::optional<int> mTargetScheduleValue;
  std::vector<int> mFormationIds;   // only of the own club

 private:
  void Read(const Network::Reply& reply) override;
  const std::optional<int> m_userId;
};
struct MessageAddUserFootballer : ClubReply {   // the first bench needs more than the club has
  MessageAddUserFootballer() : ClubReply(Command::AddUserFootballer) {}
};

// ---- one footballer

struct MessageSaveUserFootballer : ClubReply {
  MessageSaveUserFootballer(int64_t user_footballer_id, const std::optional<std::string>& other_user_footballer_name,
                            std::optional<int> other_uniform_number, std::optional<int> other_protect);

 private:
  void Read(const Network::Reply& reply) override { mUserFootballers = ReadFootballers(reply); }
};
struct MessageAssignBonusPoints : FootballerReply {
  // In the order of AbilityColumns, from ability_finish to ability_coaching.
  using Points = std::array<std::optional<int>, 17>;
  MessageAssignBonusPoints(int64_t user_footballer_id, const Points& points);
};
struct MessageUseItemLimitBreak : FootballerReply {
  MessageUseItemLimitBreak(int64_t user_footballer_id, int itemId)
      : FootballerReply(Command::UseItemLimitBreak,
                        {{"user_footballer_id", user_footballer_id}, {"item_id", itemId}}) {}
};
struct MessageAwakening : FootballerReply {
  // Of each item its id and how many.
  MessageAwakening(int64_t userFootballerId, const std::vector<std::array<int, 2>>& itemIds)
      : FootballerReply(Command::Awakening,
                        {{"user_footballer_id", userFootballerId}, {"consumed_items", itemIds}}) {}
  std::vector<UserItemStack> m_UserItemStacks;

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- the club house

struct StockFilter {   // which page of it, and in which order
  // CB, LB, RB, DMF, CMF, CAM, SS, LWB, RWB, LM, RM, LAM, RAM, FW, LW, RW, CF, ST, GK
  static constexpr int kPositions = 19;
  std::optional<int> limit;
  std::array<std::optional<int>, kPositions> positions;
  std::optional<int> filterType, filterValue, sortKeyword, sortType, offset;
};
struct StockReply : Network::Message {
  Records<OwnedFootballerData> mUserFootballerStocks;
  int mTotalCount = 0, m_FilterCount = 0;

 protected:
  StockReply(Command command, Network::Body body, const StockFilter& filter);
  void Read(const Network::Reply& reply) override;
};
struct MessageGetUserFootballerStocks : StockReply {
  explicit MessageGetUserFootballerStocks(const StockFilter& filter)
      : StockReply(Command::GetUserFootballerStocks, {}, filter) {}
};
// Also refused with FILTER_RESULT_NOT_FOUND it brings what there is.
struct MessageReceiveUserFootballerStocks : StockReply {
  MessageReceiveUserFootballerStocks(const std::vector<int64_t>& user_footballer_ids, const StockFilter& filter)
      : StockReply(Command::ReceiveUserFootballerStocks, {{"user_footballer_ids", user_footballer_ids}},
                   filter) {}
};
struct MessageSendUserFootballerStocks : ClubReply {
  explicit MessageSendUserFootballerStocks(const std::vector<OwnedFootballerInfo>& userFootballerIds);
};

// ---- skills and points, by items

struct MessageUseItemFootballerStatusReset : ClubReply {
  MessageUseItemFootballerStatusReset(int64_t userFootballerId, int itemId)
      : ClubReply(Command::UseItemFootballerStatusReset,
                  {{"user_footballer_id", userFootballerId}, {"item_id", itemId}}) {}
};

struct cRequestGiveSkill {
  int64_t mUserFootballerId = 0;
  int mItemId = 0;            // the skill ball
  int mSkillSlotNumber = 0;   // 0 for skills of set plays and passive ones
};
struct MessageUseItemFootballerGiveSkill : ClubReply {
  MessageUseItemFootballerGiveSkill(int64_t user_footballer_id, int item_id, int skill_slot_number);
  const cRequestGiveSkill RequestGiveSkill;
};
struct MessageUseItemFootballerDelSkill : ClubReply {
  // An eraser takes all: its type and slot are 0.
  MessageUseItemFootballerDelSkill(int64_t user_footballer_id, int item_id, int skill_ball_type, int slot_number);
  const int64_t UserFootballerId;
  const int ItemId, SkillballType, Slot;
};

}  // namespace game

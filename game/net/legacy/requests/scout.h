/*
 * Declares the requests for drawing with a scout, for redoing or keeping a draw, and for listing,
 * taking and selling what lies in the present box, along with the records their replies bring.
 * Constructing a message fixes its command and body; its Read later fills the public members. A
 * draw that can be redone is known by its transaction key, which comes with MessagePlayGacha or
 * MessageGetPlayGachas and goes back in the next draw or in MessageCancelRetryGacha.
 */
#pragma once
// The scouts' draws, and the present box in which some of what they find waits.
#include "game/models/gacha_history.h"
#include "game/models/received_footballers.h"
#include "game/net/legacy/requests/items.h"

namespace game {

struct DayFreeGachaData {
  int is_free = 0;
  std::string start_at, end_at;
  FIELDS(is_free, start_at, end_at)
};
struct UserGacha {   // how far the club is with one scout
  int gacha_schedule_id = 0, step = 0, play_now_step = 0, play_total = 0;
  int rare1_num = 0, rare2_num = 0, rare3_num = 0, rare4_num = 0, rare5_num = 0, rare6_num = 0, rare7_num = 0;
  int rare7s_num = 0;
  std::string step_end_time;
  DayFreeGachaData day_free1, day_free2;
  // A new member has to be named here as well as declared, since the list isn't derived from the
  // declarations.
  FIELDS(gacha_schedule_id, step, play_now_step, play_total, rare1_num, rare2_num, rare3_num, rare4_num, rare5_num,
         rare6_num, rare7_num, rare7s_num, step_end_time, day_free1, day_free2)
};
struct RetryGachaStatus {   // a draw that may still be taken again
  // Goes back to the server as Draw::transaction_key to draw again, or through
  // MessageCancelRetryGacha to keep the results below.
  std::string transaction_key;
  int gacha_schedule_id = 0;
  std::vector<GachaResult> gacha_results;
  std::string retry_end_time;
  int retry_num = 0;
  FIELDS(transaction_key, gacha_schedule_id, gacha_results, retry_end_time, retry_num)
};

struct MessageGetPlayGachas : Network::Message {
  // The body is empty; the version list travels beside it in the options. With its default the
  // message can be made without arguments.
  explicit MessageGetPlayGachas(std::vector<std::string> version_list = {})
      : Message(Command::GetPlayGachas, {}, {.version_list = std::move(version_list)}) {}
  Records<UserGacha> mUserGachas;
  Records<UserTicket> mUserTickets;
  // Stays empty unless a reply fills it, so test it before use.
  std::optional<RetryGachaStatus> mRetryGachaStatus;

 private:
  void Read(const Network::Reply& reply) override;
};

struct DrawReply : ClubReply {
  Records<GachaResult> mGachaResults;
  Records<UserGacha> mUserGachas;
  Records<UserTicket> mUserTickets;

 protected:
  using ClubReply::ClubReply;
  // Protected, not private, because MessagePlayGacha::Read calls it by name.
  // MessageCancelRetryGacha has no Read of its own and is served by this one as it stands.
  void Read(const Network::Reply& reply) override;
};
struct MessagePlayGacha : DrawReply {
  struct Draw {
    std::optional<std::string> transaction_key;   // of the draw that it replaces
    int gacha_schedule_id = 0, step = 0;
    // Sent under the key use_priority_ticket, which is spelled differently from the member.
    std::optional<int> user_priority_ticket;
    MasterVersions master_versions;
    std::optional<std::vector<int>> campaign_schedule_ids;
    bool is_day_free = false;
  };
  explicit MessagePlayGacha(const Draw& draw);
  // These belong to the draw just made. Keep mTransactionKey if the player may want to redo it:
  // the next Draw must carry it to replace this one.
  std::string mTransactionKey, mRetryEndTime;
  int mRetryNum = 0;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageCancelRetryGacha : DrawReply {   // it stays as it is
  MessageCancelRetryGacha(const std::optional<std::string>& transactionKey, int gachaScheduleId)
      : DrawReply(Command::CancelRetryGacha, {{"transaction_key", Network::OrNull(transactionKey)},
                                              {"gacha_schedule_id", gachaScheduleId}}) {}
};
struct MessageResetBoxGacha : Network::Message {
  explicit MessageResetBoxGacha(int gachaScheduleId)
      : Message(Command::ResetBoxGacha, {{"gacha_schedule_id", gachaScheduleId}}) {}
  Records<UserGacha> mUserGachas;

 private:
  void Read(const Network::Reply& reply) override { reply.Plain("user_gachas", mUserGachas); }
};
struct MessageGetGachaHistories : PageReply {
  explicit MessageGetGachaHistories(int page) : PageReply(Command::GetGachaHistories, page) {}
  // Holds the entries by value and is read with Strict, whereas Records holds shared pointers and
  // is read with Plain. A change of the type here therefore touches the Read too.
  std::vector<GachaHistory> mGachaHistories;

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- the present box

struct UserBoxHistory {
  int present_reason_id = 0, send_user_id = 0;
  std::string send_club_name;
  int target_type = 0, target_value = 0, cnt = 0;   // as AwardItem
  int receive_type = 0, send_type = 0;
  std::string created, present_receive_time, present_send_time;
  FIELDS(present_reason_id, send_user_id, send_club_name, target_type, target_value, cnt, receive_type, send_type,
         created, present_receive_time, present_send_time)
};
struct AbsorbResult {   // what an entry has done for a footballer
  int footballer_id = 0, before_level = 0, after_level = 0, before_experience = 0, after_experience = 0;
  int become_presentable = 0, become_tradable = 0;
  FIELDS(footballer_id, before_level, after_level, before_experience, after_experience, become_presentable,
         become_tradable)
};
struct ReceiveItemResult {
  int item_id = 0, receive_result = 0, before_cnt = 0, after_cnt = 0;
  FIELDS(item_id, receive_result, before_cnt, after_cnt)
};

struct MessageGetUserBoxItems : Network::Message {
  // The three optionals go into the body as they are, without OrNull, so an empty one is left to
  // the body to deal with.
  MessageGetUserBoxItems(std::optional<int> limit, std::optional<int> filter_type, std::optional<int> offset)
      : Message(Command::GetUserBoxItems,
                {{"limit", limit}, {"filter_type", filter_type}, {"offset", offset}}) {}
  std::vector<UserBox> mItems;
  int mUserClubhouseCnt = 0, mTotalCount = 0, mFootballerCount = 0;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageReceiveUserBoxItem : ClubReply {
  MessageReceiveUserBoxItem(const std::optional<std::vector<int>>& ids, std::optional<int> receiveType)
      : ClubReply(Command::ReceiveUserBoxItem, {{"box_receive_ids", ids}, {"receive_type", receiveType}}) {}
  Records<ReceiveItemResult> mReceiveItemResults;
  // Empty unless the reply brings an absorb_result, so callers must test it even after a
  // successful receipt.
  std::optional<AbsorbResult> mAbsordResult;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageSellUserBoxItem : Network::Message {
  // Wraps the single id in a list, so that both constructors send the same "ids" key. The braces
  // matter: id 7 gives a list holding just 7, where parentheses would give seven zeros.
  explicit MessageSellUserBoxItem(int id) : MessageSellUserBoxItem(std::vector{id}) {}
  explicit MessageSellUserBoxItem(const std::vector<int>& ids)
      : Message(Command::SellUserBoxItem, {{"ids", ids}}) {}
  int mGamePoint = 0;
  Records<GetItem> mGetItems;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetUserBoxHistories : PageReply {
  // PageReply's constructor takes just the command and the page, so the type is added to the
  // finished body afterwards, still before anyone can send the message.
  MessageGetUserBoxHistories(int page, std::optional<int> type)
      : PageReply(Command::GetUserBoxHistories, page) { body_.Add({"type", type}); }
  Records<UserBoxHistory> mUserBoxHistories;
  int mTotalCount = 0, mFootballerCount = 0;

 private:
  void Read(const Network::Reply& reply) override;
};

}  // namespace game

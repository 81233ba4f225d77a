/*
 * Pairs each guild request with the members its answer fills. A constructor turns arguments into
 * the body; Read, overridden here or in a shared base, later takes the reply apart. The shared
 * bases follow who is waiting for whom: one brings the guilds a club waits for, one the clubs
 * asking a guild, one the clubs a guild has asked. A cup match runs through several messages: the
 * opponent's answer brings a transaction key, and the requests for another opponent and for
 * helpers have a parameter for one. Messages without a Read of their own report no more than their
 * base does.
 */
#pragma once
// Guilds: founding and leading one, the two ways into it, what it owns, and its cups outside of the matches. Who may do
// what is the server's business: others are refused.
#include "game/models/guild.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/items.h"
#include "game/net/legacy/requests/opponents.h"

namespace game {

// ---- a guild

struct MessageGuildSignUp : Network::Message {
  // Named members keep the four ids apart, which as plain int arguments could be swapped
  // unnoticed.
  struct Founding {
    std::optional<std::string> guild_name;
    std::optional<FieldGuildUniformItems> field_uniform;
    std::optional<KeeperGuildUniformItems> keeper_uniform;
    // These aren't optional: an id left unset is sent as 0, whereas in MessageSaveGuild an unset
    // one is no change.
    int nationality_id = 0, language_id = 0, emblem_guild_item_id = 0, guild_stance_id = 0;
    // The two are sent differently: chat_room_no goes through OrNull, the comment is passed as it
    // is.
    std::optional<std::string> comment, chat_room_no;
  };
  explicit MessageGuildSignUp(const Founding& guild);
};
struct MessageGetGuild : Network::Message {   // none: the player's own
  // The version list is moved into the options of the message, apart from the body, as in
  // MessageGetTeacherDisciples.
  explicit MessageGetGuild(std::optional<int> guild_id, std::vector<std::string> version_list = {})
      : Message(Command::GetGuild, {{"guild_id", guild_id}}, {.version_list = std::move(version_list)}) {}
  std::optional<Guild> mGuild;
  Records<GuildNotice> mGuildNotice;   // the newest
  // Can be larger than the list above; the others are fetched with MessageGetGuildNotices.
  int mTotalCount = 0;                 // of all notices
  std::optional<GuildCupResult> mCurrentGuildCupResult;
  // Optional, so that having no current cup differs from an id of 0.
  std::optional<int> mCurrentGuildCupScheduleId;
  int mGuildInvitingCount = 0;         // clubs that want to join

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageSaveGuild : Network::Message {
  struct Changes {   // what isn't given stays
    std::optional<FieldGuildUniformItems> field_uniform;
    std::optional<KeeperGuildUniformItems> keeper_uniform;
    std::optional<int> nationality_id, language_id, emblem_guild_item_id, guild_stance_id;
    std::optional<std::string> comment;
    // The leaders are changed by the same request as the looks of the guild. An empty optional
    // leaves a post as it is, so it can't be used to vacate one.
    std::optional<int> master_user_id, sub_master1_user_id, sub_master2_user_id;
  };
  explicit MessageSaveGuild(const Changes& changes);
};
// The only message here that brings all three lists at once. The smaller replies further down
// refresh just the asking or the asked clubs, after which the member list held from here may be
// out of date.
struct MessageGetGuildUsers : Network::Message {
  explicit MessageGetGuildUsers(std::optional<int> guild_id)
      : Message(Command::GetGuildUsers, {{"guild_id", guild_id}}) {}
  std::vector<GuildMember> mGuildMembers, mGuildInviting, mGuildInvited;   // in it; asking; asked

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetGuildCandidates : Network::Message {
  // Three of the five parameters are optional ints, and search_flg stands directly before
  // own_nationality, so swapping those two would compile. The value goes through OrNull, unlike in
  // MessageGetGuildScoutCandidates.
  MessageGetGuildCandidates(std::optional<int> cnt, int type, const std::optional<std::string>& value,
                            std::optional<int> search_flg, std::optional<int> own_nationality)
      : Message(Command::GetGuildCandidates, {{"cnt", cnt},
                                              {"type", type},
                                              {"value", Network::OrNull(value)},
                                              {"search_flg", search_flg},
                                              {"own_nationality", own_nationality}}) {}
  std::vector<Guild> mGuildJoinCandidates;

 private:
  void Read(const Network::Reply& reply) override { reply.Strict("guild_join_candidates", mGuildJoinCandidates); }
};
struct MessageCancelGuildUsers : Network::Message {   // the player leaves
  MessageCancelGuildUsers() : Message(Command::CancelGuildUsers) {}
};
// Names the club that has to go, while MessageCancelGuildUsers needs no id because it concerns the
// player alone. Neither brings a new member list; send MessageGetGuildUsers for that.
struct MessageForcedWithdrawGuilds : Network::Message {
  explicit MessageForcedWithdrawGuilds(int user_id) : Message(Command::ForcedWithdrawGuilds, {{"user_id", user_id}}) {}
};

// ---- a club asks a guild

struct GuildStatusesReply : Network::Message {
  Records<GuildStatus> mGuildStatuses;   // whom the club still waits for

 protected:
  using Message::Message;
  // Protected and not private, because MessageGetGuildUserProposals calls it from its own
  // override.
  void Read(const Network::Reply& reply) override { reply.Plain("guild_statuses", mGuildStatuses); }
};
// The answer is the list of guilds the club waits for, so the caller can replace its own list and
// needn't add the new guild by hand.
struct MessageProposeGuildJoins : GuildStatusesReply {
  MessageProposeGuildJoins(int guild_id, const std::optional<std::string>& comment)
      : GuildStatusesReply(Command::ProposeGuildJoins, {{"guild_id", guild_id}, {"comment", comment}}) {}
};
struct MessageWithdrawGuildJoinProposals : GuildStatusesReply {
  explicit MessageWithdrawGuildJoinProposals(int guild_id)
      : GuildStatusesReply(Command::WithdrawGuildJoinProposals, {{"guild_id", guild_id}}) {}
};
// Seen from the guild: its leader answers a club, named by user_id, and gets the list of asking
// clubs back. MessageGetGuildUsers reads the same key, but with Strict and into a vector.
struct GuildInvitingReply : Network::Message {
  Records<GuildMember> mGuildInviting;

 protected:
  // Builds the body itself, since accepting and declining differ in the command alone. The other
  // two shared bases leave the body to their derived messages, which send different parameters.
  GuildInvitingReply(Command command, int user_id) : Message(command, {{"user_id", user_id}}) {}
  void Read(const Network::Reply& reply) override { reply.Plain("guild_inviting", mGuildInviting); }
};
// Brings the asking clubs but not the members, so the accepted club won't show up in a member list
// fetched earlier.
struct MessageAcceptGuildJoinProposals : GuildInvitingReply {
  explicit MessageAcceptGuildJoinProposals(int user_id)
      : GuildInvitingReply(Command::AcceptGuildJoinProposals, user_id) {}
};
struct MessageDeclineGuildJoinProposals : GuildInvitingReply {
  explicit MessageDeclineGuildJoinProposals(int user_id)
      : GuildInvitingReply(Command::DeclineGuildJoinProposals, user_id) {}
};
// Shows the club both sides of its search in one answer: the guilds it has asked, from the base,
// and its own scout entry.
struct MessageGetGuildUserProposals : GuildStatusesReply {
  explicit MessageGetGuildUserProposals(int type) : GuildStatusesReply(Command::GetGuildUserProposals, {{"type", type}}) {}
  std::optional<GuildScoutUser> mGuildScoutUser;   // what the club looks for

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- a guild asks a club

struct MessageGuildScoutConditionSetting : Network::Message {
  // The order is nationality, stance, language, while Founding and Changes put language before
  // stance. All three have the same type, so a wrong order compiles and sends the ids under the
  // wrong keys.
  MessageGuildScoutConditionSetting(std::optional<int> nationality_id, std::optional<int> guild_stance_id,
                                    std::optional<int> language_id, const std::optional<std::string>& message)
      : Message(Command::GuildScoutConditionSetting, {{"nationality_id", nationality_id},
                                                      {"guild_stance_id", guild_stance_id},
                                                      {"language_id", language_id},
                                                      {"message", message}}) {}
  // The entry as the server returned it, under the same key that MessageGetGuildUserProposals
  // reads; it can replace the one from there.
  std::optional<GuildScoutUser> mGuildScoutUser;

 private:
  void Read(const Network::Reply& reply) override { reply.Get("guild_scout_user", mGuildScoutUser); }
};
// Reads nothing back, so a caller that holds a GuildScoutUser has to drop it itself once this has
// succeeded.
struct MessageWithdrawGuildScoutConditionSetting : Network::Message {
  MessageWithdrawGuildScoutConditionSetting() : Message(Command::WithdrawGuildScoutConditionSetting) {}
};
struct MessageGetGuildScoutCandidates : Network::Message {
  MessageGetGuildScoutCandidates(std::optional<int> cnt, int type, const std::optional<std::string>& value,
                                 std::optional<int> own_nationality)
      : Message(Command::GetGuildScoutCandidates,
                {{"cnt", cnt}, {"type", type}, {"value", value}, {"own_nationality", own_nationality}}) {}
  // Entries are of the same type as a club's own scout entry, so both can be shown by the same
  // code.
  Records<GuildScoutUser> mGuildScoutCandidates;

 private:
  void Read(const Network::Reply& reply) override { reply.Plain("guild_scout_candidates", mGuildScoutCandidates); }
};
// The counterpart of GuildInvitingReply for the other direction: clubs the guild has asked. It
// inherits Message's constructors because a proposal carries a comment and a withdrawal doesn't.
struct GuildInvitedReply : Network::Message {
  Records<GuildMember> mGuildInvited;

 protected:
  using Message::Message;
  void Read(const Network::Reply& reply) override { reply.Plain("guild_invited", mGuildInvited); }
};
struct MessageProposeGuildScouts : GuildInvitedReply {
  MessageProposeGuildScouts(int user_id, const std::optional<std::string>& comment)
      : GuildInvitedReply(Command::ProposeGuildScouts, {{"user_id", user_id}, {"comment", comment}}) {}
};
// Identifies the proposal by the club alone; no id of the proposal itself is needed.
struct MessageWithdrawGuildScoutProposals : GuildInvitedReply {
  explicit MessageWithdrawGuildScoutProposals(int user_id)
      : GuildInvitedReply(Command::WithdrawGuildScoutProposals, {{"user_id", user_id}}) {}
};
struct MessageAcceptGuildScoutProposals : Network::Message {
  explicit MessageAcceptGuildScoutProposals(int guild_id)
      : Message(Command::AcceptGuildScoutProposals, {{"guild_id", guild_id}}), mGuildId(guild_id) {}
  // Kept because the message reads no answer of its own, so this is how code that handles the
  // result can tell which guild was joined. Being const, it rules out assigning one such message
  // to another.
  const int mGuildId;
};
// Declining returns the remaining guild_statuses, while accepting doesn't, so the two can't share
// a handler that expects the list.
struct MessageDeclineGuildScoutProposals : GuildStatusesReply {
  explicit MessageDeclineGuildScoutProposals(int guild_id)
      : GuildStatusesReply(Command::DeclineGuildScoutProposals, {{"guild_id", guild_id}}) {}
};

// ---- what it owns

struct MessageGetGuildItemStacks : Network::Message {
  explicit MessageGetGuildItemStacks(std::optional<int> category)
      : Message(Command::GetGuildItemStacks, {{"category", category}}) {}
  // Shares the key items with MessageGetGuildBoxItems, but the entries there are boxes and not
  // stacks.
  Records<GuildItemStack> mItems;

 private:
  void Read(const Network::Reply& reply) override { reply.Plain("items", mItems); }
};
// Has no Read of its own: what changes in the club by giving something away is left to ClubReply.
struct MessageSendGuildBoxes : ClubReply {
  MessageSendGuildBoxes(int send_type, int send_id, std::optional<int> cnt)
      : ClubReply(Command::SendGuildBoxes, {{"send_type", send_type}, {"send_id", send_id}, {"cnt", cnt}}) {}
};
struct MessageGetGuildBoxItems : Network::Message {
  MessageGetGuildBoxItems(std::optional<int> limit, std::optional<int> filter_type, std::optional<int> offset)
      : Message(Command::GetGuildBoxItems, {{"limit", limit}, {"filter_type", filter_type}, {"offset", offset}}) {}
  std::vector<GuildBox> mItems;
  // mTotalCount helps with paging: with offset 20, 10 boxes in mItems and a total of 45, there are
  // 15 more to fetch.
  int mTotalCount = 0, mProcessingGuildBoxCount = 0;

 private:
  void Read(const Network::Reply& reply) override;
};
// Asks for a single box by its id and answers with footballers and teams, so the caller can
// replace its club without a further request. An answer without footballers is an error.
struct MessageReceiveGuildBoxItem : ClubReply {
  explicit MessageReceiveGuildBoxItem(int id) : ClubReply(Command::ReceiveGuildBoxItem, {{"id", id}}) {}

 private:
  void Read(const Network::Reply& reply) override;   // the whole club, always
};
struct MessageGetGuildBoxHistories : PageReply {
  MessageGetGuildBoxHistories(int page, std::optional<int> type) : PageReply(Command::GetGuildBoxHistories, page) {
    // PageReply's constructor is given the command and the page alone, so the type is added once
    // the base has been built.
    body_.Add({"type", type});
  }
  Records<GuildBoxSendHistory> mGuildBoxSendHistories;
  Records<GuildBoxReceiveHistory> mGuildBoxReceiveHistories;

 private:
  void Read(const Network::Reply& reply) override;
};
// Keeps what the guild has reached apart from how far it has come; the two lists have different
// types and lengths and aren't matched by position.
struct MessageGetGuildAchievements : Network::Message {
  explicit MessageGetGuildAchievements(std::optional<int> guild_id)
      : Message(Command::GetGuildAchievements, {{"guild_id", guild_id}}) {}
  Records<GuildGetAchievement> mGuildGetAchievements;
  Records<GuildAchievementStatus> mGuildAchievementStatuses;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetGuildNotices : Network::Message {
  // Three optional ints in a row: check the order, as a limit passed first would be taken for a
  // guild.
  MessageGetGuildNotices(std::optional<int> guild_id, std::optional<int> limit, std::optional<int> offset)
      : Message(Command::GetGuildNotices, {{"guild_id", guild_id}, {"limit", limit}, {"offset", offset}}) {}
  Records<GuildNotice> mGuildNotice;
  int mTotalCount = 0;

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- its cups

struct MessageGetGuildCupInfo : Network::Message {   // also refused, for clubs that don't take part
  // Defined in the source file, where the two refusals that are still read are listed. Removing
  // one from that list would change what such clubs get to see.
  MessageGetGuildCupInfo();
  std::optional<Guild> mGuild;
  std::optional<UserGuildCupResult> mCurrentUserGuildCupResult;
  std::optional<GuildCupResult> mCurrentGuildCupResult;
  // Separate from the current result, so the last cup can still be shown while another is running.
  std::optional<FinishedGuildCupResult> mFinishedGuildCupResult;
  std::optional<int> mCurrentGuildCupScheduleId;

 private:
  void Read(const Network::Reply& reply) override;
};
// Shared by the first choice of an opponent and its change, so the same code can show either.
// Ranking and points are optional because 0 would look like a real value.
struct GuildCupOpponentReply : Network::Message {
  std::optional<Opponent> mOpponent;
  std::optional<int> mOpponentGuildRanking, mOpponentWeekMaxPoint;
  int mClubPower = 0;   // what the computer's eleven is made worth; 0: somebody leads the club

 protected:
  using Message::Message;
  void Read(const Network::Reply& reply) override;
};
struct MessageGetGuildCupMatchOpponent : GuildCupOpponentReply {
  explicit MessageGetGuildCupMatchOpponent(int now_play_day)
      : GuildCupOpponentReply(Command::GetGuildCupMatchOpponent, {{"now_play_day", now_play_day}}) {}
  // Empty until the answer has been read. Keep it with the opponent: the requests for a change and
  // for helpers take a key of this name.
  std::string mTransactionKey;

 private:
  void Read(const Network::Reply& reply) override;
};
// Brings a new opponent but no new key, as it uses the base's Read unchanged. A caller that
// replaces the whole earlier message with this one would lose the key it held.
struct MessageChangeGuildCupMatchOpponent : GuildCupOpponentReply {
  MessageChangeGuildCupMatchOpponent(int now_play_day, const std::optional<std::string>& transaction_key)
      : GuildCupOpponentReply(Command::ChangeGuildCupMatchOpponent,
                              {{"now_play_day", now_play_day}, {"transaction_key", Network::OrNull(transaction_key)}}) {}
};
struct MessageGetGuildCupHelpers : Network::Message {
  MessageGetGuildCupHelpers(int now_play_day, std::optional<int> limit, const std::optional<std::string>& transaction_key)
      : Message(Command::GetGuildCupHelpers, {{"now_play_day", now_play_day},
                                              {"limit", limit},
                                              {"transaction_key", Network::OrNull(transaction_key)}}) {}
  // Footballers lent by others, of the same type as in MessageGetUserGuildCupHelperSetting,
  // although filled for a match here and for the settings there.
  Records<LentFootballer> mHelpers;
  // The opponent's uniform comes first and the player's second; the order matters if these are
  // ever initialised by position.
  std::optional<FieldGuildUniformItems> mOpponentFieldGuildUniformItems, mFieldGuildUniformItems;
  std::optional<KeeperGuildUniformItems> mOpponentKeeperGuildUniformItems, mKeeperGuildUniformItems;

 private:
  void Read(const Network::Reply& reply) override;
};
// Reads the results of the player and of the guild, but no opponent; that takes another request.
struct MessageUseRematchGuildCup : Network::Message {
  explicit MessageUseRematchGuildCup(int now_play_day)
      : Message(Command::UseRematchGuildCup, {{"now_play_day", now_play_day}}) {}
  std::optional<UserGuildCupResult> mCurrentUserGuildCupResult;
  std::optional<GuildCupResult> mCurrentGuildCupResult;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetGuildCupRanks : Network::Message {
  explicit MessageGetGuildCupRanks(int schedule_id)
      : Message(Command::GetGuildCupRanks, {{"guild_cup_schedule_id", schedule_id}}), mGuildCupScheduleId(schedule_id) {}
  // The rankings are read without the cup they belong to, so the id asked for is kept here. It
  // lets an answer that arrives late be matched to its cup.
  const int mGuildCupScheduleId;
  Records<GuildRanking> mGuildRankings;

 private:
  void Read(const Network::Reply& reply) override { reply.Plain("guild_rankings", mGuildRankings); }
};
// Unlike MessageGetGuildCupRanks it doesn't keep the schedule id, so the caller has to remember
// which cup it asked about.
struct MessageGetGuildCupResults : Network::Message {
  MessageGetGuildCupResults(std::optional<int> guild_id, int schedule_id)
      : Message(Command::GetGuildCupResults, {{"guild_id", guild_id}, {"guild_cup_schedule_id", schedule_id}}) {}
  std::optional<GuildCupResult> mGuildCupResult;

 private:
  void Read(const Network::Reply& reply) override { reply.Get("guild_cup_result", mGuildCupResult); }
};
// Reads the setting, the helpers and the guild together. mSetting can be changed and handed
// straight to MessageSaveUserGuildCupHelperSetting.
struct MessageGetUserGuildCupHelperSetting : Network::Message {
  MessageGetUserGuildCupHelperSetting() : Message(Command::GetUserGuildCupHelperSetting) {}
  HelperSetting mSetting;
  Records<LentFootballer> mHelpers;
  std::optional<Guild> mGuild;

 private:
  void Read(const Network::Reply& reply) override;
};
// The body comes whole from the setting's ToBody, so a new part of the setting is added in
// HelperSetting and not here. No changed setting is read back.
struct MessageSaveUserGuildCupHelperSetting : Network::Message {
  explicit MessageSaveUserGuildCupHelperSetting(const HelperSetting& setting)
      : Message(Command::SaveUserGuildCupHelperSetting, setting.ToBody()) {}
};

}  // namespace game

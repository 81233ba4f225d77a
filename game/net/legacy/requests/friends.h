/*
 * Pairs requests with their answers: a constructor hands the command and its parameters to the
 * base, and a Read override later copies the reply into public members. Until Read has run, those
 * members hold just their defaults. Requests that change or list friendships share one base,
 * FriendsReply, so they bring back the same three lists. The small structs are the elements of
 * such lists or single parts of an answer, and they name their members in FIELDS. A message
 * without its own Read, like the one that proposes a friendship, adds no data to what its base
 * offers.
 */
#pragma once
// Clubs that know each other: friends, teachers and disciples, and the rooms where they talk.
#include "game/models/guild.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/items.h"

namespace game {

// An entry of all three friendship lists and of the chat members. The time is kept as text, and
// other_user may be empty, so test it before use.
struct Friend {
  std::optional<OtherUser> other_user;
  std::string propose_time;
  FIELDS(other_user, propose_time)
};

// The value goes through OrNull here, while MessageGetTeacherCandidates, which takes the same four
// parameters, passes its optional as it is. The two bodies are therefore built differently when no
// value is given; keep that in mind before sharing code between them.
struct MessageGetFriendCandidates : Network::Message {
  MessageGetFriendCandidates(std::optional<int> cnt, int type, const std::optional<std::string>& value,
                             std::optional<int> own_nationality)
      : Message(Command::GetFriendCandidates, {{"cnt", cnt},
                                               {"type", type},
                                               {"value", Network::OrNull(value)},
                                               {"own_nationality", own_nationality}}) {}
  std::vector<OtherUser> mFriendCandidates;

 private:
  void Read(const Network::Reply& reply) override { reply.Strict("friend_candidates", mFriendCandidates); }
};

// Base of the requests whose answer is the whole state of the player's friendships. Its Read
// serves them all, so a caller can treat a fetched list and the outcome of a withdrawal or refusal
// alike.
struct FriendsReply : Network::Message {
  Records<Friend> mFriends, mInviting, mInvited;   // whom the player has asked; who has asked him

 protected:
  using Message::Message;
  // For requests that name just one club. Those with another body use the constructors inherited
  // from Message instead.
  FriendsReply(Command command, int user_id) : Message(command, {{"user_id", user_id}}) {}
  void Read(const Network::Reply& reply) override;
};
struct MessageGetFriendships : FriendsReply {
  MessageGetFriendships(std::optional<int> filter_type, const std::optional<std::string>& filter_value)
      : FriendsReply(Command::GetFriendships, {{"filter_type", filter_type}, {"filter_value", filter_value}}) {}
};
// Derives from Message and not from FriendsReply, so no lists come with it. To show the new
// proposal, MessageGetFriendships has to be sent afterwards.
struct MessageProposeFriendships : Network::Message {
  explicit MessageProposeFriendships(int user_id) : Message(Command::ProposeFriendships, {{"user_id", user_id}}) {}
};
struct MessageWithdrawFriendshipProposals : FriendsReply {
  explicit MessageWithdrawFriendshipProposals(int user_id)
      : FriendsReply(Command::WithdrawFriendshipProposals, user_id) {}
};
// Needs two parameters, so it builds its own body and skips the constructor that takes just a
// user_id. The room number is passed without OrNull, unlike in MessageSaveFriendChat.
struct MessageAcceptFriendshipProposals : FriendsReply {
  MessageAcceptFriendshipProposals(const std::optional<std::string>& friend_chat_room_no, int user_id)
      : FriendsReply(Command::AcceptFriendshipProposals,
                     {{"friend_chat_room_no", friend_chat_room_no}, {"user_id", user_id}}) {}
};
struct MessageDeclineFriendshipProposals : FriendsReply {
  explicit MessageDeclineFriendshipProposals(int user_id)
      : FriendsReply(Command::DeclineFriendshipProposals, user_id) {}
};
struct MessageCancelFriendships : FriendsReply {
  explicit MessageCancelFriendships(int user_id) : FriendsReply(Command::CancelFriendships, user_id) {}
};

// ---- talking

struct MessageSaveFriendChat : Network::Message {
  MessageSaveFriendChat(const std::optional<std::string>& friend_chat_room_no, int user_id)
      : Message(Command::SaveFriendChat,
                {{"friend_chat_room_no", Network::OrNull(friend_chat_room_no)}, {"user_id", user_id}}) {}
};
// Collects in one request everybody the player can talk to. Friends and guild members stay in
// separate lists of different types, so a club that is both can turn up twice.
struct MessageGetChatMember : Network::Message {
  MessageGetChatMember() : Message(Command::GetChatMember) {}
  Records<Friend> mFriends;
  std::vector<GuildMember> mGuildMembers;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetFriendChatRooms : Network::Message {
  MessageGetFriendChatRooms() : Message(Command::GetFriendChatRooms) {}
  // Kept as text so that one type holds every form: a room sent as 42 is stored as "42".
  std::vector<std::string> m_FriendChatRooms;   // also those that come as numbers

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- teachers and disciples. Times say from when something is possible again.

struct TeacherCandidates {
  // May be empty even though the entry itself exists, so student_count can be present without a
  // club to show.
  std::optional<OtherUser> other_user;
  int student_count = 0;
  FIELDS(other_user, student_count)
};
struct StudentUser {
  std::optional<OtherUser> other_user;
  std::string cheer_release_time;
  FIELDS(other_user, cheer_release_time)
};
// Holds the teacher's id and name directly instead of an OtherUser, so an entry can be shown
// without looking the club up. An id of 0 is the default.
struct CheeringHistory {
  int teacher_user_id = 0;
  std::string teacher_club_name;
  std::vector<AwardItem> award_items;
  std::string cheer_time;
  FIELDS(teacher_user_id, teacher_club_name, award_items, cheer_time)
};
// One time for each service, since each is released separately. They stay text here; a caller has
// to parse them before comparing them with a clock.
struct SpreadTime {   // the player tells others of it
  std::string twitter_spread_release_time, line_spread_release_time, facebook_spread_release_time;
  FIELDS(twitter_spread_release_time, line_spread_release_time, facebook_spread_release_time)
};

struct MessageGetTeacherCandidates : Network::Message {
  MessageGetTeacherCandidates(std::optional<int> cnt, int type, const std::optional<std::string>& value,
                              std::optional<int> own_nationality)
      : Message(Command::GetTeacherCandidates,
                {{"cnt", cnt}, {"type", type}, {"value", value}, {"own_nationality", own_nationality}}) {}
  Records<TeacherCandidates> mTeacherCandidates;
  // Belongs to the player and not to a candidate, which is why it stands beside the list. The same
  // key comes with MessageGetTeacherDisciples and MessageCancelDisciples.
  std::string mReStudiedTime;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetTeacherDisciples : Network::Message {
  // The list is taken by value and moved on, so a caller that passes a temporary pays for no copy.
  // It travels as an option of the message and not among the body's parameters.
  explicit MessageGetTeacherDisciples(int type, std::vector<std::string> version_list = {})
      : Message(Command::GetTeacherDisciples, {{"type", type}}, {.version_list = std::move(version_list)}) {}
  Records<StudentUser> mStudentUsers;
  std::optional<SpreadTime> mSpreadTime;
  // Empty when no teacher was read; mStudentUsers is the other side of the relation, and both can
  // be filled at once.
  std::optional<OtherUser> mTeacherUser;
  std::string mReStudiedTime;
  // Three separate numbers from the server, none of them computed from mStudentUsers. A 0 can also
  // mean that nothing has been read yet.
  int mStudentCount = 0, mStudentGraduateCount = 0, mStudentTotalCount = 0;
  std::optional<CheeringHistory> mCheeringHistory;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageProposeDisciples : Network::Message {   // the player learns from that club
  explicit MessageProposeDisciples(int user_id) : Message(Command::ProposeDisciples, {{"user_id", user_id}}) {}
  Records<AwardItem> mAwardItems;

 private:
  void Read(const Network::Reply& reply) override { reply.Plain("award_items", mAwardItems); }
};
// Leaving a teacher brings back just the time. Lists from an earlier MessageGetTeacherDisciples
// aren't touched, so they have to be fetched again.
struct MessageCancelDisciples : Network::Message {
  explicit MessageCancelDisciples(int user_id) : Message(Command::CancelDisciples, {{"user_id", user_id}}) {}
  std::string mReStudiedTime;

 private:
  void Read(const Network::Reply& reply) override { reply.Get("re_studied_time", mReStudiedTime); }
};
// Reports one service by its spread_type, yet reads the times of all three as one SpreadTime that
// can replace the one from MessageGetTeacherDisciples.
struct MessageTeacherDiscipleSpreadResult : Network::Message {
  explicit MessageTeacherDiscipleSpreadResult(int spread_type)
      : Message(Command::TeacherDiscipleSpreadResult, {{"spread_type", spread_type}}) {}
  std::optional<SpreadTime> mSpreadTime;
  Records<AwardItem> mAwardItems;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageCheering : Network::Message {
  explicit MessageCheering(int user_id) : Message(Command::Cheering, {{"user_id", user_id}}) {}
  Records<StudentUser> mStudentUsers;
  // These are GetItem, whereas other rewards here are AwardItem, so code that shows one doesn't
  // fit the other without a change.
  Records<GetItem> mAwardResults;

 private:
  void Read(const Network::Reply& reply) override;
};
// The page number goes to PageReply, whose own Read has to run as well; the override calls it
// before reading the list.
struct MessageGetCheeringHistories : PageReply {
  explicit MessageGetCheeringHistories(int page) : PageReply(Command::GetCheeringHistories, page) {}
  Records<CheeringHistory> mCheeringHistories;

 private:
  void Read(const Network::Reply& reply) override;
};

}  // namespace game

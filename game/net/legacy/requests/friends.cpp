/*
 * Fills the friend, chat and teacher messages from a Reply. A Read pairs the keys of the answer
 * with the members that take them. Lists of Records go through Plain and the vector of guild
 * members through Strict, so a change of container means a change of reader too. The chat rooms
 * are unpacked by hand because their entries may differ in type.
 */
#include "game/net/legacy/requests/friends.h"

#include <nlohmann/json.hpp>

namespace game {

using Network::Reply;

void FriendsReply::Read(const Reply& reply) {
  reply.Plain("friends", mFriends);
  reply.Plain("inviting", mInviting);
  reply.Plain("invited", mInvited);
}

void MessageGetChatMember::Read(const Reply& reply) {
  reply.Plain("friends", mFriends);
  reply.Strict("guild_members", mGuildMembers);
}
void MessageGetFriendChatRooms::Read(const Reply& reply) {
  auto rooms = reply.object().find("friend_chat_rooms");
  // A null list passes and the loop below runs zero times; a missing key or another type throws.
  if (rooms == reply.object().end() || !(rooms->is_array() || rooms->is_null())) {
    throw std::runtime_error("no list of rooms");
  }
  for (auto& room : *rooms) {
    // Null becomes an empty entry, so positions stay as sent, and whatever isn't a string becomes
    // its JSON text: ["a", 42, null] gives "a", "42" and "". Entries are appended to what the
    // vector already holds.
    m_FriendChatRooms.push_back(room.is_string() ? room.get<std::string>() : room.is_null() ? "" : room.dump());
  }
}

void MessageGetTeacherCandidates::Read(const Reply& reply) {
  reply.Plain("teacher_candidates", mTeacherCandidates);
  reply.Get("re_studied_time", mReStudiedTime);
}
void MessageGetTeacherDisciples::Read(const Reply& reply) {
  reply.Plain("student_users", mStudentUsers);
  reply.Get("spread_time", mSpreadTime);
  reply.Get("teacher_user", mTeacherUser);
  reply.Get("re_studied_time", mReStudiedTime);
  reply.Get("student_count", mStudentCount);
  reply.Get("cheering_history", mCheeringHistory);
  reply.Get("student_graduate_count", mStudentGraduateCount);
  reply.Get("student_total_count", mStudentTotalCount);
}
void MessageTeacherDiscipleSpreadResult::Read(const Reply& reply) {
  reply.Get("spread_time", mSpreadTime);
  reply.Plain("award_items", mAwardItems);
}
void MessageCheering::Read(const Reply& reply) {
  reply.Plain("student_users", mStudentUsers);
  reply.Plain("award_results", mAwardResults);
}
void MessageGetCheeringHistories::Read(const Reply& reply) {
  PageReply::Read(reply);
  reply.Plain("cheering_histories", mCheeringHistories);
}

}  // namespace game

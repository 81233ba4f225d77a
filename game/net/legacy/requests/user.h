#pragma once
// The player's own record, and what lies around it: badges, notices, titles, awards.
#include "game/models/other_user.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/club_in_reply.h"
#include "game/net/legacy/requests/user_records.h"

namespace game {

// What isn't given stays as it is.
struct ProfileChanges {
  std::optional<std::string> clubName, shortClubName;
  std::optional<int> emblemItemId, hometownId, nationalityId, clubPhraseId, nicknameId, tutorialStatus;
  std::optional<int64_t> gameStatus;
  std::optional<UniformItemSet> fieldUniformItems, keeperUniformItems;
  std::optional<int> assistantItemId, language_id;   // language_id: -1 is none
};
struct MessageSaveUser : Network::Message {
  explicit MessageSaveUser(const ProfileChanges& changes);
  Records<GetItem> mGetItems;
  Records<AwardItem> mGetAwards;
  std::optional<std::vector<TeamData>> mUserTeams;
  std::optional<OwnedFootballers> mUserFootballers;

 private:
  void Read(const Network::Reply& reply) override;
};

struct MessageGetUser : Network::Message {
  explicit MessageGetUser(int targetUserId)
      : Message(Command::GetUser, {{"user_id", targetUserId}}) {}
  std::optional<OtherUser> mOtherUser;   // none: nobody has this number

 private:
  void Read(const Network::Reply& reply) override { reply.Get("other_user", mOtherUser); }
};

// The one request that fails without a word, and at once.
struct MessageGetBadge : Network::Message {
  explicit MessageGetBadge(int max_team_power, std::vector<std::string> version_list = {});
  std::optional<UserBadges> mUserBadges;
  Records<AdStatus> mAdSatuses;

 private:
  void Read(const Network::Reply& reply) override;
};

struct MessageGetUserNotices : Network::Message {
  MessageGetUserNotices(std::optional<int> limit, std::optional<int> filter_type, std::optional<int> offset)
      : Message(Command::GetUserNotices,
                {{"limit", limit}, {"filter_type", filter_type}, {"offset", offset}}) {}
  std::vector<UserNoticeRecord> mUserNotices;
  int mTotalCount = 0;   // on all pages

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageSaveUserNotices : Network::Message {   // the player has read it
  explicit MessageSaveUserNotices(int id) : Message(Command::SaveUserNotices, {{"id", id}}) {}
};

struct MessageGetUserNicknames : Network::Message {
  MessageGetUserNicknames() : Message(Command::GetUserNicknames) {}
  std::vector<Nickname> mNicknames;

 private:
  void Read(const Network::Reply& reply) override { reply.Strict("nicknames", mNicknames); }
};
struct MessageSaveUserNicknames : Network::Message {
  explicit MessageSaveUserNicknames(int id) : Message(Command::SaveUserNicknames, {{"id", id}}) {}
};

struct MessageReceiveAchievementAward : Network::Message {
  MessageReceiveAchievementAward(int achievement_id, const std::optional<std::string>& externalName)
      : Message(Command::ReceiveAchievementAward,
                {{"achievement_id", achievement_id}, {"external_name", externalName}}) {}
  Records<GetItem> mAwardResults;
  std::optional<std::vector<TeamData>> mUserTeams;
  std::optional<OwnedFootballers> mUserFootballers;

 private:
  void Read(const Network::Reply& reply) override;
};

struct MessageSaveUserContentStatus : Network::Message {
  explicit MessageSaveUserContentStatus(int content_status)
      : Message(Command::SaveUserContentStatus, {{"content_status", std::to_string(content_status)}}) {}
};

struct MessageSaveUserAdStatus : Network::Message {
  MessageSaveUserAdStatus(int ad_type, const std::optional<std::string>& watch_time)
      : Message(Command::SaveUserAdStatus,
                {{"ad_type", ad_type}, {"watch_time", Network::OrNull(watch_time)}}) {}
  Records<AwardItem> mRewards;
  Records<AdStatus> mAdStatus;   // for GameStateManager::mAdStatuses

 private:
  void Read(const Network::Reply& reply) override;
};

}  // namespace game

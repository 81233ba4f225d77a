#pragma once
// Who is playing: sessions, the clubs of this device, and how one moves to another. No value of these goes into a log.
#include "game/models/cups.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/club_in_reply.h"
#include "game/net/legacy/requests/login_bonuses.h"
#include "game/net/legacy/requests/user_records.h"

namespace game {

// Opens a session in place of one that the server has ended. Message sends it by itself.
struct MessageLogin : Network::Message {
  static constexpr int RELOGIN_VALUE = 1;
  explicit MessageLogin(std::optional<int> is_relogin);   // how often it was tried for the same request before

  std::string mSessionId, mJwt;
  std::optional<std::vector<TeamData>> mTeamDataList;
  std::optional<OwnedFootballers> mOwnedFootballers;
  std::vector<int> mFormations;
  std::vector<EntryCup> mEntryCups;
  int mUseAgreement = 0;
  std::optional<int> mLimitLevel;
  int mRefundState = 0, mRefundAmount = 0;   // also of a club that is gone
  std::string mRefundUuidHash;
  std::optional<UserBadges> mUserBadges;
  Records<AdStatus> mAdStatuses;
  LoginBonusParts mLoginBonusAll;

 private:
  void Read(const Network::Reply& reply) override;
  void ReadRefund(const Network::Reply& reply);
};

struct MessageCreateDummyUser : Network::Message {
  MessageCreateDummyUser();
  std::string mSessionId;

 private:
  void Read(const Network::Reply& reply) override { reply.Get("session_id", mSessionId); }
};

struct MessageGetURLRedirect : Network::Message {
  MessageGetURLRedirect(std::optional<int> isBuiltForStoreRelease, std::optional<int> regionId)
      : Message(Command::GetURLRedirect,
                {{"is_built_for_store_release", isBuiltForStoreRelease}, {"region_id", regionId}}) {}
  std::string mApiUrl, mAssetUrl, mWebviewUrl, mOtherUrl, mEnv, mChatURL;

 private:
  void Read(const Network::Reply& reply) override;
};

struct MessageGetApplicationStatus : Network::Message {
  MessageGetApplicationStatus();
  int mNewClientVersion = 0, mLowestClientVersion = 0, mIsServerBasedTime = 0, mFakeTimeFlag = 0;
  std::string mUpdateLocation;

 private:
  void Read(const Network::Reply& reply) override;
};

struct MessageGetIpCountry : Network::Message {
  MessageGetIpCountry() : Message(Command::GetIpCountry) {}
  std::string mCountryCode;

 private:
  void Read(const Network::Reply& reply) override { reply.Get("country_code", mCountryCode); }
};

struct MessageSaveUseAgreement : Network::Message {
  MessageSaveUseAgreement() : Message(Command::SaveUseAgreement) {}
};

// ---- the clubs of this device, one for each division

struct DivisionUser {
  int user_id = 0, division_id = 0, emblem_item_id = 0;
  std::string club_name, short_club_name;
  int level = 0, nationality_id = 0, hometown_id = 0, tutorial_status = 0, language_id = 0, region_id = 0;
  int64_t invitation_id = 0;   // what another device needs besides the password
  std::string push_notification, played_at;
  FIELDS(user_id, division_id, emblem_item_id, club_name, short_club_name, level, nationality_id, hometown_id,
         tutorial_status, language_id, region_id, invitation_id, push_notification, played_at)
};

struct MessageGetUserList : Network::Message {
  explicit MessageGetUserList(std::vector<std::string> version_list = {});
  Records<DivisionUser> mUserList;
  std::vector<int> mDivisionIdList;
  int mActiveDivisionId = 0;

 private:
  void Read(const Network::Reply& reply) override;
};

struct MessageSaveUserActiveDivision : Network::Message {
  MessageSaveUserActiveDivision(const std::string& uuid, int divisionId)
      : Message(Command::SaveUserActiveDivision, {{"uuid", uuid}, {"division_id", divisionId}}),
        mDivisionId(divisionId) {}
  const int mDivisionId;
};

// ---- a club moves to another device

struct MessageSaveUserPassword : Network::Message {
  explicit MessageSaveUserPassword(const std::string& password);
  std::string mTerminalChangedAt;   // also when it has moved too lately

 private:
  void Read(const Network::Reply& reply) override { reply.Get("terminal_changed_at", mTerminalChangedAt); }
};

// Refusals that name a time, or the clubs that are here already, have filled these as well.
struct MovedClub : Network::Message {
  std::string mTerminalChangedAt, mPasswordBannedAt;
  Records<DivisionUser> mUserList;
  std::vector<int> mDivisionList;

 protected:
  MovedClub(Command command, const Network::Body& body);
  void Read(const Network::Reply& reply) override;
};
struct MessageChangeUserTerminal : MovedClub {
  // isRewriting: 1 replaces the club that this device has.
  MessageChangeUserTerminal(const std::string& uuid, const std::string& invitationId, const std::string& password,
                            const std::string& deviceModel, const std::string& pushNotification, const std::string& os,
                            std::optional<int> isRewriting = {});
};

// ---- accounts of outside services

struct UserSocials {
  int sns_type = 0, alive = 0;   // alive: the account is linked
};
struct UserSpData {
  int sns_type = 0;
  FIELDS(sns_type)
};

struct MessageSocialLogin : Network::Message {
  MessageSocialLogin(int snsId, const std::string& accsesstoken, std::optional<int> isRewriting)
      : Message(Command::SocialLogin,
                {{"sns_type", snsId}, {"access_token", accsesstoken}, {"is_override", isRewriting}}) {}
};
struct MessageSocialUserLoginCheck : Network::Message {
  explicit MessageSocialUserLoginCheck(const std::vector<UserSpData>& services)
      : Message(Command::SocialUserLoginCheck, {{"user_social_data", services}}) {}
  std::vector<UserSocials> m_social_logins;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageSocialUserInfo : Network::Message {
  MessageSocialUserInfo(int snsId, const std::string& accsesstoken)
      : Message(Command::SocialUserInfo, {{"sns_type", snsId}, {"access_token", accsesstoken}}) {}
  Records<DivisionUser> mUserList;

 private:
  void Read(const Network::Reply& reply) override { reply.Plain("user_list", mUserList); }
};
struct MessageSocialChangeUserTerminal : MovedClub {
  MessageSocialChangeUserTerminal(const std::string& uuid, int snsId, const std::string& accsesstoken,
                                  const std::string& deviceModel, const std::string& pushNotification,
                                  const std::string& os, int is_data_check, std::optional<int> isRewriting);
};

}  // namespace game

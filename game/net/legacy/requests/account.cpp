#include "game/net/legacy/requests/account.h"

#include "engine/device/device.h"
#include "game/features.h"
#include "game/net/network_manager.h"
#include "game/platform/push_client.h"
#include "game/save/save_data.h"

namespace game {

using Network::Body;
using Network::Command;
using Network::Reply;
using Network::StatusCode;

static Body ThisDevice() {
  const engine::DeviceInfo& device = engine::Device::Info();
  return {{"uuid", NetworkManager::Instance().mUUID},
          {"push_notification", PushClient::sPushToken()},
          {"device_model", device.model},
          {"os", device.system}};
}

MessageLogin::MessageLogin(std::optional<int> is_relogin)
    : Message(Command::Login, ThisDevice(),
              {.read_also = {StatusCode::OWNER_NOT_FOUND, StatusCode::USER_NOT_FOUND}, .relogin_count = is_relogin}) {
  if (is_relogin) body_.Add({"is_relogin", RELOGIN_VALUE});
  body_.Add({"boot_param", ask::title.boot_param()});
}
void MessageLogin::Read(const Reply& reply) {
  if (reply.status) return ReadRefund(reply);
  reply.Get("session_id", mSessionId);
  mLoginBonusAll = LoginBonusParts::Read(reply.object());
  mTeamDataList = ReadDecks(reply);
  mOwnedFootballers = ReadFootballers(reply);
  reply.Strict("user_formations", mFormations);
  reply.Strict("entry_cups", mEntryCups);
  reply.Get("use_agreement", mUseAgreement);
  reply.Find("limit_level", mLimitLevel);
  reply.Get("jwt", mJwt);
  reply.Get("refund_state", mRefundState);
  if (mRefundState != -1) {
    reply.Get("refund_amount", mRefundAmount);
    reply.Get("uuid_hash", mRefundUuidHash);
  } else {
    reply.Get("user_badges", mUserBadges);
    mAdStatuses = ReadAdStatuses(reply);
  }
}
void MessageLogin::ReadRefund(const Reply& reply) {
  reply.Find("refund_amount", mRefundAmount);
  reply.Find("refund_state", mRefundState);
  reply.Find("uuid_hash", mRefundUuidHash);
}

MessageCreateDummyUser::MessageCreateDummyUser() : Message(Command::CreateDummyUser, ThisDevice()) {
  body_.Add({"region_id", SaveDataManager::Data().region_id}).Add({"language_id", SaveDataManager::Data().m_languageID});
}

void MessageGetURLRedirect::Read(const Reply& reply) {
  reply.Get("api_url", mApiUrl);
  reply.Get("asset_url", mAssetUrl);
  reply.Get("webview_url", mWebviewUrl);
  reply.Get("other_url", mOtherUrl);
  reply.Get("env", mEnv);
  reply.Get("chat_url", mChatURL);
}

MessageGetApplicationStatus::MessageGetApplicationStatus()
    : Message(Command::GetApplicationStatus, {{"uuid", NetworkManager::Instance().mUUID}}) {}
void MessageGetApplicationStatus::Read(const Reply& reply) {
  reply.Get("newest_client_version", mNewClientVersion);
  reply.Get("lowest_client_version", mLowestClientVersion);
  reply.Get("client_update_location", mUpdateLocation);
  reply.Get("server_based_time_flag", mIsServerBasedTime);
  reply.Get("fake_time_flag", mFakeTimeFlag);
}

MessageGetUserList::MessageGetUserList(std::vector<std::string> version_list)
    : Message(Command::GetUserList, {{"uuid", NetworkManager::Instance().mUUID}},
              {.version_list = std::move(version_list)}) {}
void MessageGetUserList::Read(const Reply& reply) {
  reply.Plain("user_list", mUserList);
  reply.Strict("division_list", mDivisionIdList);
  reply.Get("active_division_id", mActiveDivisionId);
}

MessageSaveUserPassword::MessageSaveUserPassword(const std::string& password)
    : Message(Command::SaveUserPassword, {{"password", password}},
              {.read_also = {StatusCode::TERMINAL_CHANGE_USER_BANNED}}) {}

MovedClub::MovedClub(Command command, const Body& body)
    : Message(command, body,
              {.read_also = {StatusCode::TERMINAL_CHANGE_UUID_ALREADY_EXIST, StatusCode::TERMINAL_CHANGE_USER_BANNED,
                             StatusCode::TERMINAL_CHANGE_USER_PASSWORD_BANNED, StatusCode::TERMINAL_CHANGE_LIMIT_UUID,
                             StatusCode::TERMINAL_CHANGE_PASSWORD_ERROR_COUNT}}) {}
void MovedClub::Read(const Reply& reply) {
  reply.Get("terminal_changed_at", mTerminalChangedAt);
  reply.Get("password_banned_at", mPasswordBannedAt);
  reply.Plain("user_list", mUserList);
  reply.Strict("division_list", mDivisionList);
}

MessageChangeUserTerminal::MessageChangeUserTerminal(const std::string& uuid, const std::string& invitationId,
                                                     const std::string& password, const std::string& deviceModel,
                                                     const std::string& pushNotification, const std::string& os,
                                                     std::optional<int> isRewriting)
    : MovedClub(Command::ChangeUserTerminal, {{"uuid", uuid},
                                              {"invitation_id", invitationId},
                                              {"password", password},
                                              {"device_model", deviceModel},
                                              {"push_notification", pushNotification},
                                              {"os", os},
                                              {"is_rewriting", isRewriting}}) {}

namespace {
struct SocialLogin {
  int sns_type = 0, is_alive = 0;
  FIELDS(sns_type, is_alive)
};
}  // namespace
void MessageSocialUserLoginCheck::Read(const Reply& reply) {
  std::vector<SocialLogin> all;
  reply.Strict("user_social_logins", all);
  for (auto& login : all) m_social_logins.push_back({login.sns_type, login.is_alive});
}

MessageSocialChangeUserTerminal::MessageSocialChangeUserTerminal(const std::string& uuid, int snsId,
                                                                 const std::string& accsesstoken,
                                                                 const std::string& deviceModel,
                                                                 const std::string& pushNotification,
                                                                 const std::string& os, int is_data_check,
                                                                 std::optional<int> isRewriting)
    : MovedClub(Command::SocialChangeUserTerminal, {{"uuid", uuid},
                                                    {"sns_type", snsId},
                                                    {"access_token", accsesstoken},
                                                    {"push_notification", pushNotification},
                                                    {"device_model", deviceModel},
                                                    {"os", os},
                                                    {"is_data_check", is_data_check},
                                                    {"is_rewriting", isRewriting}}) {}

}  // namespace game

#include "game/net/account_requesters.h"

#include "engine/device/device.h"
#include "game/net/api_data_util.h"
#include "game/net/server_user.h"
#include "game/net/user_team.h"
#include "game/platform/push_client.h"
#include "game/save/save_data.h"
#include "proto/user.pb.h"

namespace game {

using Network::Command;

CreateDummyUserApiRequester::CreateDummyUserApiRequester(const std::string& uuid, const std::string& zqid,
                                                         const std::string& access_token)
    : ApiRequesterGateway(Command::CreateDummyUser, "user.UserService.CreateDummyUser") {
  request.set_uuid(uuid);
  request.set_zqid(zqid);
  request.set_access_token(access_token);
  const engine::DeviceInfo& device = engine::Device::Info();
  request.set_push_notification(PushClient::sPushToken());
  request.set_device_model(device.model);
  request.set_os(device.system);
  const SaveData& save = SaveDataManager::Data();
  request.set_region_id(save.region_id);
  request.set_language_id(save.m_languageID);
}
void CreateDummyUserApiRequester::onSuccess(const user::CreateDummyUserResponse& reply) {
  if (reply.session_id().empty()) throw std::runtime_error("the server opened no session");
  mSessionId = reply.session_id();
}

SignUpApiRequester::SignUpApiRequester(const UserData& club)
    : ApiRequesterGateway(Command::SignUp, "user.UserService.SignUp") {
  request.set_club_name(club.club_name);
  request.set_short_club_name(club.short_club_name);
  request.set_hometown_id(club.hometown_id);
  request.set_nationality_id(club.nationality_id.value());
  request.set_v260_tutorial_status(club.v260_tutorial_status);
}
void SignUpApiRequester::onSuccess(const user::SignUpResponse& reply) {
  if (reply.has_user_badges()) CopyFrom(mUserBadges.emplace(), reply.user_badges());
  mUserTeams = ApiDataUtil::SetResponseData<TeamData>(reply.user_teams());
  mUserFootballers = GetOwnedFootballerData(reply.user_footballers());
  mUserFormations.assign(reply.user_formations().begin(), reply.user_formations().end());
  ServerUser::TakeUniforms();
}

AccountDeleteApiRequester::AccountDeleteApiRequester()
    : ApiRequesterGateway(Command::AccountDelete, "user.UserService.AccountDelete") {}

SaveUseAgreementApiRequester::SaveUseAgreementApiRequester()
    : ApiRequesterGateway(Command::SaveUseAgreement, "user.UserService.SaveUseAgreement") {}

SignInApiRequester::SignInApiRequester() : ApiRequesterGateway(Command::Login, "user.UserService.SignIn") {}
const common::UserData* SignInApiRequester::mUserData() const {
  const auto& state = Response().common().response_data().common();
  return state.has_user() ? &state.user() : nullptr;
}

}  // namespace game

#include "game/net/login_api_requester.h"

#include "engine/device/device.h"
#include "game/net/api_data_util.h"
#include "game/net/server_user.h"
#include "game/net/user_team.h"
#include "game/platform/push_client.h"
#include "proto/user.pb.h"

namespace game {

LoginApiRequester::LoginApiRequester(const std::string& uuid, const std::string& zqid, const std::string& access_token,
                                     std::optional<int> relogin)
    : ApiRequesterGateway(Network::Command::Login, "user.UserService.Login"), m_isRelogin(relogin) {
  request.set_uuid(uuid);
  request.set_zqid(zqid);
  request.set_access_token(access_token);
  request.set_is_relogin(relogin.has_value());
  const engine::DeviceInfo& device = engine::Device::Info();
  request.set_push_notification(PushClient::sPushToken());
  request.set_device_model(device.model);
  request.set_os(device.system);
}

void LoginApiRequester::onSuccess(const user::LoginResponse& reply) {
  if (reply.session_id().empty()) {
    if (m_UserData || m_isRelogin) throw std::runtime_error("the server opened no session");
    return;
  }
  const common::Common& state = reply.common().response_data().common();
  if (!state.has_user()) throw std::runtime_error("the server opened a session for no club");
  if (reply.has_user_badges()) CopyFrom(m_UserBadges.emplace(), reply.user_badges());
  m_TeamDataList = ApiDataUtil::SetResponseData<TeamData>(reply.user_teams());
  mOwnedFootballers = GetOwnedFootballerData(reply.user_footballers(), state.user().id());
  m_Formations.assign(reply.user_formations().begin(), reply.user_formations().end());
  m_UseAgreement = state.user().use_agreement();
  ServerUser::TakeUniforms();
  m_SessionId = reply.session_id();
}

}  // namespace game

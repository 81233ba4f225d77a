#include "game/net/login_api_requester.h"

#include "engine/device/device.h"
#include "game/net/server_user.h"
#include "proto/user.pb.h"

namespace game {

UserBadges FromReply(const notice::UserBadges& message) {
  return {.user_notice_cnt = message.user_notice_cnt(), .user_box_cnt = message.user_box_cnt()};
}

LoginApiRequester::LoginApiRequester(const std::string& uuid, const std::string& zqid, const std::string& access_token,
                                     std::optional<int> relogin)
    : ApiRequesterGateway(Network::Command::Login, "user.UserService.Login"), m_isRelogin(relogin) {
  request.set_uuid(uuid);
  request.set_zqid(zqid);
  request.set_access_token(access_token);
  request.set_is_relogin(relogin.has_value());
  const engine::DeviceSettings& device = engine::Device::Settings();
  request.set_push_notification(device.push_token);
  request.set_device_model(device.model);
  request.set_os(device.system);
}

void LoginApiRequester::onSuccess(const user::LoginResponse& reply) {
  if (reply.session_id().empty()) {
    if (m_UserData || m_isRelogin) throw std::runtime_error("the server opened no session");
    return;
  }
  if (reply.has_user_badges()) m_UserBadges = FromReply(reply.user_badges());
  for (auto& team : reply.user_teams()) m_TeamDataList.push_back(FromReply(team));
  mOwnedFootballers = GetOwnedFootballerData(reply.user_footballers());
  m_Formations.assign(reply.user_formations().begin(), reply.user_formations().end());
  m_UseAgreement = reply.common().response_data().common().user().use_agreement();
  ServerUser::TakeUniforms();
  m_SessionId = reply.session_id();
}

}  // namespace game

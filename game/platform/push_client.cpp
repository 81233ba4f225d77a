#include "game/platform/push_client.h"

#include "engine/device/device.h"
#include "game/net/surroundings.h"

namespace game {

static std::string token;

void PushClient::Setup() {
  engine::Device::RegisterForPush([](const std::string& newest) { token = newest; });
  engine::Device::RequestPermissions({"android.permission.POST_NOTIFICATIONS"}, [](auto&) {});
}
const std::string& PushClient::sPushToken() { return token; }
static const bool joined = (Surroundings::Instance().GetPushNotification = PushClient::sPushToken, true);

}  // namespace game

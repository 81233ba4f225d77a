/*
 * Registers for push messages, asks to show them, and keeps the token that the callback delivered
 * last in one static string.
 */
#include "game/platform/push_client.h"

#include "engine/device/device.h"

namespace game {

static std::string token;

void PushClient::Setup() {
  engine::Device::RegisterForPush([](const std::string& newest) { token = newest; });
  engine::Device::RequestPermissions({"android.permission.POST_NOTIFICATIONS"}, [](auto&) {});
}
const std::string& PushClient::sPushToken() { return token; }

}  // namespace game

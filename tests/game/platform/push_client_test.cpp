#include "game/platform/push_client.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/testing/player.h"

namespace game {

TEST(PushClient, KnowsTheNewestTokenWhateverThePlayerAllows) {
  engine::Player player;
  engine::DeviceSettings phone;
  phone.answers["android.permission.POST_NOTIFICATIONS"] = {engine::Permission::Denied};
  engine::Device::Set(phone);
  PushClient::Setup();
  player.Run(2);
  EXPECT_EQ(PushClient::sPushToken(), "");
  for (const char* token : {"first", "second"}) {
    phone.push_token = token;
    engine::Device::Set(phone);
    player.Run(2);
    EXPECT_EQ(PushClient::sPushToken(), token);
  }
}

}  // namespace game

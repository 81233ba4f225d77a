#include "game/platform/local_notifications.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/device/files.h"

namespace game {

using engine::Device;
using Manager = LocalPushNotificationManager;

struct LocalNotifications : testing::Test {
  engine::TemporaryFolder folder;
  void TearDown() override { engine::World::Clear(); }
};

TEST_F(LocalNotifications, AreScheduledOnlyForATimeThatCanBeRead) {
  engine::DeviceSettings phone;
  phone.time_zone = "Asia/Tokyo";
  Device::Set(phone);
  auto schedule = [](Manager::TimeZoneType zone, const std::string& time, int id) {
    Manager::Instance().SetNotificationSpecifiedTime("a", "b", Manager::ANDROID_CHANNEL_ID, zone, time, id, "");
  };
  schedule(Manager::TimeZoneType::UTC, "soon", 7);
  EXPECT_TRUE(Device::Scheduled().empty() && Device::Shown().empty());
  schedule(Manager::TimeZoneType::UTC, "2100/01/01 00:00", 7);
  schedule(Manager::TimeZoneType::NATIONAL, "2100/01/01 00:00", 8);
  ASSERT_EQ(Device::Scheduled().size(), 2u);
  EXPECT_EQ(Device::Scheduled()[0].at, 4102444800 - 9 * 3600) << "the phone's own time, where the region is unknown";
  EXPECT_EQ(Device::Scheduled()[1].at, 4102444800);
}

TEST_F(LocalNotifications, TellWhetherTheReminderStartedTheGame) {
  for (bool is_reminder : {true, false}) {
    engine::DeviceSettings phone;
    phone.opened_by = {.id = 5, .data = is_reminder ? Manager::PVP_LOCAL_NOTIFICATION_INTENT_DATA : "other"};
    Device::Set(phone);
    auto& manager = Manager::Instance();
    EXPECT_EQ(manager.IsStartUpPvpLocalNotification(), is_reminder);
    EXPECT_EQ(manager.havePvpLocalNotification(), is_reminder);
    manager.ClearStartUpPvpLocalNotification();
    EXPECT_FALSE(manager.IsStartUpPvpLocalNotification());
    engine::World::Clear();
  }
}

}  // namespace game

#include "game/platform/local_notifications.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "game/data/date_text.h"
#include "game/save/save_data.h"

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

TEST_F(LocalNotifications, ComeWhenItIsTimeInTheGame) {
  const auto clock = std::exchange(GameTime::device_clock, [clock = GameTime::device_clock] { return clock() + 3600; });
  Manager::Instance().SetNotificationSpecifiedTime("a", "b", Manager::ANDROID_CHANNEL_ID, Manager::TimeZoneType::UTC,
                                                   "2100/01/01 00:00", 7, "");
  GameTime::device_clock = clock;
  EXPECT_EQ(Device::Scheduled().at(0).at, 4102444800 - 3600) << "this phone is an hour late";
}

TEST_F(LocalNotifications, KeepToTheHoursThatThePlayerAllows) {
  engine::DeviceSettings phone;
  phone.time_zone = "Asia/Tokyo";
  Device::Set(phone);
  constexpr int64_t kMidnight = 4102444800 - 9 * 3600;   // there, as 2100 begins
  struct Case { int from, until, hour, comes; };   // hours of that day
  for (auto [from, until, hour, comes] : std::initializer_list<Case>{
           {0, 0, 3, 3}, {9, 21, 12, 12}, {9, 21, 21, 21}, {9, 21, 22, 33}, {9, 21, 3, 9}, {20, 2, 1, 1}, {20, 2, 12, 20}}) {
    SaveData& save = SaveDataManager::Data();
    save.m_LocalNotificationStartHour = save.m_LocalNotificationEndHour = 0;
    auto& manager = Manager::Instance();
    manager.AddSchedule("a", "b", 1, kMidnight + hour * 3600, Manager::ANDROID_CHANNEL_ID, 7, "");
    EXPECT_EQ(Device::Scheduled().at(0).at, kMidnight + hour * 3600);
    save.m_LocalNotificationStartHour = from;
    save.m_LocalNotificationEndHour = until;
    manager.KeepToNewHours();
    ASSERT_EQ(Device::Scheduled().size(), 1u);
    EXPECT_EQ((Device::Scheduled()[0].at - kMidnight) / 3600, comes) << from << " to " << until << ", " << hour;
    manager.AddSchedule("a", "b", 1, kMidnight + hour * 3600, Manager::ANDROID_CHANNEL_ID, 7, "");
    EXPECT_EQ((Device::Scheduled().at(0).at - kMidnight) / 3600, comes);
    save.m_LocalNotificationStartHour = save.m_LocalNotificationEndHour = 0;
    manager.KeepToNewHours();
    EXPECT_EQ((Device::Scheduled().at(0).at - kMidnight) / 3600, hour) << "at its own time, where that is allowed again";
  }
  SaveDataManager::Data() = {};
}

TEST_F(LocalNotifications, ComeAtTheirHourAfterANightInWhichClocksChange) {
  engine::DeviceSettings phone;
  phone.time_zone = "Europe/London";
  Device::Set(phone);
  SaveData& save = SaveDataManager::Data();
  save.m_LocalNotificationStartHour = 9, save.m_LocalNotificationEndHour = 21;
  for (auto& [meant, comes] : std::initializer_list<std::pair<const char*, const char*>>{
           {"2100-03-27 23:00", "2100-03-28 08:00"}, {"2100-10-30 22:00", "2100-10-31 09:00"}}) {   // by UTC
    Manager::Instance().AddSchedule("a", "b", 1, *ParseDateTime(meant), Manager::ANDROID_CHANNEL_ID, 7, "");
    EXPECT_EQ(Device::Scheduled().at(0).at, *ParseDateTime(comes)) << meant;
  }
  SaveDataManager::Data() = {};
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

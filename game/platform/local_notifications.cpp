#include "game/platform/local_notifications.h"

#include <cmath>

#include "engine/device/device.h"
#include "game/data/calendar.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/save/save_data.h"

namespace game {

COMPONENT(LocalPushNotificationManager, engine::Component)

using engine::Device;

// Before each notification, and not at the start: there are no texts yet.
static void RegisterChannel() {
  static constexpr int kHigh = 4;
  Device::AddChannel({.id = LocalPushNotificationManager::ANDROID_CHANNEL_ID,
                      .name = Say("MSG_PUSH_T_CHANNEL_NAME"),
                      .description = Say("MSG_PUSH_T_CHANNEL_DESCRIPTION"),
                      .importance = kHigh});
}

void LocalPushNotificationManager::OnCreate() {
  TilkSingletonComponent::OnCreate();
  Device::notification_came.Add(this, [this] {
    TakeNotice();
    m_onPvpLocalNotificationSubject.Emit();
  });
  TakeNotice();
  DisplayedNotificationClear();
}
void LocalPushNotificationManager::OnFocus(bool) { DisplayedNotificationClear(); }

int LocalPushNotificationManager::CheckTriggerPvpLocalNotification(bool is_start_up) {
  auto opened = Device::OpenedBy();
  const bool is_reminder = opened && opened->data == PVP_LOCAL_NOTIFICATION_INTENT_DATA;
  const int id = is_reminder ? opened->id : LAST_LOCAL_NOTIFICATION_NONE;
  if (is_start_up) m_lastLocalNotificationId = id;
  return id;
}
void LocalPushNotificationManager::TakeNotice() {
  m_callPvpLocalNotification = CheckTriggerPvpLocalNotification(true) != LAST_LOCAL_NOTIFICATION_NONE;
}

void LocalPushNotificationManager::DisplayedNotificationClear() { Device::ClearShown(); }
void LocalPushNotificationManager::AllNotificationClear() { Device::CancelAll(); }

// By the phone's clock, also where that is changed in between. From and until the same minute: at any time.
static int64_t WithinHours(int64_t at) {
  using Calendar::kDay;
  const SaveData& save = SaveDataManager::Data();
  const int from = save.m_LocalNotificationStartHour * 3600 + save.m_LocalNotificationStartMinute * 60;
  const int until = save.m_LocalNotificationEndHour * 3600 + save.m_LocalNotificationEndMinute * 60;
  const int64_t here = LocalTimeZone::ConvertToLocalTime(at), since_begin = (here % kDay - from + kDay) % kDay;
  const bool is_quiet = from != until && since_begin > (until - from + kDay) % kDay;
  return is_quiet ? LocalTimeZone::ConvertToUtc(here + kDay - since_begin) : at;
}
void LocalPushNotificationManager::KeepToNewHours() {
  const int64_t now = std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
  for (auto& waiting : Device::Scheduled()) {
    waiting.at = WithinHours(waiting.meant_for > now ? waiting.meant_for : waiting.at);
    Device::Schedule(waiting);   // in the place of the same one
  }
}

void LocalPushNotificationManager::AddSchedule(const std::string& title, const std::string& text, int badge, int64_t at,
                                               const std::string& channel, int id, const std::string& intent_data) {
  RegisterChannel();
  Device::Schedule({.id = id, .channel = channel, .title = title, .text = text, .data = intent_data, .badge = badge,
                    .at = WithinHours(at), .meant_for = at});
}
void LocalPushNotificationManager::AddSchedule(const std::string& title, const std::string& text, int badge,
                                               std::chrono::seconds from_now, const std::string& channel, int id,
                                               const std::string& intent_data) {
  const auto at = std::chrono::system_clock::now() + from_now;
  AddSchedule(title, text, badge, std::chrono::system_clock::to_time_t(at), channel, id, intent_data);
}
void LocalPushNotificationManager::SetNotificationSpecifiedTime(const std::string& title, const std::string& text,
                                                                const std::string& channel, TimeZoneType zone,
                                                                const std::string& time_text, int id,
                                                                const std::string& intent_data) {
  const auto time = GameTime::MomentOf(zone, time_text);
  if (!time) return;
  const std::chrono::duration<double> here = std::chrono::system_clock::now().time_since_epoch();
  const int64_t at = std::llround(*time - GameTime::GetCurrentTime() + here.count());   // as the phone's clock will show it
  AddSchedule(title, text, scheduleBadgeCount + 1, at, channel, id, intent_data);
}

}  // namespace game

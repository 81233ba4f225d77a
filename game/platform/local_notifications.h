#pragma once
// Notifications that the phone shows at a time, and the one that reminds of a tournament.
#include <chrono>
#include <string>

#include "engine/core/stream.h"
#include "game/platform/singleton.h"
#include "game/data/game_time.h"

namespace game {

class LocalPushNotificationManager : public TilkSingletonComponent<LocalPushNotificationManager> {
 public:
  using TimeZoneType = GameTime::TimeZoneType;
  static constexpr const char* ANDROID_CHANNEL_ID = "KwtcNotification";
  static constexpr const char* PVP_LOCAL_NOTIFICATION_INTENT_DATA = "KwtcPvPLocalNotification";

  void DisplayedNotificationClear();
  void AllNotificationClear();
  // At a time in seconds since 1970, UTC, or after so many seconds. What would fall outside the hours that the player
  // allows waits for them.
  void AddSchedule(const std::string& title, const std::string& text, int badge, int64_t at, const std::string& channel,
                   int id, const std::string& intent_data);
  void AddSchedule(const std::string& title, const std::string& text, int badge, std::chrono::seconds from_now,
                   const std::string& channel, int id, const std::string& intent_data);
  // At a time as the tables write it, in one of their time zones. Without one that can be read, nothing is scheduled.
  void SetNotificationSpecifiedTime(const std::string& title, const std::string& text, const std::string& channel,
                                    TimeZoneType zone, const std::string& time_text, int id,
                                    const std::string& intent_data);

  void KeepToNewHours();   // what is scheduled already, too

  // The id of the reminder that the game was last opened from, or -1. `is_start_up` remembers it for what follows.
  int CheckTriggerPvpLocalNotification(bool is_start_up);
  // The reminder that the game was started from, until a screen has taken notice.
  bool IsStartUpPvpLocalNotification() const { return m_lastLocalNotificationId != LAST_LOCAL_NOTIFICATION_NONE; }
  void ClearStartUpPvpLocalNotification() { m_lastLocalNotificationId = LAST_LOCAL_NOTIFICATION_NONE; }
  bool havePvpLocalNotification() const { return m_callPvpLocalNotification; }
  void ClearPvpLocalNotificationCallBack() { m_callPvpLocalNotification = false; }
  engine::Stream<>& OnPvpLocalNotificationSubject() { return m_onPvpLocalNotificationSubject; }   // while playing
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr int LAST_LOCAL_NOTIFICATION_NONE = -1;
  void OnCreate() override;
  void OnFocus(bool focused) override;
  void TakeNotice();

  int scheduleBadgeCount = 0;
  int m_lastLocalNotificationId = LAST_LOCAL_NOTIFICATION_NONE;
  bool m_callPvpLocalNotification = false;
  engine::Stream<> m_onPvpLocalNotificationSubject;
};

}  // namespace game

#include "game/ui/pvp/pvp_notification.h"

#include <algorithm>

#include "game/app/game_common_manager.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/net/pvp_requesters.h"
#include "game/platform/local_notifications.h"
#include "game/session/session_state.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/pvp/pvp_way.h"

namespace game {

using engine::Task;

PvpNotificationLocalData& PvpNotificationLocalData::sInstance() {
  static PvpNotificationLocalData data;
  return data;
}
Task<bool> PvpNotificationLocalData::GetPvpInfoAsync() {
  constexpr double kPatience = 10;   // seconds
  auto info = std::make_shared<GetPvPInfoApiRequester>();
  auto asking = AskQuietly(info, false);
  const double latest = engine::Clock::unscaled + kPatience;
  co_await engine::Until([&] { return !asking.running() || engine::Clock::unscaled >= latest; });
  asking.Stop();
  if (!info->mIsSuccess) co_return false;
  m_pvpScheduleData.clear();
  if (std::exchange(club_, SessionState::m_userId) != SessionState::m_userId) m_displayedScheduleIds.clear();
  for (auto& result : info->mCurrentUserPvpResult)
    if (auto row = PvpScheduleDataManager::Get(result.pvp_schedule_id)) m_pvpScheduleData.push_back(row);
  for (int id : info->mNextPvpScheduleId)
    if (auto row = PvpScheduleDataManager::Get(id)) m_pvpScheduleData.push_back(row), RemindOf(*row);
  co_return true;
}

void RemindOf(const PvpScheduleData& tournament) {
  using Notifications = LocalPushNotificationManager;
  Notifications::Instance().SetNotificationSpecifiedTime(
      Say("MSG_PUSH_T_PVP_TITLE"),
      Say("MSG_PUSH_T_PVP_MESSAGE", GameCommonManager::GetPeriod(tournament.start_at), GameCommonManager::GetPeriod(tournament.end_at)),
      Notifications::ANDROID_CHANNEL_ID, GameTime::TimeZoneType::UTC, tournament.start_at, tournament.id,
      Notifications::PVP_LOCAL_NOTIFICATION_INTENT_DATA);
}

PvpNotificationLocalData::Schedules PvpNotificationLocalData::GetOngoingSchedule() const {
  const double now = GameTime::GetCurrentTime();
  Schedules ongoing;
  if (club_ != SessionState::m_userId) return ongoing;   // they are those of the club that was here before
  std::ranges::copy_if(m_pvpScheduleData, std::back_inserter(ongoing), [now](auto& schedule) {
    const auto start = ParseDateTime(schedule->start_at), end = ParseDateTime(schedule->end_at);
    return start && end && *start < now && now < *end;
  });
  return ongoing;
}
bool PvpNotificationLocalData::CheckShowNotification() {
  const size_t shown_before = m_displayedScheduleIds.size();
  for (auto& schedule : GetOngoingSchedule())
    if (std::ranges::find(m_displayedScheduleIds, schedule->id) == m_displayedScheduleIds.end()) m_displayedScheduleIds.push_back(schedule->id);
  return m_displayedScheduleIds.size() > shown_before;
}

Task<> PvpNotificationDialog::Create() {
  if (!PvpNotificationLocalData::sInstance().CheckShowNotification()) co_return;
  const auto answer = co_await Answer({.text = Say("MSG_TOP_D_PVP_LOCAL_NOTIFICATION"),
                                       .buttons = BaseDialog::ButtonType::YesNoClose});
  if (answer == BaseDialog::Result::Yes) co_await PvpWay::Enter();
}

}  // namespace game

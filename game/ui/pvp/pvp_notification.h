#pragma once
// The tournaments that the club has entered: whether one of them is on now, the invitation to it, and its reminder. Each is
// offered once in a run of the game.
#include <vector>

#include "engine/core/step.h"
#include "game/models/pvp_tables.h"

namespace game {

class PvpNotificationLocalData {
 public:
  using Schedules = std::vector<PvpScheduleDataManager::Row>;
  static PvpNotificationLocalData& sInstance();
  // Anew, and with it the reminders: this phone may be another one, or speak another language. Without an answer in time,
  // what is known stays, and nobody is told.
  engine::Task<bool> GetPvpInfoAsync();
  Schedules GetOngoingSchedule() const;
  bool IsAvailableSchedule() const { return !GetOngoingSchedule().empty(); }
  bool CheckShowNotification();              // whether there is one to offer, which then counts as offered

 private:
  Schedules m_pvpScheduleData;
  std::vector<int> m_displayedScheduleIds;   // never saved
  int club_ = 0;                             // that has entered them
};

// One that was entered: the phone tells when it begins, also while the game is closed.
void RemindOf(const PvpScheduleData& tournament);

struct PvpNotificationDialog {
  static engine::Task<> Create();            // only when there is one to offer; Yes leads there
};

}  // namespace game

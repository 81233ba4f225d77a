#pragma once
// The tournaments that the club has entered: whether one of them is on now, and the invitation to it. Each is offered once
// in a run of the game.
#include <vector>

#include "engine/core/step.h"
#include "game/models/pvp_tables.h"

namespace game {

class PvpNotificationLocalData {
 public:
  using Schedules = std::vector<PvpScheduleDataManager::Row>;
  static PvpNotificationLocalData& sInstance();
  engine::Task<bool> GetPvpInfoAsync();      // anew; without an answer in time, what is known stays, and nobody is told
  Schedules GetOngoingSchedule() const;
  bool IsAvailableSchedule() const { return !GetOngoingSchedule().empty(); }
  bool CheckShowNotification();              // whether there is one to offer, which then counts as offered

 private:
  Schedules m_pvpScheduleData;
  std::vector<int> m_displayedScheduleIds;   // never saved
  int club_ = 0;                             // that has entered them
};

struct PvpNotificationDialog {
  static engine::Task<> Create();            // only when there is one to offer; Yes leads there
};

}  // namespace game

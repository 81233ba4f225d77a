/*
 * Empties the save's entries about a club and drops the device's pending notifications.
 */
#include "game/session/forget_club.h"

#include "game/platform/local_notifications.h"
#include "game/save/save_data.h"

namespace game {

void ForgetClub() {
  SaveData& save = SaveDataManager::Data();
  save.mSeenPvpPlacings.clear(), save.mPlayedPvp1DayIds.clear(), save.m_CareerNewLeages.clear();
  save.m_Regist_deck_num_cup_schedule_id = 0;
  // Goes through pointers to members; another field of this kind only needs its name in the list.
  for (auto when : {&SaveData::m_UnionLastPlayed, &SaveData::m_DailyTrainingLastPlayed, &SaveData::m_DailTrainingLastVisited})
    (save.*when).clear();
  save.m_ToldStage = {};
  LocalPushNotificationManager::Instance().AllNotificationClear();
}

}  // namespace game

/*
 * Finds missions by type and words the message for a cleared one, taking the name of the reward
 * from the item table.
 */
#include "game/data/tables/mission_tables.h"

#include "game/data/say.h"
#include "game/data/tables/item_tables.h"

namespace game {

MASTER_TABLE(MissionDataManager, .name = "missions", .by_language = true)

std::vector<MissionDataManager::Row> MissionDataManager::GetData(EMissionType type) {
  return Where([=](auto& mission) { return mission.type == static_cast<int>(type); });
}
MissionDataManager::EMissionType MissionDataManager::GetMissionType(const MissionData& mission) {
  const auto type = static_cast<EMissionType>(mission.type);
  // A number outside the enum, such as 6 or -1, counts as None here. GetData compares the raw
  // number instead, so asking it for None doesn't return such missions.
  return type >= EMissionType::None && type <= EMissionType::AllClear ? type : EMissionType::None;
}
std::string MissionDataManager::GetClearMessage(const MissionData* mission) {
  const auto item = mission ? ItemDataManager::Get(mission->item_id) : nullptr;
  if (!item) return "";
  return Say("MSG_MISSION_T_CLEAR_MSG", mission->title, item->name, mission->count);
}

}  // namespace game

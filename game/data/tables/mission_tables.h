#pragma once
// What clubs are asked to do, and what they get for it.
#include "game/data/manager_base.h"

namespace game {

struct MissionData : DataBasis {
  int id = 0;
  std::string title, description;
  int type = 0;
  int arg1 = 0;                    // how often it takes
  int item_id = 0, count = 0;      // what it brings
  FIELDS(id, title, description, type, arg1, item_id, count)
};
class MissionDataManager : public ManagerBase<MissionDataManager, MissionData> {
 public:
  enum class EMissionType { None, PvE, BronzeGacha, Training, PvP, AllClear };
  using Row = MasterRow<MissionData>;
  MissionDataManager();
  static Row GetData(int id) { return Get(id); }
  static std::vector<Row> GetData(EMissionType type);
  static EMissionType GetMissionType(const MissionData& mission);
  static std::string GetClearMessage(const MissionData* mission);   // empty when it brings no known item
};

}  // namespace game

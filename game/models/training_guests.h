#pragma once
// Footballers who visit trainings while a campaign runs, each in a kit of his own.
//
//   if (auto guests = DailyTrainingAdvertisesDataManager::GetGameSettingData(campaign->target_value))
//     if (int first = guests->GetFootBallerDataIndex(false, 0); first >= 0) Show(guests->pc_footballers[first]);
#include "game/data/tables/advertise_tables.h"

namespace game {

struct DailyTrainingAdvertisesData : DataBasis {
  int id = 0;
  int assign = 0;   // 0: they come in another order each time
  std::string pc_footballer_id1, pc_footballer_id2, pc_footballer_id3, pc_footballer_id4, pc_footballer_id5, pc_footballer_id6,
      pc_footballer_id7, pc_footballer_id8, pc_footballer_id9, pc_footballer_id10, pc_footballer_id11;   // each one as JSON
  FIELDS(id, assign, pc_footballer_id1, pc_footballer_id2, pc_footballer_id3, pc_footballer_id4, pc_footballer_id5,
         pc_footballer_id6, pc_footballer_id7, pc_footballer_id8, pc_footballer_id9, pc_footballer_id10, pc_footballer_id11)

  std::vector<Footballers> pc_footballers;
  int gk_count = 0;         // keepers among them
  std::vector<int> idbox;   // those whom the table of footballers knows, in the order in which they come

  void SettingDailyTrainingAdvertiseData();   // makes these three from the columns, and draws the order
  bool IsRandomSetting() const { return assign == 0; }
  // Where the keeper or the field player with this number, from 0, stands in pc_footballers. -1: there is none.
  int GetFootBallerDataIndex(bool gk, int number) const;
};

class DailyTrainingAdvertisesDataManager
    : public ManagerBase<DailyTrainingAdvertisesDataManager, DailyTrainingAdvertisesData> {
 public:
  DailyTrainingAdvertisesDataManager();
  static std::shared_ptr<DailyTrainingAdvertisesData> GetGameSettingData(int id);   // newly drawn each time; or none
};

}  // namespace game

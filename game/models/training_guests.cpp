#include "game/models/training_guests.h"

#include <algorithm>
#include <random>

#include "engine/core/json.h"
#include "game/models/pc_footballer_data.h"

namespace game {

MASTER_TABLE(DailyTrainingAdvertisesDataManager, .name = "daily_training_advertises")

static MasterRow<PcFootballerData> CardOf(const Footballers& guest) {
  return PcFootballerDataManager::GetPcFootBaller(guest.pc_footballer_id);
}
static bool IsKeeper(const Footballers& guest) {
  const auto card = CardOf(guest);
  return card && card->position_id == FootballerPositionType::GK;
}

void DailyTrainingAdvertisesData::SettingDailyTrainingAdvertiseData() {
  pc_footballers.clear(), idbox.clear();
  for (const std::string* json :
       {&pc_footballer_id1, &pc_footballer_id2, &pc_footballer_id3, &pc_footballer_id4, &pc_footballer_id5, &pc_footballer_id6,
        &pc_footballer_id7, &pc_footballer_id8, &pc_footballer_id9, &pc_footballer_id10, &pc_footballer_id11}) {
    std::vector<Footballers> some;
    if (engine::FromJson(*json, some)) pc_footballers.insert(pc_footballers.end(), some.begin(), some.end());
  }
  for (int i = 0; i < int(pc_footballers.size()); ++i) if (CardOf(pc_footballers[i])) idbox.push_back(i);
  gk_count = static_cast<int>(std::ranges::count_if(pc_footballers, IsKeeper));
  std::ranges::shuffle(idbox, std::mt19937(std::random_device()()));
}

int DailyTrainingAdvertisesData::GetFootBallerDataIndex(bool gk, int number) const {
  if (number < 0 || number >= int(pc_footballers.size())) return -1;
  if (gk ? gk_count == 0 : gk_count == int(pc_footballers.size())) return -1;
  if (!IsRandomSetting()) {
    const Footballers& asked = pc_footballers[number];
    return CardOf(asked) && (!gk || IsKeeper(asked)) ? number : -1;
  }
  for (int index : idbox) if (IsKeeper(pc_footballers[index]) == gk && number-- == 0) return index;
  return -1;
}

std::shared_ptr<DailyTrainingAdvertisesData> DailyTrainingAdvertisesDataManager::GetGameSettingData(int id) {
  const auto row = Get(id);
  if (!row) return nullptr;
  auto drawn = std::make_shared<DailyTrainingAdvertisesData>(*row);
  drawn->SettingDailyTrainingAdvertiseData();
  return drawn;
}

}  // namespace game

#include "game/scenes/title/nationality_window.h"

#include <algorithm>

#include "engine/device/device.h"
#include "game/data/say.h"
#include "game/data/tables/club_tables.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/answer.h"

namespace game {

COMPONENT(NationalityWindow, engine::Component)

std::vector<MasterRow<RegionData>> NationalityWindow::GetRegion(std::string_view country_code) {
  return RegionDataManager::GetArrayFromCountryCode(country_code).value_or(std::vector<MasterRow<RegionData>>());
}
void NationalityWindow::AddNationalList(std::string_view country_code, std::vector<int>& candidates) {
  for (auto& region : GetRegion(country_code))
    for (auto& nationality : NationalityDataManager::GetArrayFromRegionId(region->id))
      if (std::ranges::find(candidates, nationality->id) == candidates.end()) candidates.push_back(nationality->id);
}

static void UsePicturesOf(int region_id) {
  SaveDataManager::Data().m_Resolution = RegionDataManager::IsHighSpecResolution(region_id) ? CommonParam::HIGH_SPEC : CommonParam::NORMAL_SPEC;
}
static void StoreNationality(int id) {
  SaveData& save = SaveDataManager::Data();
  save.nationality_id = id;
  save.region_id = NationalityDataManager::GetRegionId(id);
}

// A country without nationalities belongs to the others.
engine::Task<bool> NationalityWindow::Open() {
  std::vector<int> candidates;
  AddNationalList(engine::Device::Info().country, candidates);
  if (!candidates.empty()) mSelectNationalityID = candidates.front();
  if (!candidates.empty() && mSelectNationalityID == 0) {
    co_await Answer({.text = Say("MSG_REGIONSELECTERROR_D_001")});
    co_return false;
  }
  const auto others = GetRegion(OTHERS_REGION);
  if (mSelectNationalityID != 0) StoreNationality(mSelectNationalityID);
  else if (!others.empty()) SaveDataManager::Data().region_id = others.front()->id;
  UsePicturesOf(SaveDataManager::Data().region_id);
  SaveDataManager::Save();
  co_return true;
}

}  // namespace game

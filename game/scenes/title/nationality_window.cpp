#include "game/scenes/title/nationality_window.h"

#include <algorithm>

#include "engine/device/device.h"
#include "game/data/tables/club_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(NationalityWindow, engine::Component)

void NationalityWindow::OnFrame() {
  if (mState == STATE::INIT) Init();
}
void NationalityWindow::Init() {
  mDeviceCountry = engine::Device::Info().country;
  CallSelectNationality();
  OnButtonClickOk();
}

std::vector<MasterRow<RegionData>> NationalityWindow::GetRegion(std::string_view country_code) {
  return RegionDataManager::GetArrayFromCountryCode(country_code).value_or(std::vector<MasterRow<RegionData>>());
}
void NationalityWindow::AddNationalList(std::string_view country_code, std::vector<int>& candidates) {
  for (auto& region : GetRegion(country_code))
    for (auto& nationality : NationalityDataManager::GetArrayFromRegionId(region->id))
      if (std::ranges::find(candidates, nationality->id) == candidates.end()) candidates.push_back(nationality->id);
}

static void UsePicturesOf(int region_id) {
  SaveDataManager::Data().m_Resolution = RegionDataManager::IsHighSpecResolution(region_id) ? 0 : 1;
}
static void StoreNationality(int id) {
  SaveData& save = SaveDataManager::Data();
  save.nationality_id = id;
  save.region_id = NationalityDataManager::GetRegionId(id);
}

void NationalityWindow::CallSelectNationality() {
  std::vector<int> candidates;
  AddNationalList(mDeviceCountry, candidates);
  if (candidates.empty()) {
    const auto others = GetRegion(OTHERS_REGION);
    if (!others.empty()) SaveDataManager::Data().region_id = others.front()->id;
  } else {
    mSelectNationalityID = candidates.front();
    if (mSelectNationalityID == 0) return CheckErrorDialog();
    StoreNationality(mSelectNationalityID);
  }
  UsePicturesOf(SaveDataManager::Data().region_id);
  SaveDataManager::Save();
  Settle();
}
void NationalityWindow::OnButtonClickOk() {
  if (mSelectNationalityID == 0) return;
  StoreNationality(mSelectNationalityID);
  UsePicturesOf(SaveDataManager::Data().region_id);
  Settle();
}
void NationalityWindow::Settle() {
  mResult = RESULT::CLOSE;
  object().SetActive(false);
}

void NationalityWindow::CheckErrorDialog() {
  mState = STATE::ERROR;
  DialogManager::Instance().CallAppliDialogBase(TextDataManager::Change("MSG_REGIONSELECTERROR_D_001"),
                                                BaseDialog::ButtonType::Ok, {this, [this] {
                                                  mResult = RESULT::ERROR;
                                                  object().SetActive(false);
                                                }});
}

}  // namespace game

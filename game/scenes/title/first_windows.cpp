#include "game/scenes/title/first_windows.h"

#include "engine/device/device.h"
#include "game/app/game_common_manager.h"
#include "game/data/tables/club_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/save/save_data.h"

namespace game {

COMPONENT(LanguageWindow, engine::Component)
COMPONENT(NationalityWindow, engine::Component)
COMPONENT(AgreementWindow, engine::Component)

void LanguageWindow::OnStart() {
  SaveDataManager::Data().m_languageID = GameCommonManager::GetOsLanguageParam().m_saveLanguage;
  SaveDataManager::Save();
  object().SetActive(false);
}

void NationalityWindow::SetInit() {
  SaveData& save = SaveDataManager::Data();
  for (const std::string& country : {engine::Device::Info().country, std::string("OT")}) {
    auto regions = RegionDataManager::GetArrayFromCountryCode(country);
    if (!regions || regions->empty()) continue;
    save.region_id = regions->front()->id;
    auto nationalities = NationalityDataManager::GetArrayFromRegionId(save.region_id);
    if (!nationalities.empty()) save.nationality_id = mSelectNationalityID = nationalities.front()->id;
    break;
  }
  SaveDataManager::Save();
  mResult = RESULT::CLOSE;
  object().SetActive(false);
}

void AgreementWindow::SetInit() {
  mResult = RESULT::OK;
  object().SetActive(false);
}

}  // namespace game

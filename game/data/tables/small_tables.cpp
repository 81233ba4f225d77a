/*
 * Narrows, orders or converts rows of several small tables for their users. Lists go from a
 * country to its areas and from an area to its hometowns, each step filtering by the parent's id.
 * An unknown parent simply gives an empty list.
 */
#include "game/data/tables/small_tables.h"

#include <algorithm>

#include "game/data/string_format.h"
#include "game/data/tables/club_tables.h"

namespace game {

MASTER_TABLE(AreaDataManager, .name = "areas", .by_language = true)
MASTER_TABLE(HometownDataManager, .name = "hometowns", .by_language = true)
MASTER_TABLE(ClubPhraseDataManager, .name = "club_phrases", .by_language = true)
MASTER_TABLE(NickNameDataManager, .name = "nicknames", .by_language = true)
MASTER_TABLE(EarthLocationDataManager, .name = "earth_locations")
MASTER_TABLE(DivisionDataManager, .name = "divisions")
MASTER_TABLE(EntireTraningsDataManager, .name = "entire_trainings")
MASTER_TABLE(UnlockContentDataManager, .name = "unlock_contents")
MASTER_TABLE(UseAgreementDataManager, .name = "use_agreements", .by_language = true)

MasterRow<NationalityData> AreaData::GetNationalityData() const { return NationalityDataManager::Get(nationality_id); }
std::vector<MasterRow<AreaData>> AreaDataManager::MakeList(int nationality_id) {
  return Where([=](auto& area) { return area.nationality_id == nationality_id; });
}

std::vector<MasterRow<HometownData>> HometownDataManager::MakeList(int area_id) {
  return Where([=](auto& town) { return town.area_id == area_id; });
}

engine::Color EarthLocationData::TargetColor() const {
  // Dividing by a float matters: as integers, everything below 255 would become 0. So 51 turns
  // into 0.2 and 255 into 1; alpha is fixed at opaque.
  return {target_red / 255.f, target_green / 255.f, target_blue / 255.f, 1};
}

std::vector<MasterRow<UnlockConditonData>> UnlockContentDataManager::MakeList() {
  auto stages = AllDataToArray();
  // Orders this array of rows, not the table behind it.
  std::ranges::sort(stages, {}, [](auto& stage) { return stage->id; });
  return stages;
}

// Done once at setup, so GetStrList can hand the text on as it is.
void UseAgreementData::AfterSetup() { text = Utility::WithLineBreaks(text); }
std::vector<std::string> UseAgreementDataManager::GetStrList() {
  std::vector<std::string> texts;
  // Paragraphs follow table order, with rows for other systems or regions left out.
  for (auto& row : Where([](auto& row) { return row.IsOkOsRegionGroup(); })) texts.push_back(row->text);
  return texts;
}

}  // namespace game

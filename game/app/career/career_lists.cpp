#include "game/app/career/career_lists.h"

#include <algorithm>
#include "game/data/say.h"

namespace game {

static CareerDataManager& Career() { return CareerDataManager::Instance(); }

static const CareerRecords::PanelData* Known(const CareerAreasData& area) {   // none: it isn't open
  auto& status = Career().mCareerStatusResponse;
  auto& open = area.IsEventArea() ? status.mOpenEventAreas : status.mOpenNormalAreas;
  const auto known = std::ranges::find(open, area.id, &CareerRecords::PanelData::id);
  return known == open.end() ? nullptr : &*known;
}
static AreaParam EntryOf(const CareerAreasData& area) {
  auto* known = Known(area);
  return {.mId = area.id,
          .mName = Say("MSG_AREA_T_PANELNAME", area.name),
          .mClear = known ? known->clear : 0,
          .mPanelImage = area.panel_image,
          .mAssetbundleNo = area.panel_image_assetbundle_no,
          .mAwardItems = area.area_awards,
          .mIsArea = true,
          .mPanelType = area.IsEventArea() ? AreaParam::AREA_EVENT : AreaParam::AREA,
          .mIsInvalidMatch = !known,
          .mSpecialAreaDescText = area.IsEventArea() ? area.text : ""};
}
static std::vector<AreaParam> AreasOf(int type, int mode, bool are_open) {
  std::vector<AreaParam> entries;
  for (auto& area : CareerAreasDataManager::MakeList(type))
    if ((Known(*area) != nullptr) == are_open && (!mode || area->career_mode_id == mode)) entries.push_back(EntryOf(*area));
  return entries;
}
std::vector<AreaParam> CareerLists::Areas(int type, int mode) { return AreasOf(type, mode, true); }
std::vector<AreaParam> CareerLists::ClosedAreas(int mode) { return AreasOf(CareerDataManager::NORMAL, mode, false); }

std::string CareerLists::HowItOpens(int area_id) {
  const auto area = CareerAreasDataManager::Get(area_id);
  if (!area || Known(*area) || !area->unlock_area_list) return "";
  for (auto& [other_id, star] : *area->unlock_area_list) {
    const auto other = CareerAreasDataManager::Get(other_id);
    if (!other || Career().StarsOfArea(other_id) & 1 << (star - 1)) continue;
    return Say("MSG_AREA_T_OPENS" + std::to_string(star), other->name);
  }
  return "";
}

std::vector<int> CareerLists::Modes() {
  std::vector<int> modes;
  for (auto& entry : Areas(CareerDataManager::NORMAL, 0)) {
    const int mode = CareerAreasDataManager::Get(entry.mId)->career_mode_id;
    if (CareerModesDataManager::ContainsId(std::to_string(mode))) modes.push_back(mode);
  }
  std::ranges::sort(modes);
  modes.erase(std::unique(modes.begin(), modes.end()), modes.end());
  return modes;
}

AreaParam CareerLists::League(int league_id) {
  auto league = CareerLeaguesDataManager::Get(league_id);
  if (!league) return {};
  auto* known = Career().GetResponseLeagueData(league_id);
  return {.mId = league->id,
          .mName = Say("MSG_LEAGUE_T_PANEL_LEAGUE", league->name),
          .mClear = known ? known->clear : 0,
          .mPanelImage = league->panel_image,
          .mAssetbundleNo = league->panel_image_assetbundle_no,
          .mAwardItems = league->league_awards,
          .mEntryAwardItems = league->entry_award_items,
          .mPanelType = AreaParam::LEAGUE};
}
std::vector<AreaParam> CareerLists::Leagues(int area_id) {
  std::vector<AreaParam> entries;
  for (auto& league : CareerLeaguesDataManager::MakeList(area_id))
    if (Career().GetResponseLeagueData(league->id)) entries.insert(entries.begin(), League(league->id));
  return entries;
}

}  // namespace game

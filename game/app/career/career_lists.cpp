#include "game/app/career/career_lists.h"

#include <algorithm>

#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"

namespace game {

static CareerDataManager& Career() { return CareerDataManager::Instance(); }

std::vector<AreaParam> CareerLists::Areas(int type, int mode) {
  auto& status = Career().mCareerStatusResponse;
  auto& open = type == CareerDataManager::EVENT ? status.mOpenEventAreas : status.mOpenNormalAreas;
  std::vector<AreaParam> entries;
  for (auto& area : CareerAreasDataManager::MakeList(type)) {
    auto known = std::ranges::find(open, area->id, &CareerRecords::PanelData::id);
    if (known == open.end() || (mode && area->career_mode_id != mode)) continue;
    entries.push_back({.mId = area->id,
                       .mName = Utility::StringFormat(TextDataManager::Change("MSG_AREA_T_PANELNAME"), area->name),
                       .mClear = known->clear,
                       .mPanelImage = area->panel_image,
                       .mAssetbundleNo = area->panel_image_assetbundle_no,
                       .mAwardItems = area->area_awards,
                       .mIsArea = true,
                       .mPanelType = area->IsEventArea() ? AreaParam::AREA_EVENT : AreaParam::AREA,
                       .mSpecialAreaDescText = area->IsEventArea() ? area->text : ""});
  }
  return entries;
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
          .mName = Utility::StringFormat(TextDataManager::Change("MSG_LEAGUE_T_PANEL_LEAGUE"), league->name),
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

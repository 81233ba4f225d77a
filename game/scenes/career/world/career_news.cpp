#include "game/scenes/career/world/career_news.h"

#include <algorithm>

#include "game/save/save_data.h"

namespace game {

using PanelData = CareerRecords::PanelData;
using Type = CareerDataManager::Type;

static const std::vector<PanelData>& OpenAreas(Type type) {
  auto& status = CareerDataManager::Instance().mCareerStatusResponse;
  return type == Type::EVENT ? status.mOpenEventAreas : status.mOpenNormalAreas;
}
// Special areas count while they are open: that may begin and end while the player looks on.
static bool IsUntried(const PanelData& panel) {
  auto area = CareerAreasDataManager::Get(panel.id);
  return area && panel.entries == 0 && (!area->IsEventArea() || area->IsOpen());
}
static bool IsUntriedAmong(Type type, int area_id) {
  return std::ranges::any_of(OpenAreas(type), [=](auto& area) { return area.id == area_id && IsUntried(area); });
}
bool CareerNews::IsExistNewAddedArea(Type type) { return std::ranges::any_of(OpenAreas(type), IsUntried); }

static std::vector<int> NewLeaguesOf(int area_id) {
  auto& saved = SaveDataManager::CareerNewLeagueList();
  auto found = std::ranges::find(saved, area_id, &SaveData::CareerNewLeague::m_AreaId);
  return found == saved.end() ? std::vector<int>() : found->m_LeagueIds;
}
bool CareerNews::IsNewAddedArea(int area_id) {
  return IsUntriedAmong(Type::NORMAL, area_id) || IsUntriedAmong(Type::EVENT, area_id) ||
         std::ranges::any_of(NewLeaguesOf(area_id), [](int id) { return id != 0; });
}
bool CareerNews::IsNewAddedLeague(int league_id) {
  auto league = CareerLeaguesDataManager::Get(league_id);
  const std::vector<int> leagues = NewLeaguesOf(league ? league->career_area_id : 0);
  return league && std::ranges::find(leagues, league_id) != leagues.end();
}

void CareerNews::SaveNewAddedLeague(int area_id) {
  SaveData::CareerNewLeague news{.m_AreaId = area_id};
  for (auto& league : CareerDataManager::Instance().mAreaStatusResponse.leagues) {
    auto row = CareerLeaguesDataManager::Get(league.id);
    if (row && row->career_area_id == area_id && league.entries == 0) news.m_LeagueIds.push_back(league.id);
  }
  auto& saved = SaveDataManager::CareerNewLeagueList();
  std::erase_if(saved, [=](auto& area) { return area.m_AreaId == area_id; });
  if (!news.m_LeagueIds.empty()) saved.push_back(std::move(news));
  SaveDataManager::Save();
}

std::vector<int> CareerNews::Newcomers(const Panels& known, const std::vector<AreaParam>& shown) {
  std::vector<int> ids;
  for (const PanelData& panel : known)
    if (panel.isAdd && std::ranges::find(shown, panel.id, &AreaParam::mId) != shown.end()) ids.push_back(panel.id);
  return ids;
}
std::vector<int> CareerNews::TakeNewcomers(Panels& known, const std::vector<AreaParam>& shown) {
  const std::vector<int> ids = Newcomers(known, shown);
  for (PanelData& panel : known)
    if (std::ranges::find(ids, panel.id) != ids.end()) panel.isAdd = false;
  return ids;
}

}  // namespace game

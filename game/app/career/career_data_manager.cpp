#include "game/app/career/career_data_manager.h"

#include <algorithm>

#include "game/app/game_common_manager.h"
#include "game/data/record_list.h"
#include "game/net/legacy/requests/career.h"
#include "game/save/save_data.h"
#include "game/save/utility.h"
#include "game/session/game_state_manager.h"

namespace game {

std::unique_ptr<CareerDataManager> CareerDataManager::m_instance;
CareerDataManager& CareerDataManager::Instance() {
  if (!m_instance) m_instance = std::make_unique<CareerDataManager>();
  return *m_instance;
}
void CareerDataManager::Forget() { m_instance.reset(); }

// ---- stars and finds

int CareerDataManager::GetClearParam(std::string_view evaluations) {
  int stars = 0;
  for (char mark : evaluations) stars = stars << 1 | (mark == CLEAR_CHAR_FLG);
  return stars;
}
bool CareerDataManager::IsNoFlag(std::string_view value, int no) {
  return no >= 0 && no < static_cast<int>(value.size()) && value[no] == CLEAR_CHAR_FLG;
}

std::vector<AwardItem> CareerDataManager::mDropAwardItemList() const {
  std::vector<AwardItem> finds;
  auto league = CareerLeaguesDataManager::Get(GetLeagueId());
  for (const AwardItem& find : ReadRecords<DropAwardItems>(league ? league->drop_award_items : ""))
    finds.push_back(GameCommonManager::GetSubsutituteAwardItem(find));
  return finds;
}

// ---- what the player has chosen

void CareerDataManager::ParamLoad() {
  const SaveData& save = SaveDataManager::Data();
  mSelectTypeNo = std::clamp(save.career_select_type, int(INVALID), int(EVENT));
  mSelectAreaNo[NORMAL] = save.career_select_normal_area;
  mSelectAreaNo[EVENT] = save.career_select_event_area;
}
MasterRow<CareerAreasData> CareerDataManager::GetSelectArea() const {
  auto area = CareerAreasDataManager::Get(GetAreaId());
  return area && area->IsOpen() ? area : nullptr;
}
std::string CareerDataManager::GetAreaName() const {   // also of one that has closed meanwhile: its last table has a headline
  auto area = CareerAreasDataManager::Get(GetAreaId());
  return area ? area->name : "";
}
std::string CareerDataManager::GetLeagueName() const {
  auto league = CareerLeaguesDataManager::Get(mSelectLeagueNo[mSelectTypeNo]);
  return league ? league->name : "";
}

template <class List> static auto FindById(List& list, int id) {
  auto found = std::ranges::find(list, id, &CareerRecords::PanelData::id);
  return found == list.end() ? nullptr : &*found;
}
auto CareerDataManager::GetResponseLeagueData(int id) const -> const PanelData* {
  return FindById(mAreaStatusResponse.leagues, id);
}
auto CareerDataManager::GetSelectLeagueData(bool isIgnoreCurrentLeagueId) const -> const PanelData* {
  const int current = mAreaStatusResponse.current_league_id.value_or(0);
  return GetResponseLeagueData(current > 0 && !isIgnoreCurrentLeagueId ? current : mSelectLeagueNo[mSelectTypeNo]);
}
int CareerDataManager::StarsOfArea(int area_id) const {
  for (auto* areas : {&mCareerStatusResponse.mOpenNormalAreas, &mCareerStatusResponse.mOpenEventAreas})
    if (auto* area = FindById(*areas, area_id)) return area->clear;
  return 0;
}
bool CareerDataManager::IsAddArea() const {
  const auto has_new = [](auto& areas) { return std::ranges::any_of(areas, &PanelData::isAdd); };
  return (mSelectTypeNo == NORMAL && has_new(mCareerStatusResponse.mOpenNormalAreas)) ||
         (mSelectTypeNo == EVENT && has_new(mCareerStatusResponse.mOpenEventAreas));
}
void CareerDataManager::SetIsPlayStatus() {
  auto area = GetSelectArea();
  if (!area) return;
  const std::string now = Utility::DateText(GameStateManager::GetCurrentTime());
  SaveDataManager::SetCareerClearInfo(area->id, false, now, CareerAreasDataManager::IsCareerAreas);
  SaveDataManager::Save();
}

// ---- areas as they open

auto CareerDataManager::OpenAreasOf(Type type) -> std::vector<PanelData>& {
  return type == EVENT ? mCareerStatusResponse.mOpenEventAreas : mCareerStatusResponse.mOpenNormalAreas;
}
// Whether somebody has to be told that it has opened: not of an area that asks for nothing, or for one of no difficulty.
static bool IsNews(int area_id) {
  auto area = CareerAreasDataManager::Get(area_id);
  if (!area || !area->unlock_area_list) return true;
  for (auto& condition : *area->unlock_area_list) {
    auto other = CareerAreasDataManager::Get(condition.career_area_id);
    if (other && other->career_mode_id != area->career_mode_id) return other->career_mode_id >= 1;
  }
  return !area->unlock_area_list->empty();
}
void CareerDataManager::Announce(PanelData& area, Type type) {
  SaveData& save = SaveDataManager::Data();
  area.isAdd = true;
  mSelectAreaNo[type] = (type == EVENT ? save.career_select_event_area : save.career_select_normal_area) = area.id;
  SaveDataManager::Save();
}
void CareerDataManager::OpenAreas(Type type, const std::vector<std::shared_ptr<UserCareerArea>>& areas) {
  std::vector<PanelData>& open = OpenAreasOf(type);
  const bool is_first_time = open.empty();
  for (auto& area : areas) {
    if (!area) continue;
    const int stars = GetClearParam(area->area_evaluations);
    PanelData* known = FindById(open, area->career_area_id);
    if (!known) {
      known = &open.emplace_back(PanelData{.id = area->career_area_id});
      if (!is_first_time && (type == EVENT || IsNews(known->id))) Announce(*known, type);
    }
    known->clear = stars;
    known->evaluations = area->area_evaluations;
    known->entries = area->total_entry_league_num;
    SaveDataManager::SetCareerClearInfo(known->id, stars > 0, {}, CareerAreasDataManager::IsCareerAreas);
  }
}
void CareerDataManager::SetCareerStatusResonse(const CareerOverview& reply, std::optional<UserCareerRaidResult> challengeRaid) {
  mCareerStatusResponse.mCurrentNormalAreaId = reply.mCurrentNormalAreaId;
  mCareerStatusResponse.mCurrentEventAreaId = reply.mCurrentEventAreaId;
  OpenAreas(NORMAL, reply.mOpenNormalAreas);
  OpenAreas(EVENT, reply.mOpenEventAreas);
  mCareerStatusResponse.mChallengeRaid = std::move(challengeRaid);
  for (Type type : {NORMAL, EVENT}) setEntriedLeague({}, type);
}

// ---- the leagues of an area

static void Fill(CareerRecords::PanelData& panel, const UserCareerLeague& league) {
  panel.id = league.career_league_id;
  panel.evaluations = league.league_evaluations;
  panel.league_drops = league.league_drops;
  panel.entries = league.entry_league_num;
  panel.clear = CareerDataManager::GetClearParam(league.league_evaluations);
  auto row = CareerLeaguesDataManager::Get(panel.id);
  if (!row) return;
  panel.name = row->name;
  panel.panel_image = row->panel_image;
  panel.panel_image_assetbundle_no = row->panel_image_assetbundle_no;
  panel.background_image = row->background_image;
  panel.awards = row->league_awards;
}
void CareerDataManager::SetAreaStatus(const MessageGetAreaStats& reply) {
  std::vector<PanelData>& known = mAreaStatusResponse.leagues;
  const bool is_known_area = std::ranges::any_of(reply.mLeagues, [&](auto& league) {
    return league && FindById(known, league->career_league_id);
  });
  for (auto& league : reply.mLeagues) {   // the newest stand last, in the order of the reply
    if (!league) continue;
    PanelData panel{.isAdd = is_known_area};
    if (PanelData* before = FindById(known, league->career_league_id)) {
      panel = std::move(*before);
      known.erase(known.begin() + (before - known.data()));
    }
    Fill(panel, *league);
    known.push_back(std::move(panel));
  }
  mAreaStatusResponse.current_league_id = reply.mCurrentLeagueId.value_or(0) ? reply.mCurrentLeagueId : std::nullopt;
  mAreaStatusResponse.CurrentLeagueCategory.reset();
  if (mAreaStatusResponse.current_league_id) mAreaStatusResponse.CurrentLeagueCategory = mSelectTypeNo;
}

// ---- the leagues that the club has entered

std::optional<int> CareerDataManager::EntriedAreaId(Type type) const {
  return type == EVENT ? mCareerStatusResponse.mCurrentEventAreaId : mCareerStatusResponse.mCurrentNormalAreaId;
}
std::optional<int> CareerDataManager::EntriedLeagueId(Type type) const {
  return type == EVENT ? EntriedEventLeagueId : EntriedNormalLeagueId;
}
void CareerDataManager::setEntriedLeague(std::optional<int> league_id, Type type) {
  std::optional<int>& entered = type == EVENT ? EntriedEventLeagueId : EntriedNormalLeagueId;
  if (!EntriedAreaId(type)) entered.reset();
  else if (league_id) entered = league_id;
}
void CareerDataManager::clearEntriedLeague(Type type) {
  (type == EVENT ? mCareerStatusResponse.mCurrentEventAreaId : mCareerStatusResponse.mCurrentNormalAreaId).reset();
  setEntriedLeague({}, type);
}

// ---- touring clubs

int CareerDataManager::GetLeagueRaidId() const {
  auto& raid = mCareerStatusResponse.mChallengeRaid;
  return raid ? raid->career_raid_id : 1;
}
int CareerDataManager::GetCareerRaidLevel() const {
  auto& raid = mCareerStatusResponse.mChallengeRaid;
  return raid ? raid->raid_level : 0;
}
std::string CareerDataManager::GetCareerRaidEndAt() const {
  auto& raid = mCareerStatusResponse.mChallengeRaid;
  return raid ? raid->raid_stay_time : "";
}
bool CareerDataManager::GetRaidLimitTime(double& remaining) const {
  remaining = 0;
  auto raid = CareerRaidsDataManager::Get(GetLeagueRaidId());
  return raid && !raid->end_at.empty() &&
         GameTime::IsWithinTheTime(raid->time_zone_type, raid->start_at, raid->end_at, remaining);
}
bool CareerDataManager::IsRaidDropItem(int no) const {
  auto& raid = mCareerStatusResponse.mChallengeRaid;
  return raid && IsNoFlag(raid->raid_drops, no);
}

bool AreaParam::HasFieldEffect() const {
  int area_id = mId;
  if (!mIsArea) {
    auto league = CareerLeaguesDataManager::Get(mId);
    area_id = league ? league->career_area_id : -1;
  }
  auto area = CareerAreasDataManager::Get(area_id);
  return area && area->field_effect_group != 0;
}

}  // namespace game

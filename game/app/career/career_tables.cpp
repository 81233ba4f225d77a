#include "game/app/career/career_tables.h"

#include <chrono>

#include "game/data/record_list.h"
#include "game/data/string_format.h"
#include "game/models/career.h"

namespace game {

MASTER_TABLE(CareerModesDataManager, .name = "career_modes", .by_language = true)
MASTER_TABLE(CareerAreasDataManager, .name = "career_areas", .by_language = true)
MASTER_TABLE(CareerLeaguesDataManager, .name = "career_leagues", .by_language = true)
MASTER_TABLE(CareerRaidsDataManager, .name = "career_raids", .by_language = true)
MASTER_TABLE(LeaguesDataManager, .name = "leagues", .by_language = true)

// ---- rows. Their JSON stays, so that a row out of the cache is as whole as one from the server.

void CareerModeData::AfterSetup() { text = Utility::WithLineBreaks(text); }
void CareerAreasData::AfterSetup() {
  text = Utility::WithLineBreaks(text);
  unlock_area_list.reset();
  if (!unlock_area_evaluations.empty())
    unlock_area_list = ReadRecords<UnlockAreaEvaluations>(unlock_area_evaluations, Faulty::IsLeftOut);
}
void CareerLeaguesData::AfterSetup() {
  official_game_npc_club_id_data = ReadRecords<OfficialGameNpcClubId>(official_game_npc_club_ids);
}
void CareerRaidsData::AfterSetup() {
  field_uniform = ReadKit(field_uniform_items, PlayerAvatarType::FieldPlayer);
  keeper_uniform = ReadKit(keeper_uniform_items, PlayerAvatarType::GoalKeeper);
}
void LeaguesData::AfterSetup() {
  opponent_npc_club_id_data = ReadRecords<OpponentGameNpcClubId>(opponent_npc_club_ids);
}

// ---- pictures

static std::string InBundle(std::string_view bundle, int number, const std::string& picture) {
  return Utility::StringFormat("bundles/{0}{1}/{2}", bundle, number, picture);
}
std::string CareerModeData::LoadPanel() const {
  return InBundle("panel_career_dificulty", panel_image_assetbundle_no, panel_image);
}
std::string CareerAreasData::LoadIcon() const { return "bundles/" + icon_image_assetbundle_folder + "/" + icon_image; }
std::string CareerAreasData::LoadPanel() const { return InBundle("panel_career_area", panel_image_assetbundle_no, panel_image); }
std::string CareerLeaguesData::LoadPanel() const {
  return InBundle("panel_career_league", panel_image_assetbundle_no, panel_image);
}

// ---- lists

std::vector<MasterRow<CareerAreasData>> CareerAreasDataManager::MakeList(int area_type) {
  return Where([=](auto& area) { return area.area_type == area_type && area.IsOpen(); });
}
std::vector<MasterRow<CareerAreasData>> CareerAreasDataManager::MakeListAll() {
  return Where([](auto& area) { return area.IsOpen(); });
}
bool CareerAreasDataManager::IsCareerAreas(int id) {
  auto area = Get(id);
  return area && area->IsOpen();
}
bool CareerAreasDataManager::IsCareerAreaEventOpen() { return !MakeList(CareerAreasData::EVENT).empty(); }

std::vector<MasterRow<CareerLeaguesData>> CareerLeaguesDataManager::MakeList(int career_area_id) {
  return Where([=](auto& league) { return league.career_area_id == career_area_id; });
}
std::vector<MasterRow<LeaguesData>> LeaguesDataManager::MakeList(int league_id) {
  return Where([=](auto& league) { return league.id == league_id; });
}
MasterRow<LeaguesData> LeaguesDataManager::GetNext(int league_id) {
  auto league = Get(league_id);
  return league ? Get(NextLeague(league->id, league->next_class)) : nullptr;
}

static double AYearAfter(double time) {
  using namespace std::chrono;
  const sys_days day = floor<days>(sys_seconds(seconds(static_cast<int64_t>(time))));
  year_month_day date = day;
  date += years(1);
  if (!date.ok()) date = date.year() / date.month() / last;
  return time + duration<double>(sys_days(date) - day).count();
}
MasterRow<CareerRaidsData> CareerRaidsDataManager::GetOpeningDataInside1Year() {
  return First([](auto& raid) {
    std::optional<int64_t> end;
    return raid.IsOpen() && GetCachedDateTime(end, raid.end_at) < AYearAfter(GameTime::GetTimeZoneTypeTime(raid.time_zone_type));
  });
}

}  // namespace game

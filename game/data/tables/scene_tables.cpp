/*
 * Lists which master tables each scene depends on and pairs table names with the versions held.
 * Most scene lists are Core plus the scene's own names, built on first use and then kept. The
 * SCENE macro gathers them into one array in the order of scene_list.h. OtherMasterDefine does the
 * same for the club information, whose list stands by itself.
 */
#include "game/data/tables/scene_tables.h"

#include "game/data/data_define.h"

namespace game {
namespace {

// Every scene with a list needs these; most need some more.
const TableNames& Core() {
  // A static inside the function is built when first asked for. The arrays below are filled at
  // program start through these functions, so the lists are ready by then whatever the order.
  static const TableNames core{
      "regions", "region_groups", "game_constants", "ng_words", "text_resources", "substitute_footballers",
      "substitute_items", "assetbundles", "tutorials", "nationalities", "campaign_schedules", "career_areas",
      "career_raids", "help_menus", "help_texts", "footballer_levels", "pc_footballers", "max_footballers",
      "rarities", "pc_footballer_specialties", "skills", "cup_schedules", "cup_phases", "guild_cup_schedules",
      "items", "assistants", "assistant_texts", "shop_items", "iap_shop_items", "ability_allocations", "limit_breaks",
      "limit_break_items", "pvp_schedules", "pvp_awards", "pvp_exp"};
  return core;
}
// Copies Core and appends to the copy. Duplicates aren't looked for: a name that Core already has
// would be listed twice.
TableNames With(const TableNames& more) {
  TableNames all = Core();
  all.insert(all.end(), more.begin(), more.end());
  return all;
}

}  // namespace

// Gives one entry for each name, in the same order. Each name must be one that DataDefine::Find
// knows, as its entry is asked for the version straight away.
std::vector<MasterVersion> VersionsHeld(const TableNames& tables) {
  std::vector<MasterVersion> versions;
  for (auto& name : tables) versions.push_back({name, DataDefine::Find(name)->MasterVersion()});
  return versions;
}

const TableNames& SceneDefine::GetCupSceneMasterCheckList() {
  static const TableNames list = With({
      "areas", "hometowns", "club_levels", "club_phrases", "formations", "npc_clubs", "languages", "nicknames",
      "web_view_urls", "external_site_urls", "cup_awards", "cup_praise_texts", "challenge_cup_schedules",
      "challenge_cup_awards", "challenge_cup_praise_texts", "beginner_cup_schedules", "beginner_cup_phases",
      "beginner_cup_awards", "beginner_cup_praise_texts", "match_constants", "position_bonuses", "team_tactics",
      "divisions", "regulations", "phases", "phase_groups", "finish_pattern_player_selections",
      "skill_emit_positions", "skill_emitters", "finish_pattern_cutscenes", "finish_patterns", "skill_logics",
      "client_edition_groups", "tips", "match_stats", "match_stats_results", "match_stats_coach_results",
      "keeper_shot_damage_levels", "field_effects", "field_effect_conditions"});
  return list;
}
const TableNames& SceneDefine::GetDailyTrainingSceneMasterCheckList() {
  static const TableNames list = With({
      "club_levels", "daily_training_schedules", "daily_training_games", "training_stamina",
      "daily_training_advertises"});
  return list;
}
// Apart from career_leagues and leagues, all that is added here is in the cup list as well, and
// the career list adds all of it. A table that matches come to need therefore belongs in all
// three.
const TableNames& SceneDefine::GetFormationSceneMasterCheckList() {
  static const TableNames list = With({
      "club_levels", "formations", "npc_clubs", "match_constants", "position_bonuses", "team_tactics",
      "career_leagues", "leagues", "regulations", "finish_pattern_player_selections", "skill_emit_positions",
      "skill_emitters", "finish_pattern_cutscenes", "finish_patterns", "skill_logics", "tips", "match_stats",
      "match_stats_results", "match_stats_coach_results", "keeper_shot_damage_levels", "field_effects",
      "field_effect_conditions"});
  return list;
}
const TableNames& SceneDefine::GetPlayerListSceneMasterCheckList() {
  static const TableNames list = With({
      "club_levels", "formations", "position_bonuses", "team_tactics"});
  return list;
}
const TableNames& SceneDefine::GetScoutSceneMasterCheckList() {
  static const TableNames list = With({
      "formations", "kwt_gacha_schedules", "kwt_gacha_steps", "kwt_gacha_units", "position_bonuses", "team_tactics",
      "coaches"});
  return list;
}
const TableNames& SceneDefine::GetItemShopSceneMasterCheckList() {
  static const TableNames list = With({
      "coaches", "iap_shop_item_additions", "exchange_medals", "exchange_tickets"});
  return list;
}
const TableNames& SceneDefine::GetOtherSceneMasterCheckList() {
  static const TableNames list = With({
      "nicknames", "external_site_urls"});
  return list;
}
// Adds what the formation list adds and five more: the two tables of URLs, club_phrases,
// career_modes and nicknames.
const TableNames& SceneDefine::GetCareerSceneMasterCheckList() {
  static const TableNames list = With({
      "web_view_urls", "external_site_urls", "club_levels", "club_phrases", "match_constants", "match_stats",
      "match_stats_results", "match_stats_coach_results", "team_tactics", "tips", "finish_pattern_player_selections",
      "finish_pattern_cutscenes", "finish_patterns", "skill_emit_positions", "skill_emitters", "skill_logics",
      "keeper_shot_damage_levels", "formations", "position_bonuses", "career_modes", "career_leagues", "leagues",
      "npc_clubs", "regulations", "nicknames", "field_effects", "field_effect_conditions"});
  return list;
}
const TableNames& SceneDefine::GetItemSceneMasterCheckList() { return Core(); }

// Lets a scene without tables write No in its tables column: the macro then builds this function's
// name, and the scene gets an empty list.
static const TableNames& GetNoSceneMasterCheckList() {
  static const TableNames none;
  return none;
}
// Each line of the scene list becomes one call, so Cup turns into GetCupSceneMasterCheckList(),
// and the other columns are ignored. The position in the array is the position in the scene list;
// more scenes than SCENE_NAME_MAX wouldn't compile.
#define SCENE(name, file, tables, traits) Get##tables##SceneMasterCheckList(),
const std::array<TableNames, SCENE_NAME_MAX> SceneDefine::m_MasterCheckList{
#include "game/data/scene_list.h"
};
#undef SCENE

std::vector<MasterVersion> SceneDefine::GetMessageStartDailyTrainingMasterVersions() {
  // Only these four tables count here, not the whole list of the daily training scene. The
  // versions are read anew at each call.
  return VersionsHeld({"daily_training_schedules", "daily_training_games", "training_stamina", "campaign_schedules"});
}

// Doesn't start from Core, so a table added there doesn't reach this list and has to be named here
// too if it is needed.
const TableNames& OtherMasterDefine::GetClubInformationSceneMasterCheckList() {
  static const TableNames list{
      "game_constants", "text_resources", "assetbundles", "nationalities", "club_phrases", "help_menus", "help_texts",
      "footballer_levels", "pc_footballers", "max_footballers", "rarities", "skills", "guild_stance",
      "guild_scout_stances", "guild_items", "guild_initial_item_stacks", "guild_achievements", "nicknames",
      "exchange_medals"};
  return list;
}

const std::array<TableNames, 1> OtherMasterDefine::m_MasterCheckList{GetClubInformationSceneMasterCheckList()};

}  // namespace game

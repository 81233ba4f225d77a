#include "game/data/data_define.h"

#include <deque>
#include <map>

#include "game/data/manager_base.h"

namespace game {
namespace {

using enum MasterConfig::Flags;

// Their order and their flags are known to the server and to stored files: new tables come last.
const std::vector<MasterConfig> s_masterConfig = {
    {"text_resources", "TextDataManager", Stay | Boot | ByLanguage},
    {"game_constants", "GameConstantDataManager", Stay | Boot},
    {"nationalities", "NationalityDataManager", Stay | Boot | ByLanguage},
    {"areas", "AreaDataManager", Stay | ByLanguage},
    {"hometowns", "HometownDataManager", Stay | ByLanguage},
    {"club_levels", "ClubLevelDataManager", Stay | Boot},
    {"club_phrases", "ClubPhraseDataManager", Stay | ByLanguage},
    {"formations", "FormationDataManager", Stay},
    {"npc_clubs", "NpcClubDataManager", Stay | ByLanguage},
    {"rarities", "RarityDataManager", Stay | Boot},
    {"pc_footballers", "PcFootballerDataManager", Stay | ByLanguage},
    {"substitute_footballers", "SubstituteFootballerDataManager", Stay},
    {"footballer_levels", "FootballerLevelDataManager", Stay},
    {"pc_footballer_specialties", "PcFootballerSpecialtiesDataManager", Stay},
    {"max_footballers", "MaxFootballerDataManager"},
    {"skills", "SkillDataManager", Stay | ByLanguage},
    {"passive_skills", "PassiveSkillDataManager", Stay | ByLanguage},
    {"passive_skill_patterns", "PassiveSkillPatternDataManager", Stay},
    {"tactics_skills", "TacticsSkillDataManager", Stay},
    {"nationality_boost_skills", "NationalityBoostSkillDataManager", Stay},
    {"individual_trainings", "IndividualTrainingDataManager"},
    {"items", "ItemDataManager", Stay | Boot | ByLanguage},
    {"item_efficacy", "ItemEfficacyDataManager", Stay},
    {"substitute_items", "SubstituteItemDataManager", Stay},
    {"shop_items", "ShopItemDataManager"},
    {"iap_shop_items", "IapShopItemDataManager"},
    {"iap_shop_item_additions", "IapShopItemAdditionsDataManager"},
    {"shop_banners", "ShopBannerDataManager"},
    {"kwt_gacha_schedules", "GachaSchedulesDataManager", ByLanguage},
    {"kwt_gacha_steps", "GachaStepsDataManager"},
    {"kwt_gacha_units", "GachaUnitsDataManager"},
    {"ng_words", "NgWordDataManager"},
    {"help_menus", "HelpMenuDataManager", ByLanguage},
    {"help_texts", "HelpTextDataManager", ByLanguage},
    {"languages", "LanguageDataManager", Stay | Boot},
    {"nicknames", "NickNameDataManager", ByLanguage},
    {"external_site_urls", "ExternalSiteUrlDataManager", Boot | ByLanguage},
    {"cup_schedules", "CupScheduleDataManager", Stay | ByLanguage},
    {"cup_phases", "CupPhaseDataManager", Stay | ByLanguage},
    {"cup_awards", "CupAwardDataManager"},
    {"cup_praise_texts", "CupPraiseTextsDataManager"},
    {"challenge_cup_schedules", "ChallengeCupScheduleDataManager", Stay | ByLanguage},
    {"challenge_cup_awards", "ChallengeCupAwardsDataManager"},
    {"challenge_cup_praise_texts", "ChallengeCupPraiseTextsDataManager"},
    {"tutorial_cup_opponents", "TutorialCupOpponentDataManager"},
    {"beginner_cup_schedules", "BeginnerCupScheduleDataManager", Stay | ByLanguage},
    {"beginner_cup_phases", "BeginnerCupPhaseDataManager", Stay | ByLanguage},
    {"beginner_cup_awards", "BeginnerCupAwardDataManager"},
    {"beginner_cup_praise_texts", "BeginnerCupPraiseTextsDataManager"},
    {"friendly_matches", "FriendMatchDataManager"},
    {"assetbundles", "AssetBundleDataManager", Stay | Boot},
    {"advertise_texts", "AdvertiseTextDataManager", Stay | Boot | ByLanguage},
    {"advertise_demos", "AdvertiseDemoDataManager", Stay},
    {"use_agreements", "UseAgreementDataManager", ByLanguage},
    {"campaign_schedules", "CampaignSchedulesDataManager", Stay | ByLanguage},
    {"match_constants", "MatchConstantDataManager", Stay},
    {"position_bonuses", "PositionBonusDataManager", Stay},
    {"team_tactics", "TeamTacticsDataManager", Stay},
    {"banner_types", "BannerTypesDataManager", Stay},
    {"divisions", "DivisionDataManager", Stay | Boot},
    {"entire_trainings", "EntireTraningsDataManager"},
    {"career_areas", "CareerAreasDataManager", ByLanguage},
    {"career_leagues", "CareerLeaguesDataManager", ByLanguage},
    {"leagues", "LeaguesDataManager", ByLanguage},
    {"career_raids", "CareerRaidsDataManager", Stay | ByLanguage},
    {"career_modes", "CareerModesDataManager", ByLanguage},
    {"daily_training_schedules", "DailyTrainingScheduleDataManager"},
    {"regions", "RegionDataManager", Stay | Boot | ByLanguage},
    {"region_groups", "RegionGroupDataManager", Stay | Boot},
    {"regulations", "RegulationDataManager", Stay | ByLanguage},
    {"phases", "PhasesDataManager", Stay | ByLanguage},
    {"phase_groups", "PhaseGroupsDataManager", Stay},
    {"present_reasons", "PresentReasonsDataManager", ByLanguage},
    {"guild_items", "GuildItemsDataManager", Stay | ByLanguage},
    {"guild_initial_item_stacks", "GuildInitialItemStacksDataManager"},
    {"guild_achievements", "GuildAchievementDataManager", ByLanguage},
    {"guild_stance", "GuildStanceDataManager", ByLanguage},
    {"guild_scout_stances", "GuildScoutStanceDataManager", ByLanguage},
    {"guild_cup_schedules", "GuildCupSchedulesDataManager", Stay | ByLanguage},
    {"guild_cup_praise_texts", "GuildCupPraiseTextsDataManager"},
    {"coaches", "CoachesDataManager"},
    {"daily_training_advertises", "DailyTrainingAdvertisesDataManager"},
    {"daily_training_games", "DailyTrainingGameDataManager"},
    {"training_stamina", "DailyTrainingStaminaDataManager"},
    {"individual_training_games", "IndividualTrainingGameDataManager"},
    {"exchange_medals", "ExchangeMedalDataManager", ByLanguage},
    {"finish_pattern_player_selections", "FinishPatternPlayerSelectionManager", Stay},
    {"skill_emit_positions", "SkillEmitPositionsDataManager", Stay},
    {"skill_emitters", "SkillEmittersDataManager", Stay},
    {"finish_pattern_cutscenes", "FinishPatternCutScenesDataManager", Stay},
    {"finish_patterns", "FinishPatternsDataManager", Stay},
    {"skill_logics", "SkillLogicIdDataManager", Stay | ByLanguage},
    {"client_edition_groups", "ClientEditionGroupsDataManager", Stay},
    {"tips", "TipsDataManager", Boot},
    {"match_stats", "MatchStatsDataManager", Stay},
    {"match_stats_results", "MatchStatsResultDataManager", Stay},
    {"match_stats_coach_results", "MatchStatsCoachResultDataManager", Stay},
    {"keeper_shot_damage_levels", "KeeperShotDamageLevelsDataManager", Stay},
    {"assistants", "AssistantDataManager", Stay | Boot | ByLanguage},
    {"assistant_texts", "AssistantTextsDataManager", Stay | Boot | ByLanguage},
    {"tutorials", "TutorialsDataManager", Boot},
    {"tutorial_footballers", "TutorialFootballerDataManager", ByLanguage},
    {"tutorial_clubs", "TutorialClubDataManager", ByLanguage},
    {"simple_tutorials", "SimpleTutorialsDataManager", ByLanguage},
    {"arena_classes", "ArenaClassesDataManager"},
    {"arena_class_awards", "ArenaClassAwardsDataManager"},
    {"arena_npc_clubs", "ArenaNpcClubDataManager"},
    {"arena_formation_layouts", "ArenaFormationLayoutDataManager"},
    {"arena_ranking_schedules", "ArenaRankingScheduleDataManager", ByLanguage},
    {"arena_ranking_awards", "ArenaRankingAwardsDataManager"},
    {"field_effects", "FieldEffectsDataManager", Stay},
    {"field_effect_conditions", "FieldEffectConditionsDataManager", Stay | ByLanguage},
    {"ability_allocations", "AbilityAllocationDataManager", Stay},
    {"limit_breaks", "LimitBreakDataManager", Stay},
    {"limit_break_items", "LimitBreakItemDataManager", Stay},
    {"top_banners", "TopBannerDataManager", Stay | ByLanguage},
    {"earth_locations", "EarthLocationDataManager", Stay},
    {"unlock_contents", "UnlockContentDataManager", Stay | Boot},
    {"skill_texts", "SkillTextsDataManager", Stay | Boot | ByLanguage},
    {"ad_rewards", "AdRewardsDataManager", Stay | Boot},
    {"pvp_schedules", "PvpScheduleDataManager", Stay | ByLanguage},
    {"pvp_awards", "PvpAwardsDataManager", Stay},
    {"pvp_exp", "PvpExpDataManager"},
    {"missions", "MissionDataManager", Stay | ByLanguage},
    {"jqx_login_bonus_schedules", "JqxLoginBonusSchedulesDataManager", Stay | Boot | ByLanguage},
    {"jqx_login_bonus_presents", "JqxLoginBonusPresentsDataManager", Stay | Boot | ByLanguage},
    {"jqx_login_bonus_items", "JqxLoginBonusItemsDataManager", Stay | Boot},
    {"field_effect_schedules", "FieldEffectScheduleDataManager", Stay | Boot},
    {"skill_tiers", "SkillTierDataManager", Stay | Boot},
    {"skill_tier_costs", "SkillTierCostDataManager", Stay | Boot},
    {"big_pvp_schedules", "BigPvpScheduleDataManager", Stay | Boot | ByLanguage},
    {"big_pvp_awards", "BigPvpAwardDataManager", Stay | Boot},
    {"big_pvp_entry_presents", "BigPvpEntryPresentDataManager", Stay | Boot},
    // Not in every list of versions:
    {"skill_balls", "SkillBallDataManager", Optional},
    {"exchange_tickets", "ExchangeTicketsDataManager", Optional | ByLanguage},
    {"scout_effects", "ScoutEffectDataManager", Optional},
    {"web_view_urls", "WebViewUrlDataManager", Optional | ByLanguage},
};

// Fetches, checks and caches a table whose records nobody has described yet. Each row is one text that nobody reads.
struct GeneralData {
  std::string cells;
  FIELDS(cells)
};
class GeneralDataManager : public IManagerBase {
 public:
  explicit GeneralDataManager(const MasterConfig& table)
      : IManagerBase({std::string(table.name), table.IsByLanguage(), ""}, RowTypeOf<GeneralData>()) {}

 private:
  void MakeData(void* record, const CsvRow& row) const override {
    auto& cells = static_cast<GeneralData*>(record)->cells;
    for (int i = 0; i < row.grid().Width(row.number); ++i) cells.append(row.grid().At(row.number, i)).append("\t");
  }
};

std::vector<IManagerBase*> FindManagers() {
  static std::deque<GeneralDataManager> general;
  std::vector<IManagerBase*> all;
  for (auto& table : s_masterConfig) {
    IManagerBase* manager = ManagerClass::Find(table.manager);
    all.push_back(manager ? manager : &general.emplace_back(table));
  }
  return all;
}

}  // namespace

const std::vector<MasterConfig>& DataDefine::All() { return s_masterConfig; }

std::vector<IManagerBase*> DataDefine::AllManager() {
  static const std::vector<IManagerBase*> all = FindManagers();
  return all;
}

int DataDefine::IndexOf(std::string_view table) {
  static const auto places = [] {
    std::map<std::string_view, int> places;
    for (auto& table : s_masterConfig) places.emplace(table.name, places.size());
    return places;
  }();
  auto found = places.find(table);
  return found == places.end() ? -1 : found->second;
}

IManagerBase* DataDefine::Find(std::string_view table) {
  int index = IndexOf(table);
  return index < 0 ? nullptr : AllManager()[index];
}

}  // namespace game

#pragma once
// What sides and matches take from the tables, as it stood at one moment. It never changes, so that a match is played
// by the same rules from beginning to end, on any thread and on the server too.
//
//   auto rules = CurrentRules();                                  // the game: current_rules.h
//   auto rules = server::ReadRules(tables);                       // the server
//   if (auto* skill = rules->skills.Find(id)) ... skill->level ...
//
// Whoever needs another table adds it to the list under its own name, and a constant likewise: both makers read the
// list.
#include <memory>

#include "game/data/tables/skill_tables.h"
#include "game/models/field_effect_tables.h"
#include "game/models/growth_tables.h"
#include "game/models/nationality_boost_skills.h"
#include "game/team/formation.h"
#include "game/team/match_constants.h"
#include "game/team/playbook.h"

namespace game {

struct RuleTables {
  MasterRows<FormationData> formations;
  MasterRows<TeamTacticsData> team_tactics;
  MasterRows<PositionBonusData> position_bonuses;
  MasterRows<PcFootballerData> pc_footballers;
  MasterRows<FootballerLevelData> footballer_levels;
  MasterRows<LimitBreakData> limit_breaks;
  MasterRows<RarityData> rarities;
  MasterRows<PcFootballerSpecialtiesData> pc_footballer_specialties;
  MasterRows<SkillData> skills;
  MasterRows<TacticsSkillData> tactics_skills;
  MasterRows<PassiveSkillData> passive_skills;
  MasterRows<PassiveSkillPatternData> passive_skill_patterns;
  MasterRows<NationalityBoostSkillData> nationality_boost_skills;
  MasterRows<FieldEffectsData> field_effects;
  MasterRows<FieldEffectConditionsData> field_effect_conditions;
  MasterRows<SkillLogicIdData> skill_logics;
  MasterRows<FinishPatternsData> finish_patterns;
  MasterRows<FinishPatternCutScenesData> finish_pattern_cutscenes;
  MasterRows<FinishPatternPlayerSelection> finish_pattern_player_selections;
  MasterRows<SkillEmitPositionsData> skill_emit_positions;
  MasterRows<SkillEmittersData> skill_emitters;
  MasterRows<KeeperShotDamageLevelsData> keeper_shot_damage_levels;
  MasterRows<MatchStatsData> match_stats;
  MasterRows<MatchStatsResultData> match_stats_results;
  MasterRows<MatchStatsCoachResultData> match_stats_coach_results;
  FIELDS(formations, team_tactics, position_bonuses, pc_footballers, footballer_levels, limit_breaks, rarities,
         pc_footballer_specialties, skills, tactics_skills, passive_skills, passive_skill_patterns,
         nationality_boost_skills, field_effects, field_effect_conditions, skill_logics, finish_patterns,
         finish_pattern_cutscenes, finish_pattern_player_selections, skill_emit_positions, skill_emitters,
         keeper_shot_damage_levels, match_stats, match_stats_results, match_stats_coach_results)
};

struct GameConstants {
  int FP_MAX_TACTICAL_BONUS = 0, GK_MAX_TACTICAL_BONUS = 0;   // the most that place and captain add to an ability
  int NFT_FOOTBALLER = 0, LIMIT_TRADE_RARLITY = 0, NEW_LOGIC_FOOTBALLER_ID = 0;
  FIELDS(FP_MAX_TACTICAL_BONUS, GK_MAX_TACTICAL_BONUS, NFT_FOOTBALLER, LIMIT_TRADE_RARLITY, NEW_LOGIC_FOOTBALLER_ID)
};

class Rules : public RuleTables, public GameConstants, public MatchConstants {
 public:
  Rules(RuleTables tables, const GameConstants& game, const MatchConstants& match);

  const GrowthTables& Growth() const { return growth_; }
  const Playbook& playbook() const { return playbook_; }   // the tables of attacks, ready to look things up
  const SkillData* Skill(int skill_id, int level) const { return skills.Find(skill_id * 100 + level); }
  const NationalityBoostSkillData* Friendship(int skill_row_id) const;           // none: the skill is another one
  int LevelCap(int rarity_id) const { return growth_.LevelMax(rarity_id, 0); }   // before any limit break
  bool IsCanTrade(bool may, int rarity_id) const {
    return may && (LIMIT_TRADE_RARLITY <= 0 || rarity_id <= LIMIT_TRADE_RARLITY);
  }

 private:
  GrowthTables growth_;
  Playbook playbook_;
};
using RulesPtr = std::shared_ptr<const Rules>;

}  // namespace game

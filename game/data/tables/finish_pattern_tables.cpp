/*
 * Finds the patterns that share a cutscene and the rows that say who takes part in a step of an
 * attack, and lines up the weights of such a row so that they can be read by number.
 */
#include "game/data/tables/finish_pattern_tables.h"

namespace game {

MASTER_TABLE(FinishPatternsDataManager, .name = "finish_patterns")
MASTER_TABLE(FinishPatternCutScenesDataManager, .name = "finish_pattern_cutscenes")
MASTER_TABLE(FinishPatternPlayerSelectionManager, .name = "finish_pattern_player_selections")

std::vector<MasterRow<FinishPatternsData>> FinishPatternsDataManager::GetFinishPatternsDataFromCutSceneID(
    int cutscene_id) {
  return Where([=](auto& pattern) { return pattern.finish_pattern_cutscene_id == cutscene_id; });
}

void FinishPatternPlayerSelection::AfterSetup() {
  // The order must be that of ParameterType, since the enum is the index: Control is 2 and reads
  // ability_control. Mental toughness comes first among the fields but last here, at 17.
  referenceAbilitys = {ability_finish, ability_heading, ability_control, ability_assist, ability_vision,
      ability_defense, ability_tackle, ability_kick_power, ability_kick_accuracy, ability_speed, ability_toughness,
      ability_stamina, ability_saving, ability_jump, ability_positioning, ability_reaction, ability_coaching,
      talent_mental_toughness};
}

std::vector<MasterRow<FinishPatternPlayerSelection>>
FinishPatternPlayerSelectionManager::GetFinishPatternPlayerSelection(int pattern_id, int attack_step, int shot_type) {
  return Where([=](auto& row) {
    return row.finish_pattern_id == pattern_id && row.attack_step == attack_step && row.shot_type == shot_type;
  });
}
bool FinishPatternPlayerSelectionManager::IsCanAttackGK(int pattern_id) {
  // One such row is enough, whatever its step or shot type.
  return First([=](auto& row) {
    return row.finish_pattern_id == pattern_id && row.scene_type == FinishPatternPlayerSelection::IncludeGK;
  }) != nullptr;
}

}  // namespace game

#pragma once
// A chance as it is stored and sent: the names and their order are the format's.
#include "game/match/finish_pattern.h"

namespace game {

struct FinishPatternData {
  int chance_index = 0, finish_pattern_id = 0, when_it_happend = 0;
  bool is_player_team_offence = false, is_secondkickers_shot = false;
  int which_type_of_shot = 0, level_of_success = 0, result_pk = 0, result_indirect_fk = 0;
  bool is_intercepted = false;
  int emit_intercept_skill_id = 0;
  bool reverse_flag = false;
  std::vector<int> skill_emit_data, skill_emit_pos_data, skill_emit_member_id, skill_emit_skill_id;   // by SkillEmitStep
  std::vector<FinishPattern::SuccessRateLog> success_rate_log;                                        // by step
  int initiator_id = 0, initiator_in_foul_scene_id = 0, initiator_opponent_id = 0;
  int initiator_opponent_in_foul_scene_id = 0, last_passer_id = 0, last_passer_in_foul_scene_id = 0;
  int last_passer_opponent_id = 0, last_passer_opponent_in_foul_scene_id = 0, shooter_id = 0, shooter_pk_id = 0;
  int shooter_in_foul_scene_id = 0, previous_shooter_id = 0, second_freekicker_id = 0, shooter_opponent_id = 0;
  int shooter_opponent_in_foul_scene_id = 0, the_goalkeeper_id = 0;
  int other_attacker_a_id = 0, other_attacker_b_id = 0, other_attacker_c_id = 0, other_attacker_d_id = 0;
  int other_opponent_a_id = 0, other_opponent_b_id = 0, other_opponent_c_id = 0, other_opponent_d_id = 0;
  int other_attacker_a_in_foul_scene_id = 0, other_opponent_a_in_foul_scene_id = 0, interceptor_id = 0;
  std::vector<std::string> player_selections;   // a step's rows: "12,13"
  FIELDS(chance_index, finish_pattern_id, when_it_happend, is_player_team_offence, is_secondkickers_shot,
         which_type_of_shot, level_of_success, result_pk, result_indirect_fk, is_intercepted, emit_intercept_skill_id,
         reverse_flag, skill_emit_data, skill_emit_pos_data, skill_emit_member_id, skill_emit_skill_id, success_rate_log,
         initiator_id, initiator_in_foul_scene_id, initiator_opponent_id, initiator_opponent_in_foul_scene_id,
         last_passer_id, last_passer_in_foul_scene_id, last_passer_opponent_id, last_passer_opponent_in_foul_scene_id,
         shooter_id, shooter_pk_id, shooter_in_foul_scene_id, previous_shooter_id, second_freekicker_id,
         shooter_opponent_id, shooter_opponent_in_foul_scene_id, the_goalkeeper_id, other_attacker_a_id,
         other_attacker_b_id, other_attacker_c_id, other_attacker_d_id, other_opponent_a_id, other_opponent_b_id,
         other_opponent_c_id, other_opponent_d_id, other_attacker_a_in_foul_scene_id, other_opponent_a_in_foul_scene_id,
         interceptor_id, player_selections)
};

}  // namespace game

#pragma once
// How attacks go: the patterns with the scenes that show them, and who takes part in each of their steps.
#include <array>

#include "game/data/manager_base.h"

namespace game {

struct FinishPatternsData : DataBasis {
  // After 0 to 4 a pattern and the same one the other way round follow each other.
  enum FinishPatternId {
    CtoC_Counter, CtoC_Through, CtoC_Dribble, CtoC_Middle, CtoC_PostPlay,
    LtoC_Cross, RtoC_Cross, LtoC_Cross_backpass, RtoC_Cross_backpass, LtoC_EarlyCross, RtoC_EarlyCross,
    LtoL_ShortPass, RtoR_ShortPass, CtoL_OneTwo, CtoR_OneTwo, CtoL_PostPlay, CtoR_PostPlay,
    LtoC_CutInDribble, RtoC_CutInDribble, LtoC_CutInShot, RtoC_CutInShot, LtoL_SideBackAttack, RtoR_SideBackAttack,
    L_CornerKick, R_CornerKick, L_ShortCorner, R_ShortCorner, LtoR_FarSideVolley, RtoL_FarSideVolley,
    LtoC_GrounderCross, RtoC_GrounderCross, LtoC_Volley, RtoC_Volley, LtoL_OneTwoThree, RtoR_OneTwoThree,
    CtoL_TwoTopCounter, CtoR_TwoTopCounter, LtoC_TikiTaka, RtoC_TikiTaka, LtoC_Decoy, RtoC_Decoy,
    RtoC_FourPlayersCounter, LtoC_FourPlayersCounter, LtoR_SideChangeAttack, RtoL_SideChangeAttack,
    L_FreeKick = 101, ShortRange_FreeKick, PenaltyKick, L_IndirectFreeKick, R_IndirectFreeKick,
    Foul = 201, FoulNearPenaltyArea, All
  };
  static constexpr int kAttacks = 45;   // those that a chance can begin as: 0 to 44

  int id = 0;
  std::string scene_name;
  int finish_pattern_cutscene_id = 0;
  int reverser_flag = 0;   // 1: the scene is shown the other way round
  FIELDS(id, scene_name, finish_pattern_cutscene_id, reverser_flag)
};
class FinishPatternsDataManager : public ManagerBase<FinishPatternsDataManager, FinishPatternsData> {
 public:
  FinishPatternsDataManager();
  static std::vector<MasterRow<FinishPatternsData>> GetFinishPatternsDataFromCutSceneID(int cutscene_id);
};

struct FinishPatternCutScenesData : DataBasis {
  int id = 0;
  std::string scene_name;
  int interceptable = 0;                // 1: skills can take the ball away
  int cutscene_id_after_intercept = 0;  // how the other side then attacks
  int trigger_tactics_type = 0;         // TacticsSkillData::TriggerTacticsType: whose skills count for more or less
  FIELDS(id, scene_name, interceptable, cutscene_id_after_intercept, trigger_tactics_type)
};
class FinishPatternCutScenesDataManager
    : public ManagerBase<FinishPatternCutScenesDataManager, FinishPatternCutScenesData> {
 public:
  FinishPatternCutScenesDataManager();
  static MasterRow<FinishPatternCutScenesData> GetCutSceneData(int cutscene_id) { return Get(cutscene_id); }
};

// A part in one step of an attack: from which group of the formation its footballer comes, and what makes him good at it.
struct FinishPatternPlayerSelection : DataBasis {
  enum PositionRoleGroup1Order { None, LowIndex, HighIndex };   // LowIndex, HighIndex: the first or last who is free
  enum SceneType { Normal, IncludeGK };                         // IncludeGK: the attacking keeper may be it
  enum PlayerType { FieldPlayer, GoalKeeper };
  enum ParameterType {
    Finish, Heading, Control, Assist, Vision, Defense, Tackle, KickPower, KickAccuracy, Speed, Toughness, Stamina,
    Saving, Jump, Positioning, Reaction, Coaching, MentalToughness, Max
  };

  int id = 0, finish_pattern_id = 0, attack_step = 0, player_role = 0;
  int position_role_group1 = 0;         // 99: all of them
  int position_role_group2 = 0;         // who may take the part over with a skill; below 0: nobody
  int position_role_group1_order = 0, scene_type = 0, player_type = 0, shot_type = 0;
  int energy_flag = 0;                  // 1: who is tired is worse at it
  float talent_mental_toughness = 0;    // from here on weights
  float ability_finish = 0, ability_heading = 0, ability_control = 0, ability_assist = 0, ability_vision = 0;
  float ability_defense = 0, ability_tackle = 0, ability_kick_power = 0, ability_kick_accuracy = 0, ability_speed = 0;
  float ability_toughness = 0, ability_stamina = 0, ability_saving = 0, ability_jump = 0, ability_positioning = 0;
  float ability_reaction = 0, ability_coaching = 0;
  FIELDS(id, finish_pattern_id, attack_step, player_role, position_role_group1, position_role_group2,
         position_role_group1_order, scene_type, player_type, shot_type, energy_flag, talent_mental_toughness,
         ability_finish, ability_heading, ability_control, ability_assist, ability_vision, ability_defense,
         ability_tackle, ability_kick_power, ability_kick_accuracy, ability_speed, ability_toughness, ability_stamina,
         ability_saving, ability_jump, ability_positioning, ability_reaction, ability_coaching)

  std::array<float, Max> referenceAbilitys{};   // the weights by ParameterType
  void AfterSetup();
};
class FinishPatternPlayerSelectionManager
    : public ManagerBase<FinishPatternPlayerSelectionManager, FinishPatternPlayerSelection> {
 public:
  FinishPatternPlayerSelectionManager();
  static std::vector<MasterRow<FinishPatternPlayerSelection>> GetFinishPatternPlayerSelection(int pattern_id,
                                                                                              int attack_step,
                                                                                              int shot_type);
  static bool IsCanAttackGK(int pattern_id);   // the keeper may come along
};

}  // namespace game

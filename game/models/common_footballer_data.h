#pragma once
// What is fixed about a footballer, whoever's club he plays for: the columns that all tables of footballers share.
#include <optional>

#include "game/data/manager_base.h"
#include "game/data/tables/ability_columns.h"
#include "game/data/tables/avatar_infomation.h"

namespace game {

struct NationalityData;
struct RarityData;

enum class FootballerPositionType : int32_t { Non, FW, MF, DF, GK, Num };

struct CommonFootballerData : DataBasis, AbilityColumns {
  enum class FootballerInfoType { PRESENT_OK, NORMAL_STAMEN, CUP_PLAYER, PRESENT_NG, TRADE, LEGEND_PLAYER,
                                  INHIBITED_DEST_DOMAIN };
  static constexpr int SKILL_COUNT = 3, kPlaces = 18;

  int weight = 0, rarity_id = 0;
  FootballerPositionType position_id = FootballerPositionType::Non;
  int nationality_id = 0;
  std::string playing_year, name;
  int preferred_foot = 0;   // 0: left, 1: right, 2: both
  // How well each place on the field suits.
  int position_bonus_CB = 0, position_bonus_LB = 0, position_bonus_RB = 0, position_bonus_DMF = 0;
  int position_bonus_CMF = 0, position_bonus_LWB = 0, position_bonus_RWB = 0, position_bonus_LM = 0;
  int position_bonus_RM = 0, position_bonus_LAM = 0, position_bonus_RAM = 0, position_bonus_CAM = 0;
  int position_bonus_SS = 0, position_bonus_FW = 0, position_bonus_LW = 0, position_bonus_RW = 0;
  int position_bonus_CF = 0, position_bonus_ST = 0;
  int talent_mental_toughness = 0, talent_captaincy = 0;
  int skill_id1 = 0, skill_id2 = 0, skill_id3 = 0, setplay_skill_id = 0, passive_skill_id = 0;   // 0: none
  int other_goal_performance = 0;
  int model_body_size = 0, model_body_no = 0, model_skin_no = 0, model_hair_shape_no = 0, model_hair_texture_no = 0;
  int model_hair_color_no = 0, model_face_shape_no = 0, model_texture_whole_face_no = 0;
  int model_texture_wrinkle_no = 0, model_texture_eye_no = 0, model_texture_eyebrow_no = 0;
  int model_texture_mouth_no = 0, model_texture_beard_no = 0;
  int face_param_smile_eye = 0, face_param_smile_mouth = 0, face_param_sad_eye = 0, face_param_sad_mouth = 0;
  FIELDS_AFTER(AbilityColumns, weight, rarity_id, position_id, nationality_id, playing_year, name, preferred_foot,
               position_bonus_CB, position_bonus_LB, position_bonus_RB, position_bonus_DMF, position_bonus_CMF,
               position_bonus_LWB, position_bonus_RWB, position_bonus_LM, position_bonus_RM, position_bonus_LAM,
               position_bonus_RAM, position_bonus_CAM, position_bonus_SS, position_bonus_FW, position_bonus_LW,
               position_bonus_RW, position_bonus_CF, position_bonus_ST, talent_mental_toughness, talent_captaincy,
               skill_id1, skill_id2, skill_id3, setplay_skill_id, passive_skill_id, other_goal_performance,
               model_body_size, model_body_no, model_skin_no, model_hair_shape_no, model_hair_texture_no,
               model_hair_color_no, model_face_shape_no, model_texture_whole_face_no, model_texture_wrinkle_no,
               model_texture_eye_no, model_texture_eyebrow_no, model_texture_mouth_no, model_texture_beard_no,
               face_param_smile_eye, face_param_smile_mouth, face_param_sad_eye, face_param_sad_mouth)
  int Present_sale_state = 0;   // a bit for each FootballerInfoType from 1; the game sets it

  bool IsGoalKeeper() const { return position_id == FootballerPositionType::GK; }
  int GetPositionBonus(int place) const;                      // in the order above; 0 beyond it
  std::optional<int> GetSkillIdByIndex(int index) const;      // the three skills, then the one for set plays
  bool IsState(int state) const;                              // 0: none at all
  bool IsValid() const;                                       // has all that his position needs, and nothing else
  int GetNpcFieldPlayerTotalParam() const;                    // his abilities in all
  int GetNpcGoalKeeperTotalParam() const;
  PersonAvatarInfomation GetPersonAvatarInfomation() const;
  MasterRow<RarityData> GetRarityData() const;
  MasterRow<NationalityData> GetNationalityData() const;
};

}  // namespace game

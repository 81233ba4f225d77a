#include "game/models/common_footballer_data.h"

#include <algorithm>

#include "game/data/tables/club_tables.h"
#include "game/data/tables/footballer_tables.h"

namespace game {

int CommonFootballerData::GetPositionBonus(int place) const {
  const int bonuses[] = {position_bonus_CB, position_bonus_LB, position_bonus_RB, position_bonus_DMF,
                         position_bonus_CMF, position_bonus_LWB, position_bonus_RWB, position_bonus_LM,
                         position_bonus_RM, position_bonus_LAM, position_bonus_RAM, position_bonus_CAM,
                         position_bonus_SS, position_bonus_FW, position_bonus_LW, position_bonus_RW,
                         position_bonus_CF, position_bonus_ST};
  static_assert(std::size(bonuses) == kPlaces);
  return place >= 0 && place < kPlaces ? bonuses[place] : 0;
}

std::optional<int> CommonFootballerData::GetSkillIdByIndex(int index) const {
  const int skills[] = {skill_id1, skill_id2, skill_id3, setplay_skill_id};
  return index >= 0 && index <= SKILL_COUNT ? std::optional(skills[index]) : std::nullopt;
}

bool CommonFootballerData::IsState(int state) const {
  if (state == 0) return Present_sale_state == 0;
  return state > 0 && state <= 32 && (Present_sale_state >> (state - 1) & 1);
}

bool CommonFootballerData::IsValid() const {
  if (rarity_id < 1 || position_id < FootballerPositionType::FW || nationality_id < 1 || name.empty()) return false;
  const auto fits = [](std::initializer_list<int> abilities, bool needed) {
    return std::all_of(abilities.begin(), abilities.end(), [=](int a) { return needed ? a >= 1 : a == 0; });
  };
  return ability_toughness >= 1 &&
         fits({ability_finish, ability_heading, ability_control, ability_assist, ability_vision,
               ability_deffense, ability_tackle, ability_kick_power, ability_kick_accuracy, ability_speed,
               ability_stamina}, !IsGoalKeeper()) &&
         fits({ability_saving, ability_jump, ability_positioning, ability_reaction, ability_coaching}, IsGoalKeeper());
}

int CommonFootballerData::GetNpcFieldPlayerTotalParam() const {
  return ability_control + ability_assist + ability_deffense + ability_finish + ability_heading +
         ability_kick_accuracy + ability_kick_power + ability_speed + ability_stamina + ability_tackle +
         ability_toughness + ability_vision;
}
int CommonFootballerData::GetNpcGoalKeeperTotalParam() const {
  return ability_jump + ability_positioning + ability_reaction + ability_coaching + ability_saving + ability_toughness;
}

PersonAvatarInfomation CommonFootballerData::GetPersonAvatarInfomation() const {
  PersonAvatarInfomation person;
  person.skin_id = model_skin_no;
  person.hair_shape_id = model_hair_shape_no;
  person.hair_color_id = model_hair_color_no;
  person.hair_texture_id = model_hair_texture_no;
  person.face_shape_id = model_face_shape_no;
  person.face_all_id = model_texture_whole_face_no;
  person.wrinkle_id = model_texture_wrinkle_no;
  person.eye_id = model_texture_eye_no;
  person.eyebrow_id = model_texture_eyebrow_no;
  person.mouth_id = model_texture_mouth_no;
  person.beard_id = model_texture_beard_no;
  person.body_id = model_body_no;
  person.body_size = model_body_size;
  return person;
}

MasterRow<RarityData> CommonFootballerData::GetRarityData() const { return RarityDataManager::Get(rarity_id); }
MasterRow<NationalityData> CommonFootballerData::GetNationalityData() const {
  return NationalityDataManager::Get(nationality_id);
}

}  // namespace game

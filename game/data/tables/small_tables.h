#pragma once
// Tables that are little more than lists: cities, hometowns, places on the globe, divisions, trainings, what opens when,
// terms of use.
#include "engine/core/math.h"
#include "game/data/manager_base.h"

namespace game {

struct NationalityData;

// The cities of a country, in which clubs have their hometowns.
struct AreaData : DataBasis {
  int id = 0, nationality_id = 0;
  std::string name;
  FIELDS(id, nationality_id, name)
  MasterRow<NationalityData> GetNationalityData() const;
};
class AreaDataManager : public ManagerBase<AreaDataManager, AreaData> {
 public:
  AreaDataManager();
  static std::vector<MasterRow<AreaData>> MakeList() { return AllDataToArray(); }
  static std::vector<MasterRow<AreaData>> MakeList(int nationality_id);
};

struct HometownData : DataBasis {
  int id = 0, area_id = 0;
  std::string name;
  FIELDS(id, area_id, name)
};
class HometownDataManager : public ManagerBase<HometownDataManager, HometownData> {
 public:
  HometownDataManager();
  static std::vector<MasterRow<HometownData>> MakeList(int area_id);
};

struct ClubPhraseData : DataBasis {   // how a club can greet its visitors
  int id = 0;
  std::string phrase;
  FIELDS(id, phrase)
};
class ClubPhraseDataManager : public ManagerBase<ClubPhraseDataManager, ClubPhraseData> {
 public:
  ClubPhraseDataManager();
};

struct NickNameData : DataBasis {   // a title that clubs win, and carry below their name
  int id = 0;
  std::string text;
  int icon_type = 0;
  FIELDS(id, text, icon_type)
};
class NickNameDataManager : public ManagerBase<NickNameDataManager, NickNameData> {
 public:
  NickNameDataManager();
};

// How the globe turns to a career area, and which part of it is coloured.
struct EarthLocationData : DataBasis {
  int id = 0;
  std::string target_area_image;
  int target_area_image_assetbundle_no = 0;
  float earth_rotation_x = 0, earth_rotation_y = 0, earth_rotation_z = 0, camera_field_of_view = 0;   // degrees
  int target_red = 0, target_green = 0, target_blue = 0;                                              // 0 to 255
  FIELDS(id, target_area_image, target_area_image_assetbundle_no, earth_rotation_x, earth_rotation_y, earth_rotation_z,
         camera_field_of_view, target_red, target_green, target_blue)
  engine::Color TargetColor() const;
  engine::Vec3 Rotation() const { return {earth_rotation_x, earth_rotation_y, earth_rotation_z}; }
};
class EarthLocationDataManager : public ManagerBase<EarthLocationDataManager, EarthLocationData> {
 public:
  EarthLocationDataManager();
};

struct DivisionData : DataBasis {
  int id = 0;
  std::string name, image;
  FIELDS(id, name, image)
};
class DivisionDataManager : public ManagerBase<DivisionDataManager, DivisionData> {
 public:
  DivisionDataManager();
};

// A training of the whole team. Rates are percent, and what is found is a list as JSON.
struct EntireTraningsData : DataBasis {
  int id = 0, unlock_club_level = 0, training_point_cost = 0, club_exp = 0;
  int16_t drop_guild_point_rate = 0, fw_rate = 0, mf_rate = 0, df_rate = 0, gk_rate = 0, sp_rate = 0;
  int16_t get_coach_rate = 0, get_medal_rate = 0, get_footballer_rate = 0, get_item_rate = 0;
  int all_footballer_exp_min = 0, all_footballer_exp_max = 0;
  int position_footballer_exp_min = 0, position_footballer_exp_max = 0;
  int sp_footballer_exp_min = 0, sp_footballer_exp_max = 0;
  std::string get_coach_list, get_medal_list, get_footballer_list, get_item_list;
  FIELDS(id, unlock_club_level, training_point_cost, club_exp, drop_guild_point_rate, fw_rate, mf_rate, df_rate,
         gk_rate, sp_rate, get_coach_rate, get_medal_rate, get_footballer_rate, get_item_rate, all_footballer_exp_min,
         all_footballer_exp_max, position_footballer_exp_min, position_footballer_exp_max, sp_footballer_exp_min,
         sp_footballer_exp_max, get_coach_list, get_medal_list, get_footballer_list, get_item_list)
};
class EntireTraningsDataManager : public ManagerBase<EntireTraningsDataManager, EntireTraningsData> {
 public:
  EntireTraningsDataManager();
  static std::vector<MasterRow<EntireTraningsData>> MakeList() { return AllDataToArray(); }
};

// What a club must have reached for each stage of the game.
struct UnlockConditonData : DataBasis {
  int id = 0, club_level = 0, total_team_power = 0;
  FIELDS(id, club_level, total_team_power)
};
class UnlockContentDataManager : public ManagerBase<UnlockContentDataManager, UnlockConditonData> {
 public:
  UnlockContentDataManager();
  static std::vector<MasterRow<UnlockConditonData>> MakeList();   // by id
};

struct UseAgreementData : DataBasisOsTypeRegionGroup {
  int id = 0;
  std::string text;
  FIELDS_AFTER(DataBasisOsTypeRegionGroup, id, text)
  void AfterSetup();
};
class UseAgreementDataManager : public ManagerBase<UseAgreementDataManager, UseAgreementData> {
 public:
  UseAgreementDataManager();
  static std::vector<std::string> GetStrList();   // the terms for this player, a text for each paragraph
};

}  // namespace game

#pragma once
// How footballers grow, and the lists that go with them: rarities, coaches, substitutes, specialties.
#include "game/data/manager_base.h"
#include "game/data/tables/ability_columns.h"

namespace engine { struct Sprite; }

namespace game {

struct FootballerLevelData : DataBasis {
  int id = 0, rarity_id = 0, level = 0;
  int experience = 0;                 // that this level takes
  int bonus_point = 0;                // ability points that come with it
  int bonus_addexp = 0, add_sell_price = 0;
  int limit_break_number = 0;         // how many limit breaks it needs
  float ability_rise_ratio = 0;
  FIELDS(id, rarity_id, level, experience, bonus_point, bonus_addexp, add_sell_price, limit_break_number,
         ability_rise_ratio)
};
class FootballerLevelDataManager : public ManagerBase<FootballerLevelDataManager, FootballerLevelData> {
 public:
  FootballerLevelDataManager();
  using ManagerBase::Get;
  static MasterRow<FootballerLevelData> Get(int group, int level);   // a group is a rarity; empty without such a row
  static std::vector<MasterRow<FootballerLevelData>> MakeList(int group);
  static int GetLevelMax(int rarity_id, int limit_break_number);     // 1 without a row
  // Of the levels below the limit, or of all for -1.
  static int GetTotalBonusPoint(int rarity_id, int limit_level);

  // The highest rarity, and by rarity the highest level after all limit breaks.
  int& GroupMax() { return m_groupMax; }
  std::vector<int>& LevelMax() { return m_levelMax; }
  const std::vector<int>& UnlimitedLevelMax() const { return m_levelMax; }

 private:
  void AfterSetup() override;
  int m_groupMax = 0;
  std::vector<int> m_levelMax;
};

// Grown footballers, for presents and shows: a level and the points allocated to each ability.
struct MaxFootballerData : DataBasis, AbilityColumns {
  int id = 0, pc_footballer_id = 0, level = 0;
  FIELDS_AFTER(AbilityColumns, id, pc_footballer_id, level)
};
class MaxFootballerDataManager : public ManagerBase<MaxFootballerDataManager, MaxFootballerData> {
 public:
  MaxFootballerDataManager();
  static MasterRow<MaxFootballerData> GetFromFootballerId(int pc_footballer_id);
};

struct RarityData : DataBasis {
  int id = 0;
  std::string name;
  int ability_cap = 0;   // the most points that one ability takes
  FIELDS(id, name, ability_cap)
};
class RarityDataManager : public ManagerBase<RarityDataManager, RarityData> {
 public:
  RarityDataManager();
};

struct LimitBreakData : DataBasis {
  int id = 0, limit_break_number = 0;
  float ability_rise_ratio = 0;
  FIELDS(id, limit_break_number, ability_rise_ratio)
};
class LimitBreakDataManager : public ManagerBase<LimitBreakDataManager, LimitBreakData> {
 public:
  LimitBreakDataManager();
};

struct PositionBonusData : DataBasis {
  int id = 0, position_id = 0;
  float finish = 0, heading = 0, control = 0, assist = 0, vision = 0, defense = 0, tackle = 0, kick_power = 0;
  float kick_accuracy = 0, speed = 0, toughness = 0, stamina = 0;
  FIELDS(id, position_id, finish, heading, control, assist, vision, defense, tackle, kick_power, kick_accuracy, speed,
         toughness, stamina)
};
class PositionBonusDataManager : public ManagerBase<PositionBonusDataManager, PositionBonusData> {
 public:
  PositionBonusDataManager();
  static MasterRow<PositionBonusData> GetConstantData(int position_id);               // the first
  static std::vector<MasterRow<PositionBonusData>> GetBonusData(int position_id);     // all
};

struct CoachesData : DataBasis {
  int id = 0, item_id = 0, next_coach_id = 0;
  int position_id = 0;   // whom he trains; 0: everybody
  int club_money_cost = 0, footballer_exp = 0;
  FIELDS(id, item_id, next_coach_id, position_id, club_money_cost, footballer_exp)
};
class CoachesDataManager : public ManagerBase<CoachesDataManager, CoachesData> {
 public:
  CoachesDataManager();
  static MasterRow<CoachesData> GetCoachFromItemID(int item_id);
  void MakeSortItemList();   // position by position, the best coach first
  const std::vector<int>& SortItemList() const { return m_SortItemList; }

 private:
  std::vector<int> m_SortItemList;
};

// Who stands in for a footballer where that one is not public.
struct SubstituteFootballerData : DataBasis {
  int id = 0, pc_footballer_id = 0;
  int public_region_group = 0;   // 0: everywhere
  int substitute_footballer_id = 0, can_display = 0;
  FIELDS(id, pc_footballer_id, public_region_group, substitute_footballer_id, can_display)
  bool IsOkRegionGroup(const std::vector<int>& groups) const;
};
class SubstituteFootballerDataManager : public ManagerBase<SubstituteFootballerDataManager, SubstituteFootballerData> {
 public:
  SubstituteFootballerDataManager();
  static int Substitute(int pc_footballer_id, bool is_own);   // whom to show in the player's region
};

struct PcFootballerSpecialtiesData : DataBasis {
  static constexpr std::string_view FILE_PATH = "Common/Window/";
  int id = 0;
  std::string name, short_name_base_image, full_name_base_image;
  int seq = 0, priority = 0, scout_notification = 0, awake_limit = 0;
  FIELDS(id, name, short_name_base_image, full_name_base_image, seq, priority, scout_notification, awake_limit)
  const engine::Sprite* LoadShortIcon() const;   // none when it has no badge
  const engine::Sprite* LoadFullIcon() const;
};
class PcFootballerSpecialtiesDataManager
    : public ManagerBase<PcFootballerSpecialtiesDataManager, PcFootballerSpecialtiesData> {
 public:
  PcFootballerSpecialtiesDataManager();
  // Below 0 when the first comes first: the one with the higher `seq`, which is 0 for one that is missing.
  static int ComparePriority(int id, int other_id) { return ComparePriority(Get(id).get(), Get(other_id).get()); }
  static int ComparePriority(const PcFootballerSpecialtiesData* one, const PcFootballerSpecialtiesData* other);
};

// How likely a bonus point goes to each ability by itself.
struct AbilityAllocationData : DataBasis, AbilityColumns {
  int id = 0;            // the place on the field, counted from 1; 19: the keeper
  int position_id = 0;
  FIELDS_AFTER(AbilityColumns, id, position_id)
};
class AbilityAllocationDataManager : public ManagerBase<AbilityAllocationDataManager, AbilityAllocationData> {
 public:
  AbilityAllocationDataManager();
};

}  // namespace game

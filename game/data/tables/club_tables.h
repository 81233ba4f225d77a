#pragma once
// Where a club stands and where it is from: club levels, nationalities, and the friendships between compatriots.
#include "game/data/award_item.h"
#include "game/data/manager_base.h"

namespace game {

struct EnabledNationalityBoostSkill;   // game/models/enabled_boost_skill.h
struct OwnedFootballerData;

struct ClubLevelData : DataBasis {
  int id = 0, level = 0;     // the same
  int supporter_cnt = 0;     // that complete this level
  int match_point_max = 0, training_point_max = 0, footballer_cnt_max = 0, friend_cnt_max = 0, stadium_type = 0;
  std::string levelup_award_items;
  FIELDS(id, level, supporter_cnt, match_point_max, training_point_max, footballer_cnt_max, friend_cnt_max,
         stadium_type, levelup_award_items)
  std::vector<AwardItem> levelup_award_item_list;
  void AfterSetup();
};
class ClubLevelDataManager : public ManagerBase<ClubLevelDataManager, ClubLevelData> {
 public:
  ClubLevelDataManager();
  int LevelMax() const { return m_levelMax; }
  int LevelMin() const { return m_levelMin; }

 private:
  void AfterSetup() override;
  int m_levelMax = 0, m_levelMin = INT32_MAX;
};

struct NationalityData : DataBasis {
  int id = 0, region_id = 0;
  std::string image;   // the flag
  int assetbundle_no = 0;
  std::string name, short_name;
  int seq = 0;
  std::string home_uniform_image, away_uniform_image;
  int choice_flag = 0;   // 1: offered where one chooses
  int sort_flag = 0;     // offered by the footballers' filter
  FIELDS(id, region_id, image, assetbundle_no, name, short_name, seq, home_uniform_image, away_uniform_image,
         choice_flag, sort_flag)
  std::string LoadIcon() const { return "bundles/flag" + std::to_string(assetbundle_no) + "/" + image; }   // a sprite
};
class NationalityDataManager : public ManagerBase<NationalityDataManager, NationalityData> {
 public:
  NationalityDataManager();
  static int GetRegionId(int nationality_id);   // -1 for an unknown one
  static std::vector<MasterRow<NationalityData>> MakeList() { return AllDataToArray(); }
  static std::vector<MasterRow<NationalityData>> MakeRegistrationList();   // those with cities for clubs
  static std::vector<MasterRow<NationalityData>> MakeChoiceList();
  static std::vector<MasterRow<NationalityData>> GetArrayFromRegionId(int region_id);
};

// A skill that wakes when enough footballers of some nationalities are on the pitch.
struct NationalityBoostSkillData : DataBasis {
  int id = 0;                 // the skill_id of its rows in "skills"
  int skill_primary_id = 0;   // the same for skills of one kind
  std::string trigger_nationality_ids;
  int trigger_number_of_people = 0, gain = 0;
  FIELDS(id, skill_primary_id, trigger_nationality_ids, trigger_number_of_people, gain)
  std::vector<int> TriggerNationalityIdList;
  void AfterSetup();
  bool EnableTriggerNumberOfPeople(const std::vector<int>& nationality_ids) const;   // of those on the pitch
};
class NationalityBoostSkillDataManager
    : public ManagerBase<NationalityBoostSkillDataManager, NationalityBoostSkillData> {
 public:
  NationalityBoostSkillDataManager();
  static std::vector<MasterRow<NationalityBoostSkillData>> FindData(int skill_id);
  static bool IsSameKindSkill(int id, int other_id);
  // Those that these footballers wake in each other when they are on the pitch together.
  static std::vector<EnabledNationalityBoostSkill> EnableNationalityBoostSkillDatas(
      bool isPlayerTeam, const std::vector<std::shared_ptr<OwnedFootballerData>>& footballers);
};

}  // namespace game

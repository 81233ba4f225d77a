#pragma once
// Friendships between compatriots: skills that are awake while enough of them are on the pitch.
#include "game/data/manager_base.h"
#include "game/models/owned_footballer_info.h"

namespace game {

class Player;
struct OwnedFootballerData;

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
struct EnabledNationalityBoostSkill {   // it is awake
  MasterRow<NationalityBoostSkillData> mNationalityBoostSkillData;
  OwnedFootballerInfo mOwnedFootballerInfo;   // whose it is; those of the computer have none
  Player* player = nullptr;                   // the same on the pitch
  bool isPlayerTeam = false;
  bool enable = true;
  int duplicateCnt = 0;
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

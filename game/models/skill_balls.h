#pragma once
// Items that each teach one footballer one skill.
#include "game/data/tables/skill_tables.h"

namespace game {

struct OwnedFootballerData;

struct SkillBallData : DataBasis {
  int id = 0, item_id = 0;
  int skill_primary_id = 0;   // the row in "skills", or for a habit in "passive_skills"
  int footballer_id = 0;
  int skill_ball_type = 0;    // a game constant: SKILL_BALL_TYPE_...
  int normal_slot_no = 0;     // where the skill goes, unless it replaces a lower level of itself
  FIELDS(id, item_id, skill_primary_id, footballer_id, skill_ball_type, normal_slot_no)

  bool IsNormalSkillBall() const;
  bool IsSetplaySkillBall() const;
  bool IsPassiveSkillBall() const;
  bool IsTacticsSkillBall() const;
  bool IsNationalityBoostSkillBall() const;
  MasterRow<SkillData> GetSkillData() const;                 // empty for a habit
  int SlotInRequests(int place) const;                       // from 1; 0 for set plays and habits, which have one each
};
class SkillBallDataManager : public ManagerBase<SkillBallDataManager, SkillBallData> {
 public:
  static constexpr int ErrorInvalidArgument = -1, ErrorLevelDeficit = -2, ErrorInvalidTargetPlayer = -3,
                       ErrorInvalidDuplicateTactics = -4;
  SkillBallDataManager();
  static MasterRow<SkillBallData> GetFromSkillBallItemId(int item_id);
  static MasterRow<SkillBallData> GetFromSkillID(bool is_passive, int skill_id, int footballer_id);
  // Where a ball's skill would go: a skill slot, 4 for set plays, 5 for habits, or why it can't (an Error...).
  // `override_slot` is the slot whose skill it replaces, or that holds it at this level already; 0: none.
  static int CheckSkillBallUseableSlot(int item_id, const OwnedFootballerData* footballer, int& override_slot);
};

}  // namespace game

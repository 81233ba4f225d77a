#include "game/data/tables/skill_tables.h"

namespace game {

MASTER_TABLE(SkillDataManager)
MASTER_TABLE(TacticsSkillDataManager)

MasterRow<SkillData> SkillDataManager::Get(int skill_id, int level) {
  return First([=](auto& row) { return row.skill_id == skill_id && row.level == level; });
}
std::vector<MasterRow<SkillData>> SkillDataManager::MakeList(int skill_id) {
  return Where([=](auto& row) { return row.skill_id == skill_id; });
}

std::vector<MasterRow<TacticsSkillData>> TacticsSkillDataManager::FindData(int skill_id) {
  return Where([=](auto& row) { return row.skill_primary_id == skill_id; });
}

}  // namespace game

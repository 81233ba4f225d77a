#include "game/team/formation.h"

#include <stdexcept>

namespace game {

MASTER_TABLE(FormationDataManager)
MASTER_TABLE(TeamTacticsDataManager)

int Formation::GetLastLineNum(int formation_index) {
  if (formation_index < 0 || formation_index >= int(FormationType::All))
    throw std::out_of_range("wrong formation_id=" + std::to_string(formation_index));
  return engine::EnumName(FormationType(formation_index))[1] - '0';   // its name begins with them
}

std::vector<int> TeamTacticsDataManager::roleActorsNumbers(int formationID, int position_roleID) {
  std::vector<int> numbers;
  for (auto& row : Where([=](auto& row) { return row.formation_id == formationID && row.position_role_id == position_roleID; }))
    numbers.push_back(row->number);
  return numbers;
}

}  // namespace game

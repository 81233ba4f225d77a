#include "game/team/formation.h"

#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/json.h"

namespace game {

MASTER_TABLE(FormationDataManager, .name = "formations")
MASTER_TABLE(TeamTacticsDataManager, .name = "team_tactics")
MASTER_TABLE(ArenaFormationLayoutDataManager, .name = "arena_formation_layouts")

int Formation::GetLastLineNum(int formation_index) {
  if (formation_index < 0 || formation_index >= int(FormationType::All))
    throw std::out_of_range("wrong formation_id=" + std::to_string(formation_index));
  return engine::EnumName(FormationType(formation_index))[1] - '0';   // its name begins with them
}

std::vector<int> TeamTacticsDataManager::roleActorsNumbers(int formationID, int position_roleID) {
  std::vector<int> numbers;
  const auto rows = AllData();
  for (auto& row : rows)
    if (row.formation_id == formationID && row.position_role_id == position_roleID) numbers.push_back(row.number);
  return numbers;
}

namespace {
struct Layout {
  std::vector<std::vector<int>> field_layout;
  FIELDS(field_layout)
};
}  // namespace
void ArenaFormationLayoutData::AfterSetup() {
  field_layout.clear();
  Layout layout;
  engine::FromJson(field_layout_items, layout);
  for (auto& place : layout.field_layout) {
    if (place.size() < 2) return;
    field_layout.push_back({place[0], place[1]});
  }
}
MasterRow<ArenaFormationLayoutData> ArenaFormationLayoutDataManager::GetArenaFormationLayoutData(int formation_id) {
  return First([=](auto& row) { return row.formation_id == formation_id; });
}

}  // namespace game

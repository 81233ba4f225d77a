#include "game/data/tables/tutorial_tables.h"

#include "game/save/json_helper.h"

namespace game {

MASTER_TABLE(TutorialsDataManager, .name = "tutorials")

std::vector<TutorialAwardItem> TutorialsData::GetAwardList() const {
  std::vector<TutorialAwardItem> awards;
  return JsonHelper::FromText(get_items, awards) ? awards : std::vector<TutorialAwardItem>();
}

void TutorialsDataManager::AfterSetup() {
  m_EventFlagDic.clear();
  const auto rows = HeldRows();
  for (auto& row : rows) m_EventFlagDic.emplace(row.parameter_name, row.id);
}
int TutorialsDataManager::GetIdFromName(std::string_view name) {
  auto& ids = Instance().m_EventFlagDic;
  if (ids.empty()) AllData();   // reads the table, and so fills them
  auto found = ids.find(name);
  return found == ids.end() ? -1 : found->second;
}
bool TutorialsDataManager::GetNextId(int id, int& next_id) {
  auto row = Get(id);
  next_id = row ? row->next_tutorial_id : -1;
  return row != nullptr;
}

}  // namespace game

#pragma once
// The steps of the first hours, in their order.
#include <map>

#include "game/data/manager_base.h"

namespace game {

struct TutorialAwardItem {
  int send_to = 0, present_reason_id = 0, target_type = 0, target_value = 0, cnt = 0;
  FIELDS(send_to, present_reason_id, target_type, target_value, cnt)
};

struct TutorialsData : DataBasis {
  int id = 0;
  std::string parameter_name;   // "V260_TUTORIAL_STATUS_COMPLETE"; each stands once
  int next_tutorial_id = 0;
  std::string get_items;        // what reaching the step earns, as JSON
  FIELDS(id, parameter_name, next_tutorial_id, get_items)
  std::vector<TutorialAwardItem> GetAwardList() const;   // none when any of it can't be read
};
class TutorialsDataManager : public ManagerBase<TutorialsDataManager, TutorialsData> {
 public:
  TutorialsDataManager();
  static int GetIdFromName(std::string_view name);        // -1 for an unknown one
  static bool GetNextId(int id, int& next_id);            // false, and -1, without such a row

 private:
  void AfterSetup() override;
  std::map<std::string, int, std::less<>> m_EventFlagDic;
};

}  // namespace game

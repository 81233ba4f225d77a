#pragma once
// Why something lies in the present box.
#include "game/data/manager_base.h"

namespace game {

struct PresentReasonsData : DataBasis {
  int id = 0;
  std::string text;
  int can_gift = 0;             // 0: a footballer who came for this reason may not be passed on
  int receive_limit_day = 0;
  FIELDS(id, text, can_gift, receive_limit_day)
};
class PresentReasonsDataManager : public ManagerBase<PresentReasonsDataManager, PresentReasonsData> {
 public:
  PresentReasonsDataManager();
  static std::vector<MasterRow<PresentReasonsData>> MakeList() { return AllDataToArray(); }
  static std::string FormatText(int reason_id);   // the number itself for an unknown reason
};

}  // namespace game

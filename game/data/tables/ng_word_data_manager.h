#pragma once
// Words that no name of a club, a footballer or a chat may hold.
#include "game/data/manager_base.h"

namespace game {

struct NgWordData : DataBasis {
  std::string word;
  int ng_check_type = 0;   // 1: forbidden as a whole word; otherwise anywhere, also across blanks
  FIELDS(word, ng_check_type)
  bool IsWhole() const { return ng_check_type == 1; }
};
class NgWordDataManager : public ManagerBase<NgWordDataManager, NgWordData> {
 public:
  NgWordDataManager();
  static bool IsValid(std::string_view name);   // however it is written; an empty name is valid
};

}  // namespace game

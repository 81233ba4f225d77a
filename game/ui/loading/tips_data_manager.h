#pragma once
// The tips that are told while something is loaded.
#include "game/data/manager_base.h"

namespace game {

struct TipsData : DataBasisOsTypeRegionGroup {
  enum class TipsType { Normal, Quation, Answer };   // an answer belongs to the question before it
  int id = 0, tips_type = 0;                         // tips_type: a bit for each category it fits
  TipsType tips_qa_type = TipsType::Normal;
  int seq = 0;                                       // its place; below 1: anywhere
  std::string text_key;
  FIELDS_AFTER(DataBasisOsTypeRegionGroup, id, tips_type, tips_qa_type, seq, text_key)
};

class TipsDataManager : public ManagerBase<TipsDataManager, TipsData> {
 public:
  TipsDataManager() : ManagerBase({.name = "tips"}) {}
  // Those of some categories: first the placed ones, then the others as they are drawn.
  static std::vector<MasterRow<TipsData>> GetDataRandomList(int categories);
};

}  // namespace game

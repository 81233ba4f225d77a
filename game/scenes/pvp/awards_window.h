#pragma once
// What a tournament gives for each place. Places that get the same stand in one row.
#include "engine/core/object.h"
#include "game/models/pvp_tables.h"

namespace engine { class Text; }

namespace game {

class AwardIcon;
class ScrollViewControl;
class SwitcherBehaviour;

struct AwardGroup {
  PvpAwardsDataManager::Rows Awards;   // by item
  std::vector<int> m_ranks;            // ascending; not always neighbours
  int HighRank() const { return m_ranks.front(); }
  int LowRank() const { return m_ranks.back(); }
};
std::vector<AwardGroup> GroupAwards(int pattern_id);   // the best places first

class PvpAwardCellRecordPresenter : public engine::Component {   // so many of something
 public:
  void Setup(const PvpAwardsData& award);
  engine::Ref<AwardIcon> icon;
  engine::Ref<engine::Text> m_itemText;
  void Describe(engine::Fields& fields) override;
};

class PvpAwardCellPresenter : public engine::Component {
 public:
  void Setup(const AwardGroup& group);
  engine::Ref<engine::Text> m_rankText;
  engine::Ref<SwitcherBehaviour> m_rowSwitcher;   // "1", "2", and "0" for all others
  engine::Ref<PvpAwardCellRecordPresenter> record;   // what each is a copy of
  void Describe(engine::Fields& fields) override;

 private:
  void SetRank(int high, int low);
};

class PvpAwardDescriptionWindowPresenter : public engine::Component {
 public:
  void Setup(const PvpScheduleData& schedule);
  void OnClickClose();   // and the back key
  engine::Ref<engine::Text> title;
  engine::Ref<PvpAwardCellPresenter> cell;           // what each is a copy of
  engine::Ref<ScrollViewControl> list;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

}  // namespace game

#pragma once
// What the places of a tournament of one day bring, in a window.
#include <vector>

#include "engine/core/object.h"
#include "game/models/pvp_tables.h"

namespace engine { class Text; }

namespace game {

class AwardIcon;
class Pvp1DayRankRewardPresenter;
class ScrollViewControl;
class SwitcherBehaviour;

class Pvp1DayRewardUiPresenter : public engine::Component {
 public:
  struct RewardData {   // of the places from UpperRank down to LowerRank
    int UpperRank = 0, LowerRank = 0;
    std::vector<MasterRow<BigPvpAwardData>> Awards;
  };
  void Setup(std::vector<RewardData> rewards);
  engine::Ref<Pvp1DayRankRewardPresenter> m_row;    // what each row is a copy of
  engine::Ref<ScrollViewControl> m_scroll;
  void Describe(engine::Fields& fields) override;
};

class Pvp1DayRewardItemPresenter : public engine::Component {
 public:
  void Setup(const BigPvpAwardData& award);
  engine::Ref<AwardIcon> m_itemIcon;
  engine::Ref<engine::Text> m_itemText;
  void Describe(engine::Fields& fields) override;

 private:
  void SetupAsFootballer(const BigPvpAwardData& award);
  void SetupAsItem(const BigPvpAwardData& award);
  void SetupAsGoal(const BigPvpAwardData& award);
};

class Pvp1DayRankRewardPresenter : public engine::Component {   // a row: some places, and all that they get
 public:
  void Setup(const Pvp1DayRewardUiPresenter::RewardData& rewards);
  engine::Ref<engine::Text> m_rangeText;
  engine::Ref<Pvp1DayRewardItemPresenter> m_item;   // what each award is a copy of
  engine::Ref<engine::GameObject> m_parenTransform;
  engine::Ref<SwitcherBehaviour> m_topSwitcher;     // "On" for the winner's
  void Describe(engine::Fields& fields) override;
};

}  // namespace game

#pragma once
// The player's matches in a tournament of one day, in a window: the last one on top.
#include <vector>

#include "engine/core/object.h"
#include "game/models/one_day_results.h"

namespace engine { class Text; }

namespace game {

class ScrollViewControl;
class SwitcherBehaviour;

class Pvp1DayHistoryCell : public engine::Component {
 public:
  void Setup(const UserBigPvpLog& match);
  engine::Ref<engine::Text> m_no, m_selfName, m_opponentName, m_selfScore, m_opponentScore;
  engine::Ref<engine::GameObject> m_nationIcon;
  engine::Ref<SwitcherBehaviour> m_resultSwitcher;   // "Win", "Draw" or "Lose"
  void Describe(engine::Fields& fields) override;
};

class Pvp1DayHistoryUiPresenter : public engine::Component {
 public:
  void Setup(std::vector<UserBigPvpLog> matches);
  engine::Ref<Pvp1DayHistoryCell> m_cell;
  engine::Ref<ScrollViewControl> m_scroll;
  engine::Ref<engine::GameObject> nothing;               // shown before the first match
  void Describe(engine::Fields& fields) override;
};

}  // namespace game

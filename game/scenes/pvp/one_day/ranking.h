#pragma once
// Who is where in a tournament of one day: a club's row, the whole table, and its first places on the screen.
#include <vector>

#include "game/models/one_day_results.h"
#include "game/models/pvp_tables.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class Text; }

namespace game {

class SwitcherBehaviour;

struct OneDayTable {
  MasterRow<BigPvpScheduleData> edition;
  BigPvpScheduleData::EStatus status{};    // of the screen: while entries are open, this is the table of last time
  Pvp1DayRankingData own;
  std::vector<Pvp1DayRankingData> clubs;   // the best first
};

// Layouts leave out what they have no room for.
class Pvp1DayRankingCell : public engine::Component, public IRecyclableView<Pvp1DayRankingData> {
 public:
  void Setup(const Pvp1DayRankingData* club) override;
  void Setup(const Pvp1DayRankingData& club) { Setup(&club); }
  engine::Ref<engine::Text> m_rank, m_name, m_point, m_played, m_win, m_lose, m_draw, m_match, m_goal, m_goalAgainst, m_goalDiff;
  engine::Ref<engine::GameObject> m_nationalityIcon;
  engine::Ref<SwitcherBehaviour> m_rankSwitcher;   // "1", "2", "3" or "OTHER"
  engine::Ref<SwitcherBehaviour> m_selfSwitcher;   // whether it is the player's own club
  void Describe(engine::Fields& fields) override;
};

class Pvp1DayRankingPresenter : public engine::Component {
 public:
  void Setup(const OneDayTable& table);
  engine::Ref<Pvp1DayRankingCell> m_cell, m_myRecord;   // what each row is a copy of; the player's own
  engine::Ref<ScrollGridViewControlReuseObject> m_scroller;
  engine::Ref<engine::Text> m_title, m_schedule, m_scheduleTitle;
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<Pvp1DayRankingData> clubs_;
};

class Pvp1DayRankingHeadlinePresenter : public engine::Component {
 public:
  void Setup(OneDayTable table, engine::GameObject* windows);   // below which the whole table opens
  void OnClickShowAll();
  engine::Ref<Pvp1DayRankingPresenter> m_rankingPresenter;
  bool m_isTopOnly = false;   // the first three
  void Describe(engine::Fields& fields) override;

 private:
  OneDayTable table_;
  engine::Ref<engine::GameObject> windows_;
};

}  // namespace game

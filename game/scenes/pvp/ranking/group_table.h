#pragma once
// The table of the group that a club plays in: a row for each club, the best first.
//
//   table->Init(session.mCurrentPvpRanking);
#include <memory>
#include <vector>

#include "engine/core/object.h"
#include "game/models/pvp_ranking.h"

namespace engine { class Text; }

namespace game {

class ScrollViewControl;
class SwitcherBehaviour;

// Layouts leave out what they have no room for.
class PvpRankingPanel : public engine::Component {
 public:
  static constexpr const char* BLUE_PANEL_TAG = "BLUE";   // of all but the first three
  void SetText(const PvpRankingData& club);
  engine::Ref<engine::Text> e_ranking, e_rankingSuffix, e_clubName, e_point, e_gamesNum, e_win, e_draw, e_lose, e_score,
      e_conceded, e_goal_diff;
  engine::Ref<engine::GameObject> e_emblem;
  engine::Ref<SwitcherBehaviour> e_panelSwitcher;     // "1", "2", "3" or BLUE_PANEL_TAG
  engine::Ref<SwitcherBehaviour> e_rankSwitcher;      // whether it has a place
  engine::Ref<SwitcherBehaviour> e_myPanelSwitcher;   // whether it is the player's own club
  void Describe(engine::Fields& fields) override;
};

class PvpRankingPanelController : public engine::Component {
 public:
  using Clubs = std::vector<std::shared_ptr<PvpRankingData>>;
  void Init(Clubs clubs);                             // the player's own row is in view
  engine::Ref<PvpRankingPanel> e_pvpRankingPanel;     // what each row is a copy of
  engine::Ref<ScrollViewControl> e_panelParent;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game

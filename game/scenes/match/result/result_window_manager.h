#pragma once
// How a match has ended: the score, who scored and when, and the ways on. The screen of the match shows it once that is over.
//
// Next has the server settle the match, once. Refused, it says why and can be pressed again; else it hands over what the match
// has brought, a dialog each, and the screen leads on.
#include "engine/core/step.h"
#include "game/match/game_result.h"
#include "game/scenes/match/match_day.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class ClubLine;
class MatchScene;

class ResultWindowManager : public engine::Component {
 public:
  void Show(const MatchDay& day);
  engine::Task<> TellWhoHasGrown();   // after Show; the club takes over what its footballers have learnt, and hears of its guild's points
  void PushStatsButton();
  void PushEvaluateButton();
  void PushNextButton();
  void LeaveTo(SceneName where);      // the same, but the next opponent has to wait

  engine::Ref<ClubLine> e_player, e_opponent;
  engine::Ref<engine::Text> e_playerPoint, e_opponentPoint;
  engine::Ref<engine::GameObject> e_winObj, e_loseObj, e_drawObj;                 // one of them is shown
  engine::Ref<engine::GameObject> e_scorer;                                       // copied for each goal: NameText, TimeText
  engine::Ref<engine::GameObject> e_playerPointPanael, e_opponentPointPanel;      // where they go
  engine::Ref<engine::GameObject> e_rectTransformArea, e_stats;
  engine::Ref<engine::GameObject> e_scoreEvaluate;                                // how a guild cup's match has earned its points
  engine::Ref<engine::ScrollView> e_scrollRect;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowMarker(int difference);
  void ShowScorers(const Match& match);
  int ListGoals(engine::GameObject& column, const Team& side, const GameResult::OfGoals& members,
                const GameResult::OfGoals& minutes, bool is_readable);
  engine::Task<> GoOn();
  MatchScene& Screen() const;
  std::optional<SceneName> goes_to_;
};

}  // namespace game

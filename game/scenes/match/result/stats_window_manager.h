#pragma once
// A match in numbers, on three pages: the marks of the player's own footballers, both sides compared, and the others' marks.
// The assistant has a word of advice.
#include "game/scenes/match/result/match_stats.h"

namespace engine { class Text; }

namespace game {

class ClubLine;
class PageScrollRect;
class RatingsPage;
class StatsLine;

class StatsWindowManager : public engine::Component {
 public:
  void Show(MatchStats stats);              // on the page in the middle
  void OnClickSecretaryButton();
  void OnClickArrow(int way);               // -1: to the left

  engine::Ref<ClubLine> e_player, e_opponent;
  engine::Ref<engine::Text> e_playerPoint, e_opponentPoint, e_playerFormation, e_opponentFormation;
  engine::Ref<engine::Text> e_playerSupervisorEvaluationText;
  engine::Ref<StatsLine> possession, skills, shots, set_plays;
  engine::Ref<RatingsPage> e_playerEvaluation, e_opponentEvaluation;
  engine::Ref<PageScrollRect> e_pageScrollRect;
  engine::Ref<engine::GameObject> e_scrollArrowL, e_scrollArrowR;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void ShowNumbers();
  void ShowPage(int page);
  MatchStats stats_;
  bool m_pageResizeFlag = false;            // the pages have yet to be as wide as the screen
  int shown_page_ = -1;
};

}  // namespace game

#pragma once
// A league's table. It opens from the league under way, and by itself after its last match: then an OK leads home.
#include "engine/core/component.h"

namespace engine { class Text; }

namespace game {

class ScrollViewControl;

struct LeagueRanking;

class CareerRankingPanel : public engine::Component {   // a club's row; a tap visits it
 public:
  void SetParam(const LeagueRanking& club, bool has_places, bool is_own);
  void OnClick();
  engine::Ref<engine::Text> eRankText, eUserName, eWin, eDraw, eLose, eScore, ePts;
  engine::Ref<engine::GameObject> eRankingIcon, eEmblem, eNationality, own;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowPlace(int place);
  int club_ = 0;                     // among players' clubs and those of the tables
};

class CareerRankingScene : public engine::Component {
 public:
  void OnButtonClickBack();
  void OnButtonClickOk();

  engine::Ref<engine::Text> eLeftTitle;
  engine::Ref<ScrollViewControl> eScrollRect;
  engine::Ref<engine::GameObject> eButton, eTapHere;
  engine::Ref<CareerRankingPanel> row, mPlayerScorePanelRanking;   // the first is copied for each club
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void ShowRows();
  bool is_final_ = false;
};

}  // namespace game

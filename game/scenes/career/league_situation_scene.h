#pragma once
// The league under way on one page: how it goes, who comes next, and what there is to win. It opens from career's list.
#include "engine/core/component.h"

namespace engine { class Text; }

namespace game {

class AwardIcon;
class MissionPanel;
class RemainingTime;

class LeagueSituationScene : public engine::Component {
 public:
  void OnButtonClickRaking();        // the table
  void OnButtonClickMissionInfo();   // all prizes
  void OnButtonClickLegendInfo();    // touring clubs that were met
  void OnButtonClickStarters();
  void OnButtonClickGiveUp();
  void OnButtonClickGetReady();
  void OnButtonClickBack();

  engine::Ref<engine::Text> league_step, rank_label, score, goal_difference, winning, match_kind, team_name;
  engine::Ref<engine::GameObject> rank_icon, streak, legend_info, area_picture, own_emblem, opponent_emblem, time_panel;
  engine::Ref<MissionPanel> missions;
  std::vector<engine::Ref<AwardIcon>> prize_icons;
  engine::Ref<RemainingTime> remaining;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void ShowStanding();
  void ShowOpponent();
  void ShowPrizes();
  void ShowTime();
  bool TellIfClosed();               // true: it has
  engine::Step<> GiveUp();
  engine::Step<> work_;
};

}  // namespace game

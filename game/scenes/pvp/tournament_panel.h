#pragma once
// A tournament that the club can enter, has entered or plays, or that is still to come: its days, its rules, its prizes,
// and a button for what can be done now.
#include "game/scenes/pvp/tournament_list.h"

namespace game {

class FieldEffectUiPresenter;

class PvpEntryTournamentInfoPanel : public PvpTournamentPanelBase {
 public:
  void OpenPrizes();
  void OpenRules();

  engine::Ref<PvpBadgeView> e_badgeView;
  engine::Ref<PeriodView> e_timeView;
  engine::Ref<engine::Text> e_tournamentName, e_conventionScaleText, e_entryFeeText;
  engine::Ref<engine::GameObject> entry_days;       // hidden while the tournament is on
  engine::Ref<engine::Text> e_entryLimit;
  engine::Ref<engine::GameObject> e_regulationDetailButton;   // hidden where any line-up may play on plain grass
  engine::Ref<engine::Text> e_regulationDescription;
  engine::Ref<engine::GameObject> rule;             // around that; hidden where any line-up may play
  engine::Ref<FieldEffectUiPresenter> pitch;
  std::vector<engine::Ref<engine::GameObject>> m_prizeParents;   // of the first places
  engine::Ref<engine::GameObject> e_entryButton, e_panelButton;  // to enter or to play; to change an entry's line-up
  engine::Ref<engine::Text> e_buttonText;
  void Describe(engine::Fields& fields) override;

 private:
  void UpdatePanel(const PvpScheduleData& schedule) override;
  void setTournamentDetailText(const PvpScheduleData& schedule);
  void setEntryDays(const PvpScheduleData& schedule);
  void setRegulation(const PvpScheduleData& schedule);
};

}  // namespace game

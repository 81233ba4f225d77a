#pragma once
// Three screens of tournaments' tables: those that are over, the final table of one of them, and the one that is being
// played.
#include "engine/core/step.h"
#include "game/models/pvp_tables.h"
#include "game/scenes/pvp/pvp_scene_base.h"

namespace game {

class PvpHeaderUiPresenter;
class PvpLeagueDetailsPresenter;
class PvpRankingPanelController;
class PvpTournamentListController;
class UiButton;

class PvpRankingTournamentSelectionScene : public PvPSceneBase {
 public:
  void OnButtonClickTournament(const PvpScheduleData& schedule) { Open(schedule.id); }
  void OnClickLeaderBoard();
  engine::Ref<PvpTournamentListController> e_pvpTournamentListController;
  engine::Ref<UiButton> e_leaderBoardButton;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void afterInit() override;
  bool waitInit() override { return !loading_.running(); }
  engine::Step<> Load();
  engine::Step<> Open(int schedule_id);
  engine::Step<> loading_;
};

class PvpRankingDetailsScene : public PvPSceneBase {
 public:
  engine::Ref<PvpRankingPanelController> e_pvpRankingPanelController;
  engine::Ref<PvpHeaderUiPresenter> e_headerUiPresenter;
  void Describe(engine::Fields& fields) override;

 private:
  void afterInit() override;
};

class PvpRankingDetailsLeagueOnlyScene : public PvPSceneBase {
 public:
  engine::Ref<PvpLeagueDetailsPresenter> e_leagueDetailsPresenter;
  void Describe(engine::Fields& fields) override;

 private:
  void afterInit() override;
};

}  // namespace game

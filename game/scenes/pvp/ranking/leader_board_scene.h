#pragma once
// PVP_LEADER_BOARD_SCENE: a tab for the weeks, and one for all time, which is asked for when it is first wanted.
#include "engine/core/callback.h"
#include "engine/core/step.h"
#include "game/app/expected.h"
#include "game/scenes/pvp/pvp_scene_base.h"

namespace game {

class PvpHeaderUiPresenter;
class PvpLeaderBoardListController;
class SwitcherBehaviour;

class PvpLeaderBoardPresenter : public engine::Component {
 public:
  engine::Step<> Setup();   // ends when this week is shown
  engine::Ref<PvpLeaderBoardListController> e_weeklyRankingListController, e_totalRankingListController;
  engine::Ref<PvpHeaderUiPresenter> e_headerUiPresenter;
  engine::Ref<SwitcherBehaviour> e_rankingSwitcher;   // "WEEKLY" or "TOTAL"
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> ShowList(bool is_weekly, engine::Callback<void()> done);
  bool m_isInitializeTotalRanking = false, is_weekly_ = true;
};

class PvpLeaderBoardScene : public PvPSceneBase, public Expected {
 public:
  engine::Ref<PvpLeaderBoardPresenter> e_pvpLeaderBoardPresenter;
  void Describe(engine::Fields& fields) override;

 private:
  void OnExpected() override;
  void afterInit() override;
  bool waitInit() override { return !setup_.running(); }
  engine::Step<> setup_;
};

}  // namespace game

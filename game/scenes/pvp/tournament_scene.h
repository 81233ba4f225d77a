#pragma once
// PVP_TOURNAMENT_DETAILS: it is uncovered once its menu has asked for what is on, whatever became of that.
#include "engine/core/step.h"
#include "game/scenes/pvp/pvp_scene_base.h"

namespace game {

class PvpTournamentDetailsMenuPresenter;

class PvpTournamentDetailsScene : public PvPSceneBase {
 public:
  engine::Ref<PvpTournamentDetailsMenuPresenter> e_detailsMenuPresenter;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void init() override;
  bool waitInit() override { return !opening_.running(); }
  void EndLoadScene() override;
  engine::Step<> StayCurrent();
  engine::Task<> opening_;
};

}  // namespace game

#pragma once
// PVP_PVE_SELECTION: away days, rivals, or a tournament of one day.
#include "game/scenes/pvp/pvp_scene_base.h"

namespace game {

class PveSelectTutorial;

class PvpPveSelectionScene : public PvPSceneBase {
 public:
  void ClickPvEModeButton();
  void ClickPvPModeButton();
  void ClickPvp1DayButton();
  engine::Ref<PveSelectTutorial> m_pveSelectTutorial;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void EndLoadScene() override;
};

}  // namespace game

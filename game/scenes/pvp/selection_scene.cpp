#include "game/scenes/pvp/selection_scene.h"

#include "game/app/press.h"
#include "game/features.h"
#include "game/platform/sound.h"
#include "game/ui/guidance/markers.h"
#include "game/ui/pvp/pvp_way.h"

namespace game {

COMPONENT(PvpPveSelectionScene, PvPSceneBase, m_pveSelectTutorial, ClickPvEModeButton, ClickPvPModeButton, ClickPvp1DayButton)

void PvpPveSelectionScene::OnCreate() {
  PvPSceneBase::OnCreate();
  m_pveSelectTutorial->Setup();
}
void PvpPveSelectionScene::EndLoadScene() {
  PvPSceneBase::EndLoadScene();
  m_pveSelectTutorial->ShowDialog();
}

void PvpPveSelectionScene::ClickPvEModeButton() { ask::menu.press_career(); }
void PvpPveSelectionScene::ClickPvPModeButton() { ask::menu.press_pvp(); }
void PvpPveSelectionScene::ClickPvp1DayButton() {
  if (!PvpWay::Admit()) return;
  Press press;
  if (!press) return;
  Sound::PlayDecideSE();
  press.LeadTo(SceneName::PVP_1DAY);
}

}  // namespace game

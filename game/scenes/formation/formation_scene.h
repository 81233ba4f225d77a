#pragma once
// The formation screen's root. It opens the menu, and leads to where that wants to go.
#include "game/app/scene_base.h"
#include "game/scenes/formation/formation_menu.h"

namespace game {

class FormationEditMenu;

class FormationScene : public SceneBaseInMenuCommon {
 public:
  engine::Ref<FormationEditMenu> e_formationMenu;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void afterInit() override;
  bool waitInit() override;
  void EndLoadScene() override;
  void exit() override;
  void OnFrame() override;
  void Lead(FormationMenu::State next);
  void End();
  void BeginAnew();
  bool m_hasTheGame = false;   // when the screen was entered
};

}  // namespace game

#pragma once
// The club house's door on a line-up's screen: whoever is dropped on it moves in.
#include "game/ui/footballers/icon_panel.h"

namespace game {

class LockImage;

class ClubHousePanel : public IconPanel {
 public:
  void Init() override;                // asks anew whether there is room, once it is shown
  void ChangePanel() override;
  void IconAction(PlayerPanelBase& dropped, engine::GameObject* drag) override;
  std::function<void(PlayerPanelBase& panel)> on_moved_in;   // the list of reserves takes him out

  engine::Ref<engine::GameObject> e_ArrowObj;                // while there is room; may lack
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  engine::Task<> AskForRoom();
  engine::Task<> MoveIn(engine::Ref<PlayerPanelBase> dropped, engine::Ref<engine::GameObject> drag);
  bool m_isRequestInit = false;
};

}  // namespace game

#pragma once
// The club house's door on a line-up's screen: whoever is dropped on it moves in.
#include "engine/core/callback.h"
#include "game/ui/footballers/icon_panel.h"

namespace engine { class Text; }

namespace game {

class ClubHousePanel : public IconPanel {
 public:
  void Init() override;                // asks anew whether there is room, once it is shown
  void ChangePanel() override;
  void IconAction(PlayerPanelBase& dropped, engine::GameObject* drag) override;
  engine::Callback<void(PlayerPanelBase& panel)> on_moved_in;   // the list of reserves takes him out
  engine::Callback<void()> on_closed;                           // it was hidden, by whatever way

  engine::Ref<engine::GameObject> e_ArrowObj, e_LockObj;     // while there is room, and when it is full; may lack
  engine::Ref<engine::Text> words;                           // which say so; may lack
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
  engine::Task<> AskForRoom();
  void ShowRoom();
  engine::Task<> MoveIn(engine::Ref<PlayerPanelBase> dropped, engine::Ref<engine::GameObject> drag);
  bool m_isRequestInit = false, is_full_ = false;   // full: as far as is known
};

}  // namespace game

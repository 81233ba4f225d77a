#include "game/ui/footballers/club_house_panel.h"

#include "engine/core/component.h"
#include "game/team/player.h"
#include "game/ui/footballers/club_house.h"
#include "game/ui/widgets/lock_widgets.h"

namespace game {

using engine::GameObject;
using engine::Ref;
using engine::Task;

COMPONENT(ClubHousePanel, IconPanel, e_ArrowObj)

void ClubHousePanel::Init() {
  m_isRequestInit = true;
  if (object().active()) OnEnable();
}
void ClubHousePanel::OnEnable() { if (std::exchange(m_isRequestInit, false)) ChangePanel(); }
void ClubHousePanel::ChangePanel() { AskForRoom(); }
Task<> ClubHousePanel::AskForRoom() {
  Ref self = this;
  const auto count = co_await ClubHouse::AskForCount();
  if (!self || !count) co_return;
  mActionEnable(*count < ClubHouse::Capacity());
  if (e_ArrowObj) e_ArrowObj->SetActive(mActionEnable());
  if (auto* lock = Get<LockImage>()) lock->SetLocked(!mActionEnable());
}

void ClubHousePanel::IconAction(PlayerPanelBase& dropped, GameObject* drag) {
  const Player* player = dropped.player();
  if (!mActionEnable() || !player || ClubHouse::TellWhyNotSend(*player)) return CallAfterAction(true);
  MoveIn(&dropped, drag);
}
Task<> ClubHousePanel::MoveIn(Ref<PlayerPanelBase> dropped, Ref<GameObject> drag) {
  Ref self = this;
  const bool has_moved = co_await ClubHouse::Send({dropped->player()->mOwnedFootballerInfo});
  if (!self) co_return;
  if (has_moved && dropped) {
    ObjAnim(&dropped->object(), drag);
    if (on_moved_in) on_moved_in(*dropped);
  }
  CallAfterAction(!has_moved);
  if (has_moved) ChangePanel();   // he may have taken the last bed
}

}  // namespace game

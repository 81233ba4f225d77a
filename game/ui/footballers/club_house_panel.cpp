/*
 * Runs the drop target that sends a footballer to the club house. Init and ChangePanel lead to a
 * question for the count, whose answer sets is_full_ and mActionEnable before ShowRoom displays
 * it. A drop passes the checks in IconAction and goes on to MoveIn; CallAfterAction is told true
 * when he stays where he was.
 */
#include "game/ui/footballers/club_house_panel.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/team/player.h"
#include "game/ui/footballers/club_house.h"

namespace game {

using engine::GameObject;
using engine::Ref;
using engine::Task;

COMPONENT(ClubHousePanel, IconPanel, e_ArrowObj, e_LockObj, words)

void ClubHousePanel::Init() {
  // While the panel is hidden the request waits for OnEnable, which clears the flag, so that one
  // Init asks once.
  m_isRequestInit = true;
  if (object().active()) OnEnable();
}
void ClubHousePanel::OnEnable() {
  ShowRoom();
  if (std::exchange(m_isRequestInit, false)) ChangePanel();
}
void ClubHousePanel::OnDisable() {
  IconPanel::OnDisable();
  object().SetActive(false);   // it stays closed when only what it stands on was hidden
  on_closed();
}
void ClubHousePanel::ChangePanel() { AskForRoom(); }
Task<> ClubHousePanel::AskForRoom() {
  Ref self = this;
  const auto count = co_await ClubHouse::AskForCount();
  // The panel may have gone during the wait. Without an answer the last known state stays.
  if (!self || !count) co_return;
  is_full_ = *count >= ClubHouse::Capacity();
  mActionEnable(!is_full_);
  ShowRoom();
}
void ClubHousePanel::ShowRoom() {
  if (e_ArrowObj) e_ArrowObj->SetActive(!is_full_);
  if (e_LockObj) e_LockObj->SetActive(is_full_);
  if (words) words->SetText(Say(is_full_ ? "MSG_ERROR_SEND_DESTINATION_IS_FULL" : "MSG_FORMATION_T_CLUB_HOUSE"));
}

void ClubHousePanel::IconAction(PlayerPanelBase& dropped, GameObject* drag) {
  const Player* player = dropped.player();
  if (is_full_) ClubHouse::TellItIsFull();
  // TellWhyNotSend comes last because it shows a message and needs a player.
  if (!mActionEnable() || !player || ClubHouse::TellWhyNotSend(*player)) return CallAfterAction(true);
  MoveIn(&dropped, drag);
}
Task<> ClubHousePanel::MoveIn(Ref<PlayerPanelBase> dropped, Ref<GameObject> drag) {
  Ref self = this;
  const bool has_moved = co_await ClubHouse::Send({dropped->player()->mOwnedFootballerInfo});
  if (!self) co_return;
  // The server has already moved him, but his panel may have gone meanwhile.
  if (has_moved && dropped) {
    ObjAnim(&dropped->object(), drag);
    on_moved_in(*dropped);
  }
  CallAfterAction(!has_moved);
  if (has_moved) ChangePanel();   // he may have taken the last bed
}

}  // namespace game

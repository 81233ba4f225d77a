#include "game/ui/club/helper_window.h"

#include "game/platform/sound.h"
#include "game/team/player.h"
#include "game/ui/footballers/player_list_view.h"
#include "game/ui/footballers/sort_manager.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(HelperWindow, FootballerWindow, squad, ok, OnClickOk)

HelperWindow& HelperWindow::Open(const OwnedFootballerInfo& now, Callback chosen) {
  PlayerSort::SortManager::CloseOpen();   // of a list behind it, which would take the way back
  auto& window = Make<HelperWindow>("Club/HelperWindow");
  window.callback_ = std::move(chosen);
  window.squad->Setup();
  window.squad->OnSelectPlayer().Subscribe(&window, [&window, now](const std::shared_ptr<Player>& player) {
    const bool is_other = player && player->mOwnedFootballerInfo != now;
    window.ok->Refuse(is_other ? "" : "MSG_CLUBINFO_T_HELPS_ALREADY");
  });
  if (!window.squad->Choose(now)) window.ok->Refuse("MSG_CLUBINFO_T_CHOOSE_HELPER");   // the list leaves him out
  return window;
}
void HelperWindow::OnClickClose() {
  if (!PlayerSort::SortManager::CloseOpen()) Leave();
}
void HelperWindow::OnClickOk() {
  const auto player = squad->e_selectionManager->SelectPlayer();
  if (!player) return;
  Sound::PlayDecideSE();
  object().Destroy();
  callback_(player->mOwnedFootballerInfo);
}

}  // namespace game

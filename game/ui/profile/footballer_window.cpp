#include "game/ui/profile/footballer_window.h"

#include "engine/ui/canvas.h"
#include "game/app/back_button.h"
#include "game/platform/sound.h"

namespace game {

COMPONENT(FootballerWindow, engine::Component, OnClickClose)

void FootballerWindow::OnCreate() {
  BackButtonManager::Instance().AddList(&object(), false);
  for (auto* open : CommonObject::Instance().object().AllBelow<FootballerWindow>(false))
    if (open != this) LieOver(open->object());
}
void FootballerWindow::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickClose(); });
}
void FootballerWindow::OnDestroy() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
}
void FootballerWindow::LieOver(const engine::GameObject& opener) { Get<engine::Canvas>()->LieOver(opener); }
void FootballerWindow::Leave() {
  Sound::PlayCancelSE();
  object().Destroy();
}
engine::Callback<void()> FootballerWindow::ComeBack() {
  return {this, [this] { object().SetActive(true); }};
}

}  // namespace game

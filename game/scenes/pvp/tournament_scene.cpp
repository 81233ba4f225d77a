#include "game/scenes/pvp/tournament_scene.h"

#include "game/app/half_hour.h"
#include "game/platform/local_notifications.h"
#include "game/scenes/pvp/tournament_menu.h"

namespace game {

COMPONENT(PvpTournamentDetailsScene, PvPSceneBase, e_detailsMenuPresenter)

// Whoever is here needs no reminder of it.
void PvpTournamentDetailsScene::OnCreate() {
  PvPSceneBase::OnCreate();
  auto& reminders = LocalPushNotificationManager::Instance();
  reminders.OnPvpLocalNotificationSubject().Subscribe(this, [&reminders] { reminders.ClearPvpLocalNotificationCallBack(); });
}
void PvpTournamentDetailsScene::init() {
  PvPSceneBase::init();
  opening_ = e_detailsMenuPresenter->InitializeAsync();
  LocalPushNotificationManager::Instance().ClearPvpLocalNotificationCallBack();
}
void PvpTournamentDetailsScene::EndLoadScene() {
  PvPSceneBase::EndLoadScene();
  StayCurrent();
}
engine::Step<> PvpTournamentDetailsScene::StayCurrent() {
  for (HalfHour seen;; seen = {}) {
    co_await engine::Until([&] { return seen.IsOverFor(object()); });
    e_detailsMenuPresenter->LookAgain();
  }
}

}  // namespace game

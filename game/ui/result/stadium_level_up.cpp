#include "game/ui/result/stadium_level_up.h"

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/graphic.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/platform/sound.h"

namespace game {

COMPONENT(StadiumLevelUp, engine::Component, e_OldStadium, e_NewStadium, OnClickButton)

void StadiumLevelUp::OnStart() { BackButtonManager::Instance().AddList(&object(), false); }
void StadiumLevelUp::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickButton(); });
}
bool StadiumLevelUp::LoadBgImage(engine::GameObject& image, int stadium_type) {
  return GameCommonManager::ChangeImage(&image, "bundles/stadiumbg/BgTop" + std::to_string(stadium_type));
}
bool StadiumLevelUp::Play(int oldStadiumType, int newStadiumType) {
  if (!LoadBgImage(*e_OldStadium, oldStadiumType) || !LoadBgImage(*e_NewStadium, newStadiumType)) return false;
  growing_ = Grow();
  return true;
}
engine::Step<> StadiumLevelUp::Grow() {
  auto& grown = *e_NewStadium->Get<engine::Graphic>();
  grown.SetAlpha(0);
  co_await engine::Seconds(0.8);
  Sound::Play(Sound::JINGLE::ID_004);
  co_await engine::FieldTo(grown, "color.a", 1, {.seconds = 0.9});
}
void StadiumLevelUp::OnClickButton() {
  if (growing_.running()) {   // then it is there at once
    growing_.Stop();
    engine::StopTweens(*e_NewStadium);
    return e_NewStadium->Get<engine::Graphic>()->SetAlpha(1);
  }
  Sound::PlayDecideSE();
  object().SetActive(false);
}

}  // namespace game

#include "game/scenes/title/title_scene.h"

#include "game/platform/sound.h"

namespace game {

COMPONENT(TitleScene, SceneBase)

void TitleScene::init() {
  SceneBase::init();
  StartMusic();
}

engine::Task<> TitleScene::StartMusic() {
  Sound* sound = Sound::GetInstance();
  if (sound && !Sound::mIsSoundLoad) co_await sound->SetupLocalSound();
  Sound::Play(Sound::BGM::ID_000, true);
}

}  // namespace game

#include "engine/core/step.h"
#include "engine/ui/press.h"
#include "game/data/bundles/asset_bundle.h"
#include "game/features.h"
#include "game/platform/press_sound.h"
#include "game/platform/sound.h"

namespace game {

static void Drop() {
  Sound::StopBgm();
  Sound::StopJingle();
  Sound::StopSe();
  Sound::mIsSoundLoad = false;
}
static engine::Task<> Take(AssetBundleRef bundle) {
  Sound::DeleteAssetsSound();
  Sound* sound = Sound::GetInstance();
  if (!sound) return {};
  return sound->SetupSound([bundle](const std::string& name) { return bundle->LoadSound(name); });
}

void JoinSounds() {
  ask::sounds.are_loaded = [] { return Sound::mIsSoundLoad; };
  ask::sounds.drop = Drop;
  ask::sounds.take = Take;
  engine::press_companion = [] { return std::make_shared<PressSound>(); };
}

}  // namespace game

#include "game/ui/kit/knitted_sounds.h"

#include "engine/core/component.h"
#include "game/platform/sound.h"

namespace game {

COMPONENT(ScarfSound, engine::Component)

void ScarfSound::Play() { Sound::Play(Sound::SE::ID_029); }
engine::Step<> ScarfSound::Come() {
  co_await engine::NextFrame();   // a dialog without a title has hidden it by then
  Play();
}

void PlayStitch() {
  static constexpr int kStitch = static_cast<int>(Sound::SE::NUM);   // after those that have a name
  static constexpr double kSeconds = 0.03;
  static double last = 0;
  const double now = engine::Clock::unscaled;
  if (now >= last && now - last < kSeconds) return;
  last = now;
  Sound::PlaySe(kStitch);
}

}  // namespace game

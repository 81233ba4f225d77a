#include "engine/sound/audio_source.h"

#include <algorithm>

namespace engine {

COMPONENT(AudioSource, Component, clip, group, volume, loop, Play, Stop)

void AudioSource::SetClip(SoundRef next) {
  Stop();
  loaded_ = std::move(next);
  clip = loaded_ ? loaded_->name() : "";
}
void AudioSource::Play() {
  if (!loaded_ && !clip.empty()) loaded_ = LoadSound(clip);
  Stop();
  voices_ = {PlaySound(loaded_, {.group = group, .volume = volume, .loop = loop})};
}
void AudioSource::PlayOnce(const SoundRef& once) {
  std::erase_if(voices_, [](Voice voice) { return !IsSounding(voice); });
  voices_.push_back(PlaySound(once, {.group = group, .volume = volume}));
}
void AudioSource::Stop() {
  for (Voice voice : std::exchange(voices_, {})) StopSound(voice);
}
bool AudioSource::IsPlaying() const { return std::any_of(voices_.begin(), voices_.end(), IsSounding); }

}  // namespace engine

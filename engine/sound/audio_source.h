#pragma once
// A place in a scene or template from which sounds come.
#include "engine/core/component.h"
#include "engine/sound/sound.h"

namespace engine {

class AudioSource : public Component {
 public:
  // <AudioSource clip="sounds/music_home.ogg" group="Music" loop="1" volume="0.8"/>
  std::string clip;
  SoundGroup group = SoundGroup::Effect;
  float volume = 1;
  bool loop = false;

  void SetClip(SoundRef next);          // stops what was playing; none takes the clip away
  const SoundRef& Playing() const { return loaded_; }   // the clip that Play plays; none until it is loaded
  void Play();                         // its clip, from the start
  void PlayOnce(const SoundRef& once);  // beside whatever else it is playing
  void Stop();                         // all of it; so does hiding the object
  bool IsPlaying() const;
  void Describe(Fields&) override;

 private:
  void OnDisable() override { Stop(); }
  SoundRef loaded_;
  std::vector<Voice> voices_;
};

}  // namespace engine

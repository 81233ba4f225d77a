#pragma once
// What is to be heard: one piece of music, one jingle and many effects. Belongs to the main thread.
//
//   Voice song = PlaySound(LoadSound("sounds/music_home.ogg"), {.group = SoundGroup::Music, .loop = true});
//
// Every answer goes by the game's clock, so that all of it behaves the same without a loudspeaker.
#include <cstdint>

#include "engine/sound/sound_clip.h"

namespace engine {

enum class SoundGroup { Music, Jingle, Effect };

// The loudspeaker. Without it, as in most tests, everything is silent.
bool OpenSound();
void CloseSound();

using Voice = uint32_t;   // one sound being played; an ended one may still be asked and told anything. 0: none

struct PlayOptions {
  SoundGroup group = SoundGroup::Effect;
  float volume = 1;
  bool loop = false;   // over its whole length, or between the points that the file names
  double fade = 0;     // seconds to fade in; music that was playing fades out first, as long
};
// Music takes the place of music, and a jingle that of a jingle; effects mix. 0 for no clip.
Voice PlaySound(SoundRef clip, const PlayOptions& options = {});
void StopSound(Voice voice, double fade = 0);
void StopGroup(SoundGroup group);
void PauseSound(Voice voice, bool paused);
void HoldSounds(bool held);            // all of them, also those to come: while the clock stands still
bool IsSounding(Voice voice);          // until its end, and while paused or fading out
double PlayedSeconds(Voice voice);    // where it is in its clip

void SetGroupVolume(SoundGroup group, float volume);   // 0 to 1, for those that play now and later; 0 mutes

}  // namespace engine

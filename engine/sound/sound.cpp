#include "engine/sound/sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/step.h"

namespace engine {
namespace {

struct Sounding {
  Voice voice = 0;
  SoundRef clip;
  SoundGroup group = SoundGroup::Effect;
  bool loop = false, paused = false, begun = false;   // begun: false while older music fades out
  float volume = 1, fade = 1;
  int fades = 0;           // a new fade ends the one before
  double since = 0;        // when it began, on the clock; while paused, how far it had come
  int channel = -1;        // effects and jingles
  Mix_Music* music = nullptr;
};

constexpr int kChannels = 48;
std::vector<Sounding> sounding;
std::array<float, 3> group_volumes{1, 1, 1};
Voice last_voice = 0;
bool is_open = false, is_held = false;

double Played(const Sounding& s) { return !s.begun ? 0 : s.paused ? s.since : Clock::unscaled - s.since; }
bool HasEnded(const Sounding& s) { return !s.loop && Played(s) >= s.clip->seconds(); }

void Silence(Sounding& s) {
  if (s.channel >= 0) Mix_HaltChannel(s.channel);
  if (s.music) Mix_FreeMusic(s.music);
  s.channel = -1;
  s.music = nullptr;
}
void End(Voice voice) {
  auto found = std::find_if(sounding.begin(), sounding.end(), [=](auto& s) { return s.voice == voice; });
  if (found == sounding.end()) return;
  Silence(*found);
  sounding.erase(found);
}
// Also forgets those that have come to their end.
Sounding* Find(Voice voice) {
  for (size_t i = sounding.size(); i-- > 0;) if (HasEnded(sounding[i])) End(sounding[i].voice);
  auto found = std::find_if(sounding.begin(), sounding.end(), [=](auto& s) { return s.voice == voice; });
  return found == sounding.end() ? nullptr : &*found;
}
Voice Current(SoundGroup group) {
  Find(0);
  for (auto& s : sounding) if (s.group == group) return s.voice;
  return 0;
}

void ApplyVolume(const Sounding& s) {
  const float all = std::clamp(s.volume * s.fade * group_volumes[int(s.group)], 0.f, 1.f);
  const int level = int(std::lround(all * MIX_MAX_VOLUME));
  if (s.channel >= 0) Mix_Volume(s.channel, level);
  if (s.music) Mix_VolumeMusic(level);
}
void PutOnMusicTrack(Sounding& s) {
  const std::string& bytes = s.clip->bytes();
  s.music = Mix_LoadMUS_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1);
  ApplyVolume(s);
  if (!s.music || Mix_PlayMusic(s.music, s.loop ? -1 : 0))
    LogWarning("music: " + s.clip->name() + ": " + Mix_GetError());
}
void PutOnChannel(Sounding& s) {
  Mix_Chunk* decoded = s.clip->Decoded();
  const int channel = decoded ? Mix_PlayChannel(-1, decoded, s.loop ? -1 : 0) : -1;
  for (auto& other : sounding) if (other.channel == channel) other.channel = -1;   // it ended a moment before its time
  s.channel = channel;
  ApplyVolume(s);
}
void PauseOrResume(const Sounding& s) {
  const bool rests = s.paused || is_held;
  if (s.channel >= 0) rests ? Mix_Pause(s.channel) : Mix_Resume(s.channel);
  if (s.music) rests ? Mix_PauseMusic() : Mix_ResumeMusic();
}
void Begin(Sounding& s) {
  s.begun = true;
  s.since = s.paused ? 0 : Clock::unscaled;
  if (!is_open) return;
  if (s.group == SoundGroup::Music) PutOnMusicTrack(s);
  else PutOnChannel(s);
  PauseOrResume(s);
}

// False when something else has taken over.
Task<bool> Fade(Voice voice, float to, double seconds) {
  Sounding* s = Find(voice);
  if (!s) co_return false;
  const float from = s->fade;
  const int number = ++s->fades;
  for (const double begun = Clock::unscaled; (s = Find(voice)) && s->fades == number; co_await NextFrame()) {
    const double share = std::min((Clock::unscaled - begun) / seconds, 1.0);
    s->fade = from + (to - from) * float(share);
    ApplyVolume(*s);
    if (share >= 1) co_return true;
  }
  co_return false;
}
Task<> FadeOut(Voice voice, double seconds) {
  if (co_await Fade(voice, 0, seconds)) End(voice);
}
Task<> FadeIn(Voice voice, Voice before, double seconds) {
  co_await FadeOut(before, seconds);
  Sounding* s = Find(voice);
  if (!s) co_return;
  s->fade = 0;
  Begin(*s);
  co_await Fade(voice, 1, seconds);
}

}  // namespace

bool OpenSound() {
  if (is_open) return true;
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");   // a window, where there is one, listens already
  is_open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44'100, MIX_DEFAULT_FORMAT, 2, 1'024) == 0;
  if (is_open) Mix_AllocateChannels(kChannels);
  else LogInfo(std::string("playing without sound: ") + SDL_GetError());
  return is_open;
}
void CloseSound() {
  if (!is_open) return;
  for (auto& s : sounding) Silence(s);
  Mix_CloseAudio();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
  is_open = false;
}

// The one that the next must follow, if that fades in. Those that were still to come are given up.
static Voice MakeRoom(SoundGroup group, double fade) {
  if (group == SoundGroup::Effect) return 0;
  for (size_t i = sounding.size(); i-- > 0;)
    if (sounding[i].group == group && (fade <= 0 || !sounding[i].begun)) End(sounding[i].voice);
  return Current(group);
}
Voice PlaySound(SoundRef clip, const PlayOptions& options) {
  if (!clip) return 0;
  const Voice before = MakeRoom(options.group, options.fade);
  const Voice voice = ++last_voice;
  sounding.push_back({voice, std::move(clip), options.group, options.loop});
  sounding.back().volume = options.volume;
  if (options.fade > 0) FadeIn(voice, before, options.fade);
  else Begin(sounding.back());
  return voice;
}
void StopSound(Voice voice, double fade) {
  if (fade > 0) FadeOut(voice, fade);
  else End(voice);
}
void StopGroup(SoundGroup group) {
  while (Voice voice = Current(group)) End(voice);
}
void PauseSound(Voice voice, bool paused) {
  Sounding* s = Find(voice);
  if (!s || s->paused == paused) return;
  const double played = Played(*s);
  s->paused = paused;
  s->since = paused ? played : Clock::unscaled - played;
  PauseOrResume(*s);
}
void HoldSounds(bool held) {
  is_held = held;
  for (auto& s : sounding) PauseOrResume(s);
}
bool IsSounding(Voice voice) { return Find(voice); }
double PlayedSeconds(Voice voice) {
  const Sounding* s = Find(voice);
  return s ? std::fmod(Played(*s), s->clip->seconds()) : 0;
}

void SetGroupVolume(SoundGroup group, float volume) {
  group_volumes[int(group)] = volume;
  for (auto& s : sounding) if (s.group == group) ApplyVolume(s);
}

}  // namespace engine

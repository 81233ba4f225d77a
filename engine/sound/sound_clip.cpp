#include "engine/sound/sound_clip.h"

#include <SDL_mixer.h>

#include <cstring>
#include <string_view>

#include "engine/core/log.h"
#include "engine/device/files.h"

namespace engine {
namespace {

template <class T> T ReadAt(std::string_view bytes, size_t at) {
  T value = 0;
  if (at + sizeof value <= bytes.size()) memcpy(&value, bytes.data() + at, sizeof value);
  return value;
}

// The last page tells how many samples there are. 0: no Ogg Vorbis.
double SecondsOf(std::string_view bytes) {
  constexpr std::string_view kHead("\x01vorbis", 7), kPage("OggS\0", 5);
  const size_t head = bytes.substr(0, 100).find(kHead), last = bytes.rfind(kPage);
  if (!bytes.starts_with(kPage) || head == bytes.npos || last + 14 > bytes.size()) return 0;
  const auto rate = ReadAt<uint32_t>(bytes, head + kHead.size() + 5);
  const auto samples = ReadAt<int64_t>(bytes, last + 6);
  return rate && samples > 0 ? double(samples) / rate : 0;
}

bool IsSoundOn() { return Mix_QuerySpec(nullptr, nullptr, nullptr) > 0; }

}  // namespace

SoundClip::SoundClip(std::string name, std::string bytes, double seconds)
    : name_(std::move(name)), bytes_(std::move(bytes)), seconds_(seconds) {
  constexpr double kShort = 10;
  if (seconds_ < kShort) Decoded();   // now, so that its first play costs nothing
}
SoundClip::~SoundClip() {
  if (decoded_) Mix_FreeChunk(decoded_);
}
Mix_Chunk* SoundClip::Decoded() const {
  if (!decoded_ && IsSoundOn()) decoded_ = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes_.data(), int(bytes_.size())), 1);
  return decoded_;
}

SoundRef MakeSound(std::string name, std::string bytes) {
  const double seconds = SecondsOf(bytes);
  if (seconds > 0) return std::make_shared<SoundClip>(std::move(name), std::move(bytes), seconds);
  LogWarning("no sound that we can play: " + name);
  return nullptr;
}
SoundRef LoadSound(const std::string& path) {
  auto bytes = ReadContent(path);
  if (bytes) return MakeSound(path, std::move(*bytes));
  LogWarning("no such sound: " + path);
  return nullptr;
}

}  // namespace engine

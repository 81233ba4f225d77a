#pragma once
// One piece of sound, ready to be played. Clips may be loaded on any thread and are shared.
#include <memory>
#include <string>

struct Mix_Chunk;

namespace engine {

class SoundClip {
 public:
  SoundClip(std::string name, std::string bytes, double seconds);
  ~SoundClip();
  SoundClip(const SoundClip&) = delete;

  const std::string& name() const { return name_; }
  const std::string& bytes() const { return bytes_; }
  double seconds() const { return seconds_; }
  Mix_Chunk* Decoded() const;   // as a whole, which suits short ones; none while the sound is off

 private:
  std::string name_, bytes_;
  double seconds_;
  mutable Mix_Chunk* decoded_ = nullptr;
};
using SoundRef = std::shared_ptr<const SoundClip>;

SoundRef LoadSound(const std::string& path);               // "sounds/kick.ogg" of the content; none if it is missing
SoundRef MakeSound(std::string name, std::string bytes);   // from a downloaded container; none unless it is Ogg Vorbis

}  // namespace engine

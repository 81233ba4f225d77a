#pragma once
// While somebody answers a press. If it makes no sound by itself, the usual one is heard at the end.
namespace game {

class PressSound {
 public:
  PressSound();
  ~PressSound();
  PressSound(const PressSound&) = delete;

 private:
  const int asked_before_;
};

}  // namespace game

#pragma once
// Something with fields of every kind that can move.
#include <gmock/gmock.h>

#include "tests/engine/core/world.h"

namespace testing_motion {

using namespace engine;
using testing_core::Frame;
using testing_core::Said;
using testing_core::Say;

enum class Mood { Calm, Loud };
struct Bulb {
  float power = 0;
  FIELDS(power)
};

struct Lamp : Component {
  float glow = 0;
  double price = 0;
  int count = 0;
  int64_t coins = 0;
  bool on = false;
  Mood mood = Mood::Calm;
  Color color;
  Vec2 beam;
  Bulb bulb;
  std::string label;
  void OnBlink(int number) {
    Say("blink" + std::to_string(number));
    if (on_blink) on_blink();
  }
  std::function<void()> on_blink;
  void Describe(Fields&) override;
};

struct Switch {
  virtual ~Switch() = default;
  int presses = 0;
};
struct DeskLamp : Switch, Lamp {   // clips that know lamps move it too
  void Describe(Fields&) override;
};

}  // namespace testing_motion

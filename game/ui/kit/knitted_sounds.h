#pragma once
// How wool sounds: scarves swish when they come, and gauges click with each stitch.
#include "engine/core/step.h"

namespace game {

// On a scarf: it is heard each time that it is shown.
class ScarfSound : public engine::Component {
 public:
  static void Play();
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { Come(); }
  engine::Step<> Come();
};

void PlayStitch();   // as often as one likes: gauges that grow together sound as one

}  // namespace game

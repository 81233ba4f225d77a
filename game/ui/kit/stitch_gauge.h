#pragma once
// A gauge of stitches. It fills one by one.
#include "engine/core/step.h"

namespace game {

class StitchGauge : public engine::Component {
 public:
  engine::Ref<engine::GameObject> full;   // the filled part: a tiled picture, from the left edge
  int stitches = 20;
  float stitch = 12;                      // the width of one
  float value = 0;                        // a share; set it by Show
  void Show(float share, bool at_once = false);
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { Show(value, true); }
  engine::Step<> Fill(int to);
  void ShowStitches(int count);
  int shown_ = 0;
};

}  // namespace game

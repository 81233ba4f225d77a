#pragma once
// Shows in stitches how much there is of what it takes. They come one by one.
//
//   gauge->SetPoint(footballer.experience, level.experience);
#include "engine/core/step.h"

namespace engine { class Text; }

namespace game {

class ExGauge : public engine::Component {
 public:
  engine::Ref<engine::GameObject> full;   // the filled part: a tiled picture, from the left edge
  int stitches = 20;
  float stitch = 12;                      // the width of one
  float value = 0;                        // a share; set it by SetPoint
  engine::Ref<engine::Text> eParcent;     // tells it, too; none
  void SetPoint(float point, float max, bool at_once = false);
  int Percent() const;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { SetPoint(value, 1, true); }
  engine::Step<> Fill(int to);
  void ShowStitches(int count);
  int shown_ = 0;
};

}  // namespace game

#pragma once
// The way of a finger over the screen, as far as it counts for a kick: where it ended, and how it was bent. What comes out is
// the same however many frames have seen the finger.
#include <vector>

#include "engine/core/math.h"

namespace game::FreeKick {

class Stroke {
 public:
  using Vec2 = engine::Vec2;
  void Begin() { way_.clear(); }
  void Add(double at, Vec2 place) { way_.push_back({at, place}); }
  // Nothing counts that comes so many seconds after the finger had gone that far. True: there is such a rest, or begins now.
  bool CutAfter(double seconds, float range);

  Vec2 Start() const { return way_.empty() ? Vec2() : way_.front().place; }
  Vec2 End() const { return way_.empty() ? Vec2() : way_.back().place; }
  float Bend() const;   // to the right of the straight way, in the middle, as a share of its length

 private:
  struct Sample {
    double at;
    Vec2 place;
  };
  std::vector<Sample> way_;
};

}  // namespace game::FreeKick

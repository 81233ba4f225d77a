#include "game/scenes/training/free_kick/stroke.h"

#include <algorithm>

namespace game::FreeKick {

using engine::Vec2;

bool Stroke::CutAfter(double seconds, float range) {
  const auto distance = [this](size_t i) { return (way_[i].place - Start()).Length(); };
  size_t far = 0;
  while (far < way_.size() && distance(far) < range) ++far;
  if (far == 0 || far == way_.size()) return false;
  const double share = (range - distance(far - 1)) / (distance(far) - distance(far - 1));
  const double end = way_[far - 1].at + share * (way_[far].at - way_[far - 1].at) + seconds;
  if (way_.back().at < end) return false;
  const auto after = std::find_if(way_.begin() + 1, way_.end(), [end](auto& sample) { return sample.at >= end; });
  const auto before = after - 1;
  const float part = after->at > before->at ? (end - before->at) / (after->at - before->at) : 1;
  *after = {end, before->place + (after->place - before->place) * part};
  way_.erase(after + 1, way_.end());
  return true;
}

// The bow that fits all places best: a parabola over the straight way.
float Stroke::Bend() const {
  const Vec2 chord = End() - Start();
  const float length = chord.Length();
  if (length <= 0) return 0;
  const Vec2 along = chord * (1 / length), right{along.y, -along.x};
  float sum = 0, weights = 0;
  for (auto& sample : way_) {
    const Vec2 to = sample.place - Start();
    const float share = std::clamp((to.x * along.x + to.y * along.y) / length, 0.f, 1.f), height = 4 * share * (1 - share);
    sum += (to.x * right.x + to.y * right.y) * height;
    weights += height * height;
  }
  return weights > 0 ? sum / weights / length : 0;
}

}  // namespace game::FreeKick

#include "engine/render/ribbon.h"

#include "engine/core/changes.h"
#include "engine/core/component.h"
#include "engine/motion/tween.h"

namespace engine {

COMPONENT(Ribbon, WorldGraphic, width, end_width, color, end_color, texture)
COMPONENT(Trail, Ribbon, seconds)

void Ribbon::SetPoints(std::vector<Vec3> points) {
  points_ = std::move(points);
  world_changed = true;
}
void Ribbon::AddTo(Look& look) {
  Matrix place = object().ToWorld();
  std::vector<Vec3> points;
  for (auto& point : points_) points.push_back(place * point);
  AddStrip(look, points);
}
void Ribbon::AddStrip(Look& look, const std::vector<Vec3>& points) const {
  if (points.size() < 2) return;
  auto corners = look.AddLoose(texture, (points.size() - 1) * 6, points[points.size() / 2]);
  Look::Corner left[2], right[2];
  for (size_t i = 0; i < points.size(); ++i) {
    float share = float(i) / (points.size() - 1);
    Vec3 along = points[std::min(i + 1, points.size() - 1)] - points[i ? i - 1 : 0];
    Vec3 side = Cross(along, points[i] - look.eye).Normalized() * (Lerp(width, end_width, share) / 2);
    uint32_t ink = Between(color, end_color, share).Packed();
    left[0] = std::exchange(left[1], {points[i] - side, {share, 0}, ink});
    right[0] = std::exchange(right[1], {points[i] + side, {share, 1}, ink});
    if (i == 0) continue;
    const Look::Corner piece[] = {left[0], right[0], right[1], left[0], right[1], left[1]};
    std::copy(piece, piece + 6, &corners[(i - 1) * 6]);
  }
}

void Trail::OnLateFrame() {
  constexpr float kStep = 0.03f;
  Vec3 now = object().WorldPosition();
  if (past_.empty() || (past_.back().at - now).Length() > kStep) past_.push_back({now, Clock::scaled});
  size_t before = past_.size();
  std::erase_if(past_, [&](const Place& place) { return place.when < Clock::scaled - seconds; });
  if (before > 1) world_changed = true;
}
void Trail::OnDisable() {
  Clear();
  Ribbon::OnDisable();
}
void Trail::AddTo(Look& look) {
  std::vector<Vec3> points{object().WorldPosition()};
  for (size_t i = past_.size(); i-- > 0;) points.push_back(past_[i].at);
  AddStrip(look, points);
}

}  // namespace engine

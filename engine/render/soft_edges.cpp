#include "engine/render/soft_edges.h"

namespace engine {

namespace {
struct Edge {
  Vec2 out;          // of length 1
  float reach = 0;   // how far it fades outwards
};
}  // namespace

static float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

static Edge EdgeAlong(Vec2 way, bool is_clockwise, bool may_fade) {
  static constexpr float kSeen = 0.25f;   // smaller steps aren't
  float length = std::max(way.Length(), 1e-6f) * (is_clockwise ? -1 : 1);
  bool is_askew = std::abs(way.x) > kSeen && std::abs(way.y) > kSeen;
  return {{way.y / length, -way.x / length}, may_fade && is_askew ? 0.5f : 0};
}
// Of the corner between two edges, so that both move by their reach.
static Vec2 Shift(const Edge& a, const Edge& b) {
  float turn = Cross(a.out, b.out);
  if (std::abs(turn) < 0.05f) return b.out * std::max(a.reach, b.reach);
  return {(a.reach * b.out.y - b.reach * a.out.y) / turn, (b.reach * a.out.x - a.reach * b.out.x) / turn};
}

SoftEdges SoftEdges::Of(std::span<const Vec2> corners, unsigned may_fade) {
  const size_t count = corners.size();
  if (count < 3 || count > kMostCorners) return {};
  const bool is_clockwise = Cross(corners[1] - corners[0], corners[2] - corners[1]) < 0;
  SoftEdges soft;
  std::array<Edge, kMostCorners> edges;
  for (size_t i = 0; i < count; ++i) {
    edges[i] = EdgeAlong(corners[(i + 1) % count] - corners[i], is_clockwise, may_fade >> i & 1);
    if (edges[i].reach > 0) soft.faded |= 1u << i;
  }
  if (!soft.faded) return {};
  for (size_t i = 0; i < count; ++i) soft.shifts[i] = Shift(edges[(i + count - 1) % count], edges[i]);
  for (size_t i = 0; i < count; ++i) {
    size_t next = (i + 1) % count;
    Vec2 way = corners[next] - corners[i], inside = way - (soft.shifts[next] - soft.shifts[i]);
    if (way.x * inside.x + way.y * inside.y <= 0) return {};   // nothing would be left of it
  }
  return soft;
}

}  // namespace engine

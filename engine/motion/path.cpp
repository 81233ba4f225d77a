/*
 * Lays smooth ways through points and moves objects along them. Way cuts the curve into short
 * straight pieces and keeps the distance from the start to each of their ends, so that places can
 * be looked up by metres. Path holds points in its object's space and can be found by name while
 * enabled. Follow takes the points in world space, builds a Way and starts a tween, whose share
 * goes through Reached to metres and on to Lead, which places the object and turns it.
 */
#include "engine/motion/path.h"

#include "engine/core/component.h"

namespace engine {

COMPONENT(Path, Component, called, points)

// ---- ways

// From a to b by Catmull and Rom. On an even way the steps between points are roots of their distances: uneven points
// make no loops.
static Vec3 Curved(const Vec3& before, const Vec3& a, const Vec3& b, const Vec3& after, float t, bool even) {
  // The lower limit keeps coinciding points from dividing by zero.
  auto step = [even](const Vec3& from, const Vec3& to) { return even ? std::max(std::sqrt((to - from).Length()), 1e-3f) : 1; };
  float in = step(before, a), here = step(a, b), out = step(b, after);
  Vec3 straight = (b - a) * (1 / here);
  // The slopes at a and b, scaled to this stretch, for the Hermite sum below. With all steps 1,
  // leave comes to (b - before) / 2.
  Vec3 leave = ((a - before) * (1 / in) - (b - before) * (1 / (in + here)) + straight) * here;
  Vec3 arrive = (straight - (after - a) * (1 / (here + out)) + (after - b) * (1 / out)) * here;
  float t2 = t * t, t3 = t2 * t;
  return a * (2 * t3 - 3 * t2 + 1) + leave * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) + arrive * (t3 - t2);
}
Way::Way(const std::vector<Vec3>& points, bool even) : even_(even) {
  constexpr int kPieces = 20;   // between two points
  for (size_t i = 0; i + 1 < points.size(); ++i) {
    const Vec3 &a = points[i], &b = points[i + 1];
    // At the ends the missing neighbour is the other point mirrored, as if the way went straight
    // on.
    Vec3 before = i ? points[i - 1] : a * 2 - b, after = i + 2 < points.size() ? points[i + 2] : b * 2 - a;
    for (int k = 0; k < kPieces; ++k) points_.push_back(Curved(before, a, b, after, float(k) / kPieces, even));
  }
  // Each stretch leaves out its own end, which the next one begins with, so the last point is
  // added here. Three points make 41.
  if (!points.empty()) points_.push_back(points.back());
  for (size_t i = 0; i < points_.size(); ++i)
    lengths_.push_back(i ? lengths_.back() + (points_[i] - points_[i - 1]).Length() : 0);
}
float Way::Reached(float share) const {
  if (even_ || points_.size() < 2) return share * Length();
  // On an uneven way each stretch between given points takes the same share of time, however long
  // it is. With three points, share 0.5 gives 20, which is exactly the second point.
  float at = std::clamp(share, 0.f, 1.f) * (points_.size() - 1);
  size_t i = std::min<size_t>(at, points_.size() - 2);
  return lengths_[i] + (lengths_[i + 1] - lengths_[i]) * (at - i);
}
size_t Way::Before(float metres) const {
  auto after = std::upper_bound(lengths_.begin(), lengths_.end(), metres);
  // Stays within the pieces, so that i + 1 is valid for a way of two points or more. With lengths
  // 0, 2, 5, both 2 and 9 metres give piece 1, and -1 gives piece 0.
  return std::clamp<ptrdiff_t>(after - lengths_.begin() - 1, 0, std::max<ptrdiff_t>(points_.size() - 2, 0));
}
Vec3 Way::At(float metres) const {
  if (points_.size() < 2) return points_.empty() ? Vec3() : points_[0];
  size_t i = Before(metres);
  float length = lengths_[i + 1] - lengths_[i];
  float share = length > 0 ? std::clamp((metres - lengths_[i]) / length, 0.f, 1.f) : 0;
  return points_[i] + (points_[i + 1] - points_[i]) * share;
}
Vec3 Way::Heading(float metres) const {
  constexpr float kReach = 0.05f;   // to either side, so that the pieces don't show
  return (At(metres + kReach) - At(metres - kReach)).Normalized();
}

// ---- paths

std::string PathPoints::ToText() const {
  std::string text;
  for (auto& point : *this) text += (text.empty() ? "" : ", ") + WriteText(&point, ValueOf<Vec3>());
  return text;
}
bool PathPoints::FromText(std::string_view text, PathPoints& into) {
  // Cleared at once, so unlike with a Curve the old points are gone even if reading fails.
  into.clear();
  while (!text.empty()) {
    auto end = std::min(text.find(','), text.size());
    if (!ReadText(into.emplace_back(), text.substr(0, end))) return false;
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return true;
}

static std::vector<Path*> shown;
void Path::OnEnable() { shown.push_back(this); }
void Path::OnDisable() { std::erase(shown, this); }
Path* Path::Find(std::string_view called) {
  // Of several enabled paths with the same name, the one enabled first is found.
  for (Path* path : shown) if (path->called == called) return path;
  return nullptr;
}
std::vector<Vec3> Path::Points() const {
  Matrix place = object().ToWorld();
  std::vector<Vec3> there;
  for (auto& point : points) there.push_back(place * point);
  return there;
}

// ---- following

// Everything happens in the space of the object's parent, so that a mirrored one sees its runner face ahead.
static void Face(GameObject& o, Vec3 ahead, const Course& course) {
  if (course.level) ahead.y = 0;
  // Without a clear direction, such as straight up when level, the object keeps its rotation.
  if (ahead.Length() < 1e-5f) return;
  Quat wanted = Quat::Looking(ahead);
  // The rest of the turn shrinks exponentially, so the result doesn't hang on the frame rate.
  // After turn_seconds about 95% is done, as 1 - exp(-3) is 0.95.
  float share = course.turn_seconds > 0 ? 1 - std::exp(-3 * float(Clock::delta) / course.turn_seconds) : 1;
  o.SetRotation(share < 1 ? Quat::Between(o.placement().rotation, wanted, share) : wanted);
}
static void Lead(GameObject& o, const Way& way, float metres, const Course& course) {
  Matrix to_parent = o.parent()->ToWorld().Inverse();
  // Moved first, since the direction to course.face is measured from the new position.
  o.SetWorldPosition(way.At(metres));
  if (course.face) Face(o, to_parent.Direction(course.face->WorldPosition() - o.WorldPosition()), course);
  else if (course.face_ahead) Face(o, to_parent.Direction(way.Heading(metres)), course);
}
struct Follower {
  Ref<GameObject> object;
  double begins;
  Tween tween;
};
static std::vector<Follower> followers;
Tween Follow(GameObject& object, const Path& path, const Course& course, Timing timing) {
  auto points = path.Points();
  // The position at the time of the call, even when a delay follows.
  if (course.from_here) points.insert(points.begin(), object.WorldPosition());
  Way way(points, course.even);
  // A speed overrides the given seconds: 12 metres at 3 take 4 seconds.
  if (course.speed > 0) timing.seconds = way.Length() / course.speed;
  const double begins = Clock::scaled + timing.delay;
  std::erase_if(followers, [&](Follower& other) {
    // Only a follow without delay stops the object's others, and only those whose beginning has
    // come; ones queued for later stay. This runs before the new tween is made, so the new one is
    // not among them.
    if (timing.delay <= 0 && other.begins <= begins && other.object == Ref(&object)) other.tween.Stop();
    return !other.tween.running();
  });
  // The way is copied into the tween, so later changes to the path don't affect it.
  auto lead = [&object, way, course](float share) { Lead(object, way, way.Reached(share), course); };
  return followers.emplace_back(Follower{&object, begins, TweenShare(object, lead, std::move(timing))}).tween;
}

}  // namespace engine

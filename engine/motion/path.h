#pragma once
// Ways through the world, drawn as points in a scene file, and movements along them.
//
//   <Path called="RunUp" points="0 0 0, 2 0 3, 5 0 4"/>
//
//   Follow(player, *Path::Find("RunUp"), {.speed = 6}, {.ease = Ease::InOutSine});
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"
#include "engine/motion/tween.h"

namespace engine {

// A line through points, measured.
class Way {
 public:
  Way() = default;
  // Smooth between the points. Even: as fast everywhere; otherwise each piece between two points takes the same time, so
  // that points that lie close make it slow.
  explicit Way(const std::vector<Vec3>& points, bool even = true);
  float Length() const { return lengths_.empty() ? 0 : lengths_.back(); }
  float Reached(float share) const;                // how many metres after a share of the time
  Vec3 At(float metres) const;
  Vec3 Heading(float metres) const;                // of length 1; zero on a way without length

 private:
  size_t Before(float metres) const;
  bool even_ = true;
  std::vector<Vec3> points_;
  std::vector<float> lengths_;                     // from the start to each point
};

struct PathPoints : std::vector<Vec3> {
  using std::vector<Vec3>::vector;
  std::string ToText() const;   // "0 0 0, 2 0 3"
  static bool FromText(std::string_view text, PathPoints& into);
};

// Its points count from its object, which may be moved, turned and mirrored.
class Path : public Component {
 public:
  std::string called;
  PathPoints points;
  std::vector<Vec3> Points() const;                // in the world
  static Path* Find(std::string_view called);      // among those shown; or none
  void Describe(Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
};

struct Course {
  float speed = 0;             // metres a second; 0: the way takes the timing's seconds
  bool even = true;            // see Way
  bool from_here = false;      // begins where the object stands, and leads it to the first point
  bool face_ahead = true;      // turned to where it goes...
  Ref<GameObject> face;        // ...or to this
  float turn_seconds = 0;      // how long it takes to turn round
  bool level = true;           // turns about the y axis alone
};

// The way is measured at once: what moves the path later doesn't matter. Its object may stand in another mirrored place.
// Whoever follows a way leaves the one before; a way with a delay lets it come to its end.
Tween Follow(GameObject& object, const Path& path, const Course& course, Timing timing = {});

}  // namespace engine

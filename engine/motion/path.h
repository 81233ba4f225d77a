#pragma once
// Ways through the world, drawn as points in a scene file, and movements along them.
//
//   <Path called="RunUp"> <point at="0 0 0"/> <point at="2 0 3"/> <point at="5 0 4"/> </Path>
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
  explicit Way(const std::vector<Vec3>& points);   // smooth between them
  float Length() const { return lengths_.empty() ? 0 : lengths_.back(); }
  Vec3 At(float metres) const;
  Vec3 Heading(float metres) const;                // of length 1; zero on a way without length

 private:
  size_t Before(float metres) const;
  std::vector<Vec3> points_;
  std::vector<float> lengths_;                     // from the start to each point
};

struct PathPoint {
  Vec3 at;
  FIELDS(at)
};

// Its points count from its object, which may be moved, turned and mirrored.
class Path : public Component {
 public:
  std::string called;
  std::vector<PathPoint> point;
  std::vector<Vec3> Points() const;                // in the world
  static Path* Find(std::string_view called);      // among those shown; or none
  void Describe(Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
};

struct Course {
  float speed = 0;             // metres a second; 0: the way takes the timing's seconds
  bool from_here = false;      // begins where the object stands, and leads it to the first point
  bool face_ahead = true;      // turned to where it goes...
  Ref<GameObject> face;        // ...or to this
  float turn_seconds = 0;      // how long it takes to turn round
  bool level = true;           // turns about the y axis alone
};

// The way is measured at once: what moves the path later doesn't matter. Its object may stand in another mirrored place.
Tween Follow(GameObject& object, const Path& path, const Course& course, Timing timing = {});

}  // namespace engine

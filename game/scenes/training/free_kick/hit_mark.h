#pragma once
// Shows after a kick where the ball came through the goal's plane: a ring for a hit, a cross for a miss.
#include "engine/core/component.h"
#include "engine/motion/path.h"

namespace game::FreeKick {

class HitMark : public engine::Component {
 public:
  void Reset();
  void Follow(const engine::Vec3& ball);   // each fixed frame; it stays where the ball crosses the plane
  void Show(bool is_hit);                  // nothing, if it never did
  float e_PlaneX = 52.3f;
  engine::Ref<engine::GameObject> hit, miss;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Vec3 before_;
  bool m_pinned = false;
};

// A line through these points, for marks on the goal.
class Drawing : public engine::Component {
 public:
  engine::PathPoints points;
  bool is_ring = false;                    // of this radius instead
  float radius = 0.3f;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
};

}  // namespace game::FreeKick

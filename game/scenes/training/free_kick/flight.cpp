#include "game/scenes/training/free_kick/flight.h"

#include <cmath>

#include "engine/core/world.h"

namespace game::FreeKick {

using engine::Vec3;

static constexpr float kFrame = engine::World::kFixedSeconds, kGravity = 9.81f;

Flight Flight::Of(const engine::RigidBody& ball, const Vec3& from) {
  return {.at = from, .mass = ball.mass, .drag = ball.drag, .spin_drag = ball.spin_drag, .curl = ball.curl};
}

void Flight::Pass() {
  velocity += engine::Cross(spin, velocity) * (curl * kFrame / mass);
  velocity = velocity * std::pow(1 - drag, kFrame);
  spin = spin * std::pow(1 - spin_drag, kFrame);
  velocity.y -= kGravity * kFrame;
  at += velocity * kFrame;
}
double Flight::Reach(float x) {
  constexpr double kLongest = 4;
  double seconds = 0;
  for (Vec3 before = at; at.x < x && seconds < kLongest; before = at, seconds += kFrame) {
    Pass();
    if (at.x < x) continue;
    const float share = (x - before.x) / (at.x - before.x);
    at = before + (at - before) * share;
    return seconds + share * kFrame;
  }
  return seconds;
}

// Whatever carries it away from the point is added to the aim, until it hits.
Flight Flight::Through(Flight flight, const Vec3& point, float speed, float spin) {
  Vec3 aim = point;
  for (int i = 0; i < 6; ++i) {
    flight.velocity = (aim - flight.at).Normalized() * speed;
    flight.spin = {0, spin, 0};
    Flight tried = flight;
    tried.Reach(point.x);
    aim += point - tried.at;
    aim.x = point.x;
  }
  return flight;
}

}  // namespace game::FreeKick

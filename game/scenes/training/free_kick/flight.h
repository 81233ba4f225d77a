#pragma once
// How a ball flies that nobody touches: by gravity, air and its own spin, in the fixed frames in which physics moves the real
// one. Kicks are aimed with it, and keepers read it.
#include "engine/core/math.h"
#include "engine/physics/rigid_body.h"

namespace game::FreeKick {

struct Flight {
  engine::Vec3 at, velocity, spin;
  float mass = 0.43f, drag = 0, spin_drag = 0, curl = 0;

  // As this body would fly from here.
  static Flight Of(const engine::RigidBody& ball, const engine::Vec3& from);
  // The same, kicked so that it comes through a point, however it spins on the way.
  static Flight Through(Flight flight, const engine::Vec3& point, float speed, float spin);

  void Pass();                  // one fixed frame
  double Reach(float x);        // until it is that far up the pitch; how long it took. Gives up after some seconds
};

}  // namespace game::FreeKick

#pragma once
// Makes its object one that moves, with all colliders on it and below it.
//
//   <Object name="Ball"><Collider shape="Sphere" radius="0.11"/><RigidBody free="true" mass="0.43"/></Object>
//   ball.Push({4, 3, 18});
//
// A free one flies, bounces, rolls and spins by itself; its object has one Collider, a Sphere or another shape. Others go
// where code, tweens and motions lead them. Setting a free one's position puts it there.
#include "engine/core/object.h"

class btRigidBody;

namespace engine {

class Collider;

class RigidBody : public Component {
 public:
  bool free = false;
  bool falls = true;
  float mass = 1;
  float drag = 0.1f, spin_drag = 0.3f;     // share of the speed that air takes each second
  float roll = 0.02f;                      // how much the ground slows a rolling ball
  float curl = 0;                          // how much spin bends the way through the air: 0.005 for a football

  // Of a free one, metres and turns (in radians) a second, in the world.
  Vec3 Velocity() const;
  void SetVelocity(const Vec3& velocity);
  Vec3 Spin() const;
  void SetSpin(const Vec3& spin);
  void Push(const Vec3& impulse);          // at once
  void Force(const Vec3& force);           // for one fixed frame
  void Describe(Fields& fields) override;

 private:
  friend class Simulation;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;
  btRigidBody* Free() const;               // none: it isn't
  Vec3 before_, now_, shown_;              // where it was at the last two fixed frames, and where its object was put
  bool flies_ = false;                     // those three are known
};

}  // namespace engine

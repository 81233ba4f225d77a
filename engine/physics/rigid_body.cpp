#include "engine/physics/rigid_body.h"

#include <btBulletDynamicsCommon.h>

#include "engine/core/component.h"
#include "engine/physics/simulation.h"

namespace engine {

COMPONENT(RigidBody, Component, free, falls, mass, drag, spin_drag, roll, curl)

// What it moves may meet others from now on, or no longer.
static void RefreshBelow(GameObject& o) {
  for (auto* collider : o.AllBelow<Collider>()) collider->Refresh();
}
void RigidBody::OnEnable() { RefreshBelow(object()); }
void RigidBody::OnDisable() { RefreshBelow(object()); }

// Between two fixed frames a free one is shown on its way.
void RigidBody::OnFrame() {
  if (!flies_ || !Free() || (object().WorldPosition() - shown_).Length() > 1e-4f) return;   // or somebody has moved it
  object().SetWorldPosition(before_ + (now_ - before_) * (Clock::since_fixed / World::kFixedSeconds));
  shown_ = object().WorldPosition();
}

btRigidBody* RigidBody::Free() const { return Simulation::FreeBody(*this); }
static Vec3 From(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
static btVector3 To(const Vec3& v) { return {v.x, v.y, v.z}; }
Vec3 RigidBody::Velocity() const { return Free() ? From(Free()->getLinearVelocity()) : Vec3(); }
Vec3 RigidBody::Spin() const { return Free() ? From(Free()->getAngularVelocity()) : Vec3(); }
void RigidBody::SetVelocity(const Vec3& velocity) {
  if (auto* body = Free()) body->setLinearVelocity(To(velocity));
}
void RigidBody::SetSpin(const Vec3& spin) {
  if (auto* body = Free()) body->setAngularVelocity(To(spin));
}
void RigidBody::Push(const Vec3& impulse) {
  if (auto* body = Free()) body->applyCentralImpulse(To(impulse));
}
void RigidBody::Force(const Vec3& force) {
  if (auto* body = Free()) body->applyCentralForce(To(force));
}

}  // namespace engine

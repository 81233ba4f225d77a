/*
 * Puts a collider into the shared simulation while it is shown, and finds the nearest active body
 * that moves it.
 */
#include "engine/physics/collider.h"

#include "engine/core/component.h"
#include "engine/physics/simulation.h"

namespace engine {

COMPONENT(Collider, Component, shape, center, size, radius, height, trigger, touches, bounce, friction)

void Collider::OnEnable() { Simulation::Now().Add(*this); }
void Collider::OnDisable() { Simulation::Now().Remove(*this); }
void Collider::Refresh() {
  if (active()) Simulation::Now().Refresh(*this);
}
RigidBody* Collider::Mover() const {
  // An inactive one doesn't end the search: an active one further up still counts.
  for (auto* o = &object(); o; o = o->parent())
    if (auto* mover = o->Get<RigidBody>(); mover && mover->active()) return mover;
  return nullptr;
}

}  // namespace engine

/*
 * Runs one Bullet world for the enabled colliders and carries places between it and their objects.
 * Step, hooked in after the fixed frames, brings the objects' places in, adds curl, lets Bullet
 * move on, gathers touches, writes free bodies back to their objects and then tells listeners.
 * colliders_ holds what is in the world, met_ the pairs that touch; Add, Remove and Refresh keep
 * both in line with the bodies. A free body leads its object; others are kinematic and follow
 * theirs.
 */
#include "engine/physics/simulation.h"

#include <btBulletDynamicsCommon.h>

#include "engine/core/log.h"
#include "engine/core/world.h"

namespace engine {

static btVector3 To(const Vec3& v) { return {v.x, v.y, v.z}; }
static Vec3 From(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

// ---- what can meet

static Collider& ColliderOf(const btCollisionObject* body) { return *static_cast<Collider*>(body->getUserPointer()); }
static bool Notice(const Collider& a, const Collider& b) { return a.touches.Has(b.object().layer()); }

struct Meeting : btOverlapFilterCallback {
  // Bullet asks when two bounding boxes begin to overlap and keeps the pair while they do. A later
  // change of layer or mover therefore counts only once the body is put in anew, which Refresh
  // does. Two things that no RigidBody moves don't meet, nor do two colliders of the same mover.
  bool needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const override {
    auto* a = static_cast<btCollisionObject*>(first->m_clientObject);
    auto* b = static_cast<btCollisionObject*>(second->m_clientObject);
    Collider &own = ColliderOf(a), &other = ColliderOf(b);
    RigidBody *mover = own.Mover(), *other_mover = other.Mover();
    return (mover || other_mover) && mover != other_mover && Notice(own, other) && Notice(other, own);
  }
};

struct Simulation::Parts {
  btDefaultCollisionConfiguration settings;
  btCollisionDispatcher dispatcher{&settings};
  btDbvtBroadphase pairs;
  btSequentialImpulseConstraintSolver solver;
  btDiscreteDynamicsWorld world{&dispatcher, &pairs, &solver, &settings};
  Meeting meeting;
};

Simulation& Simulation::Now() {
  static auto* simulation = new Simulation;   // outlives every object
  return *simulation;
}
Simulation::Simulation() : parts_(new Parts, [](Parts* parts) { delete parts; }) {
  parts_->world.setGravity({0, -9.81f, 0});
  parts_->pairs.getOverlappingPairCache()->setOverlapFilterCallback(&parts_->meeting);
  World::AfterFixedFrames([] { Now().Step(); });
}

// ---- shapes

static float Largest(const Vec3& v) { return std::max({v.x, v.y, v.z}); }
// Bullet wants half the edges of a box, and for a capsule the length between the centres of its
// round ends: height 2 and radius 0.5 at scale 1 give 2 - 2 * 0.5 = 1. A capsule too low for its
// radius gets 0 there, which leaves a ball.
static btCollisionShape* MakeForm(const Collider& c, const Vec3& scale) {
  if (c.shape == Collider::Shape::Sphere) return new btSphereShape(c.radius * Largest(scale));
  if (c.shape == Collider::Shape::Box) return new btBoxShape(To(c.size * scale * 0.5f));
  float radius = c.radius * std::max(scale.x, scale.z);
  return new btCapsuleShape(radius, std::max(c.height * scale.y - 2 * radius, 0.f));
}
// Boxes, spheres and capsules look the same in a mirror: one axis turned round makes it a place without one.
struct Stand {
  Matrix place;
  Vec3 scale;
  Quat turn;
  bool mirrored;
  explicit Stand(const Matrix& m) : place(m) {
    Vec3 x = m.Direction({1, 0, 0}), y = m.Direction({0, 1, 0}), z = m.Direction({0, 0, 1});
    scale = {x.Length(), y.Length(), z.Length()};
    // Below zero when an odd number of axes is turned round: scale (-1, 1, 1) gives x = (-1, 0,
    // 0), Cross(y, z) = (1, 0, 0) and so -1. The turn comes from z and y alone, so x is the axis
    // that is put right.
    mirrored = Dot(x, Cross(y, z)) < 0;
    turn = Quat::Looking(z, y);
  }
};
static btTransform PlaceOf(const Collider& c, const Stand& stand) {
  return btTransform(btQuaternion(stand.turn.x, stand.turn.y, stand.turn.z, stand.turn.w), To(stand.place * c.center));
}

// An earlier body must be gone by now, as it would still point to the form replaced here; Refresh
// calls Remove first.
void Simulation::Add(Collider& c) {
  Stand stand(c.object().ToWorld());
  c.scale_ = stand.scale;
  c.layer_ = c.object().layer();
  c.form_ = {MakeForm(c, stand.scale), [](btCollisionShape* form) { delete form; }};
  RigidBody* mover = c.Get<RigidBody>();
  bool free = mover && mover->active() && mover->free && !c.trigger;
  btVector3 inertia{0, 0, 0};
  if (free) c.form_->calculateLocalInertia(mover->mass, inertia);
  btRigidBody::btRigidBodyConstructionInfo info(free ? mover->mass : 0, nullptr, c.form_.get(), inertia);
  info.m_startWorldTransform = PlaceOf(c, stand);
  info.m_restitution = c.bounce;
  info.m_friction = c.friction;
  if (free) info.m_linearDamping = mover->drag, info.m_angularDamping = mover->spin_drag, info.m_rollingFriction = mover->roll;
  c.body_ = {new btRigidBody(info), [](btRigidBody* body) { delete body; }};
  btRigidBody& body = *c.body_;
  // Before addRigidBody, which may already ask Meeting about overlaps, and that finds the Collider
  // through this pointer.
  body.setUserPointer(&c);
  // A sleeping body wouldn't wake for a new velocity or impulse, and two sleeping ones aren't
  // tested against each other.
  body.setActivationState(DISABLE_DEACTIVATION);
  int flags = body.getCollisionFlags();
  // Mass 0 made it static. As a kinematic one it follows its object, and Bullet works out its
  // speed from the places it is given.
  if (!free) flags = (flags & ~btCollisionObject::CF_STATIC_OBJECT) | btCollisionObject::CF_KINEMATIC_OBJECT;
  if (c.trigger) flags |= btCollisionObject::CF_NO_CONTACT_RESPONSE;
  body.setCollisionFlags(flags);
  if (free) {   // a fast ball doesn't pass through a post
    float reach = c.shape == Collider::Shape::Sphere ? c.radius * Largest(stand.scale) : Largest(c.size * stand.scale) / 2;
    body.setCcdMotionThreshold(reach);
    body.setCcdSweptSphereRadius(reach * 0.8f);
  }
  parts_->world.addRigidBody(&body, 1, -1);
  // Only after addRigidBody, which gives the body the world's gravity.
  if (free && !mover->falls) body.setGravity({0, 0, 0});
  if (free) mover->flies_ = false;
  colliders_.push_back(&c);
}
void Simulation::Remove(Collider& c) {
  if (!c.body_) return;
  parts_->world.removeRigidBody(c.body_.get());
  c.body_.reset();
  std::erase(colliders_, &c);
  // These go without an end being told.
  std::erase_if(met_, [&](Met& met) { return met.contact.own == Ref(&c) || met.contact.other == Ref(&c); });
}
// Whom it touches stays known, and what flies flies on.
void Simulation::Refresh(Collider& c) {
  // Kept aside because Remove forgets the pairs of this collider. If one no longer touches, the
  // next Step finds that out and tells its end.
  auto met = met_;
  const bool flew = !c.body_->isKinematicObject();
  const btVector3 velocity = c.body_->getLinearVelocity(), spin = c.body_->getAngularVelocity();
  Remove(c);
  Add(c);
  met_ = std::move(met);
  if (!flew || c.body_->isKinematicObject()) return;
  c.body_->setLinearVelocity(velocity);
  c.body_->setAngularVelocity(spin);
}
// None for a mover that isn't free, has no collider in the world, or whose collider is a volume,
// since Add makes that kinematic.
btRigidBody* Simulation::FreeBody(const RigidBody& mover) {
  Collider* collider = mover.free ? mover.Get<Collider>() : nullptr;
  return collider && collider->body_ && !collider->body_->isKinematicObject() ? collider->body_.get() : nullptr;
}

// ---- time

void Simulation::Place(Collider& c) {
  Stand stand(c.object().ToWorld());
  // The form was made for one scale, so a new scale needs a new form; Add then puts it in place as
  // well.
  if ((stand.scale - c.scale_).Length() > 0.001f * Largest(c.scale_)) return Refresh(c);
  btTransform to = PlaceOf(c, stand);
  constexpr float kFurthest = 1;   // in a fixed frame; beyond that it hasn't moved there, but was put there
  // A kinematic body's speed comes from its last two places. Moved 0.3 metres in a frame, it
  // pushes what it meets; put 5 metres away, it would hurl it off, so both places are set the same
  // and the speed is 0.
  bool put = !c.body_->isKinematicObject() || to.getOrigin().distance(c.body_->getWorldTransform().getOrigin()) > kFurthest;
  c.body_->setWorldTransform(to);
  if (put) c.body_->setInterpolationWorldTransform(to);   // else it gives what it hits its speed
}
void Simulation::PlaceAll() {
  // Over a copy, as Refresh takes the collider out of colliders_ and appends it again.
  for (Collider* c : std::vector(colliders_)) {
    if (c->layer_ != c->object().layer()) Refresh(*c);
    RigidBody* mover = c->body_->isKinematicObject() ? nullptr : c->Get<RigidBody>();
    if (!mover) Place(*c);
    else if (!mover->flies_ || (c->object().WorldPosition() - mover->shown_).Length() > 1e-4f) {   // somebody has put it there
      Place(*c);
      // With all three the same, OnFrame has no way to show and leaves it here until a step has
      // moved it.
      mover->before_ = mover->now_ = mover->shown_ = c->object().WorldPosition();
      mover->flies_ = true;
    }
  }
}
// The push is at right angles to both spin and flight. Spin (0, 10, 0) and velocity (0, 0, 20)
// cross to (200, 0, 0); with curl 0.005 that is a force of 1 along x, times the seconds.
void Simulation::Curl(double seconds) {
  for (Collider* c : colliders_) {
    RigidBody* mover = c->body_->isKinematicObject() ? nullptr : c->Get<RigidBody>();
    if (mover && mover->curl != 0)
      c->body_->applyCentralImpulse(c->body_->getAngularVelocity().cross(c->body_->getLinearVelocity()) * mover->curl * seconds);
  }
}
void Simulation::Step() {
  if (colliders_.empty()) return;
  PlaceAll();
  Curl(World::kFixedSeconds);
  // With 0 substeps Bullet takes one step of exactly this length instead of saving up time for its
  // own.
  parts_->world.stepSimulation(World::kFixedSeconds, 0);
  FindContacts();
  TakePlaces();
  TellContacts();
}

// What is turned in a mirrored place is turned the other way there.
static Quat TurnBelow(const GameObject& o, const btQuaternion& turn) {
  Stand above(o.parent()->ToWorld());
  Quat local = above.turn.Inverse() * Quat{turn.x(), turn.y(), turn.z(), turn.w()};
  // Mirrored along x, a turn about x stays and those about y and z reverse: 30 degrees about y
  // become -30.
  return above.mirrored ? Quat{local.x, -local.y, -local.z, local.w} : local;
}
void Simulation::TakePlaces() {
  for (Collider* c : colliders_) {
    RigidBody* mover = c->body_->isKinematicObject() ? nullptr : c->Get<RigidBody>();
    if (!mover) continue;
    const btTransform& place = c->body_->getWorldTransform();
    GameObject& o = c->object();
    // Before the place, since the way from the object to the collider's center turns with it.
    o.SetRotation(TurnBelow(o, place.getRotation()));
    mover->before_ = mover->now_;
    // The body's origin is the collider's center: with center (0, 1, 0), no turn and scale 1, a
    // body at (3, 5, 0) puts the object at (3, 4, 0).
    mover->now_ = From(place.getOrigin()) - o.ToWorld().Direction(c->center);
    o.SetWorldPosition(mover->now_);
    // Read back, so that rounding on the way through the parents doesn't look as if somebody had
    // moved it.
    mover->shown_ = o.WorldPosition();
  }
}

// ---- touches

void Simulation::FindContacts() {
  for (Met& met : met_) met.still = false;
  for (int i = 0; i < parts_->dispatcher.getNumManifolds(); ++i) {
    btPersistentManifold& meeting = *parts_->dispatcher.getManifoldByIndexInternal(i);
    int nearest = -1;
    float push = 0;
    for (int k = 0; k < meeting.getNumContacts(); ++k) {
      // Bullet also keeps points that are still a little apart; those don't count as touching.
      if (meeting.getContactPoint(k).getDistance() > 0) continue;
      if (nearest < 0 || meeting.getContactPoint(k).getDistance() < meeting.getContactPoint(nearest).getDistance()) nearest = k;
      push += meeting.getContactPoint(k).getAppliedImpulse();
    }
    if (nearest < 0) continue;
    Collider &a = ColliderOf(meeting.getBody0()), &b = ColliderOf(meeting.getBody1());
    auto same = [&](Met& met) {
      return (met.contact.own == Ref(&a) && met.contact.other == Ref(&b)) || (met.contact.own == Ref(&b) && met.contact.other == Ref(&a));
    };
    auto known = std::find_if(met_.begin(), met_.end(), same);
    // The place and push of a contact stay those of the frame in which it began.
    if (known != met_.end()) known->still = true;
    else met_.push_back({{&a, &b, true, !a.trigger && !b.trigger, From(meeting.getContactPoint(nearest).getPositionWorldOnB()), push}});
  }
}
// Listeners may destroy what they like, and more: each is told from a copy.
void Simulation::TellContacts() {
  std::vector<Contact> news;
  for (Met& met : met_) {
    if (!met.still) met.contact.begins = false;
    else if (!met.contact.begins) continue;   // told before
    news.push_back(met.contact);
    met.contact.begins = false;
  }
  std::erase_if(met_, [](Met& met) { return !met.still; });
  for (Contact& contact : news) {
    Tell(contact);
    std::swap(contact.own, contact.other);
    Tell(contact);
  }
}
static void TellObject(GameObject& o, const Contact& contact) {
  std::vector<Ref<Component>> components;
  for (auto& c : o.components()) components.push_back(c.get());
  for (auto& c : components) {
    auto* listener = dynamic_cast<ContactListener*>(c.Get());
    // Asked anew before each, as the listener before may have destroyed a collider or switched off
    // this component.
    if (listener && c->active() && contact.own && contact.other) listener->OnContact(contact);
  }
}
void Simulation::Tell(const Contact& contact) {
  // An exception ends the telling for this side of this contact only; the other side and later
  // contacts still get theirs.
  try {
    if (!contact.own || !contact.other) return;
    Ref<GameObject> own = &contact.own->object();
    RigidBody* mover = contact.own->Mover();
    // None when the mover sits on the collider's own object, whose listeners would otherwise hear
    // it twice.
    Ref<GameObject> carrier = mover && &mover->object() != own.Get() ? &mover->object() : nullptr;
    // A copy, so that the callback may replace on_contact or destroy its collider while it runs.
    if (auto told = contact.own->on_contact) told(contact);
    if (own) TellObject(*own, contact);
    if (carrier) TellObject(*carrier, contact);
  } catch (const std::exception& e) {
    LogError("a touch", e.what());
  }
}

// ---- casting

struct AllHits : btCollisionWorld::ConvexResultCallback {
  std::vector<Hit> hits;
  Layers layers;
  explicit AllHits(Layers layers) : layers(layers) { m_collisionFilterGroup = m_collisionFilterMask = -1; }
  bool needsCollision(btBroadphaseProxy* proxy) const override {
    return layers.Has(ColliderOf(static_cast<btCollisionObject*>(proxy->m_clientObject)).object().layer());
  }
  btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool) override {
    hits.push_back({&ColliderOf(result.m_hitCollisionObject), result.m_hitFraction, From(result.m_hitPointLocal)});
    return 1;   // and those behind it
  }
};
std::vector<Hit> Simulation::Cast(const Vec3& from, const Vec3& to, float radius, Layers layers) {
  // Objects may have moved since the last step, so their bodies and then the bounding boxes are
  // brought up to date before the sweep.
  PlaceAll();
  parts_->world.updateAabbs();
  btSphereShape ball(radius);
  AllHits found(layers);
  btTransform start(btQuaternion::getIdentity(), To(from)), end(btQuaternion::getIdentity(), To(to));
  parts_->world.convexSweepTest(&ball, start, end, found);
  std::stable_sort(found.hits.begin(), found.hits.end(), [](auto& a, auto& b) { return a.share < b.share; });
  return std::move(found.hits);
}
std::vector<Hit> SphereCast(const Vec3& from, const Vec3& to, float radius, Layers layers) {
  return Simulation::Now().Cast(from, to, radius, layers);
}

}  // namespace engine

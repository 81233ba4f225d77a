#pragma once
// Shapes that touch each other: volumes that notice who comes in, solid things, spheres and capsules on a body's bones.
//
//   <Object name="Kick" at="30 1 0"><Collider size="2 2 2" trigger="true" touches="Ball"/><KickTrigger/></Object>
//
//   class KickTrigger : public engine::Component, public engine::ContactListener {
//     void OnContact(const engine::Contact& contact) override { Start(contact.other->object()); }
//
// Only what a RigidBody moves, or carries, touches anything. All of it happens in fixed frames, after their callbacks.
// Whoever stands in a volume when that is first shown counts as coming in. Places may be mirrored.
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/layers.h"
#include "engine/core/object.h"

class btCollisionShape;
class btRigidBody;

namespace engine {

class Collider;
class RigidBody;

struct Contact {
  Ref<Collider> own, other;
  bool begins = true;        // false: it has ended. Whoever is hidden goes without a word
  bool solid = true;         // false: one of them is a volume
  Vec3 at;                   // of a solid one
  float push = 0;            // how hard it was: mass times change of speed
};

// Components that are one hear of their own object's colliders, and those on a RigidBody also of what it carries.
class ContactListener {
 public:
  virtual void OnContact(const Contact& contact) = 0;

 protected:
  ~ContactListener() = default;
};

class Collider : public Component {
 public:
  enum class Shape { Box, Sphere, Capsule };
  Shape shape = Shape::Box;
  Vec3 center, size{1, 1, 1};      // of a box
  float radius = 0.5f, height = 2; // a capsule stands along y, its round ends included
  bool trigger = false;            // a volume, which stops nothing
  Layers touches;                  // that it notices; both must notice each other
  float bounce = 0.8f;             // how much speed both leave, multiplied
  float friction = 0.6f;
  std::function<void(const Contact&)> on_contact;   // besides the listeners; not in copies
  void Refresh();                  // after a change of the fields above while it is shown

  RigidBody* Mover() const;        // that moves it; or none
  void Describe(Fields& fields) override;

 private:
  friend class Simulation;
  void OnEnable() override;
  void OnDisable() override;
  std::unique_ptr<btCollisionShape, void (*)(btCollisionShape*)> form_{nullptr, nullptr};
  std::unique_ptr<btRigidBody, void (*)(btRigidBody*)> body_{nullptr, nullptr};
  Vec3 scale_;                     // for which the form was made,
  int layer_ = 0;                  // and on which layer others met it
};

// What a ball would meet on its way, the nearest first; volumes too.
struct Hit {
  Ref<Collider> collider;
  float share = 0;                 // of the way
  Vec3 at;
};
std::vector<Hit> SphereCast(const Vec3& from, const Vec3& to, float radius, Layers layers = {});

}  // namespace engine

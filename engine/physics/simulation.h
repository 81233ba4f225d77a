#pragma once
// For the colliders and bodies: the world that they share, in which time passes by fixed frames.
#include <memory>
#include <vector>

#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"

namespace engine {

class Simulation {
 public:
  static Simulation& Now();
  void Add(Collider& collider);
  void Remove(Collider& collider);
  void Refresh(Collider& collider);
  void Place(Collider& collider);                    // where its object stands
  std::vector<Hit> Cast(const Vec3& from, const Vec3& to, float radius, Layers layers);
  static btRigidBody* FreeBody(const RigidBody& mover);

 private:
  Simulation();
  void Step();
  void PlaceAll();
  void Curl(double seconds);
  void FindContacts();
  void TellContacts();
  void Tell(const Contact& contact);
  void TakePlaces();

  struct Parts;
  std::unique_ptr<Parts, void (*)(Parts*)> parts_;
  std::vector<Collider*> colliders_;
  struct Met {
    Contact contact;
    bool still = true;
  };
  std::vector<Met> met_;                             // who touches whom
};

}  // namespace engine

#pragma once
// For the Animator: moves the bones that it finds below an object, and leads them from one motion into the next.
#include <memory>
#include <vector>

#include "engine/core/object.h"
#include "engine/motion/motion.h"

namespace engine {

class Puppet {
 public:
  // What was shown before goes on beneath the new motion, at its own speed, for as long as Show names a share below 1.
  void Begin(std::shared_ptr<const Motion> motion, double speed_before);
  void Advance(double seconds);
  void Show(GameObject& above, const Motions& names, double time, float share);
  void Forget() { bones_.clear(); }   // looks for its bones anew

 private:
  void FindBones(GameObject& above, const Motions& names);
  void ReadBones(Pose& into) const;
  float LowestOf(const Pose& pose) const;
  std::vector<Ref<GameObject>> bones_;
  const Motions* names_ = nullptr;    // by which they were found
  struct Hinge {
    size_t above;                     // the bone that carries this one
    Vec3 at;                          // and where
  };
  std::vector<Hinge> hinges_;
  std::shared_ptr<const Motion> now_, before_;   // before: none after a mixture, which stands still
  double time_ = 0, time_before_ = 0, speed_before_ = 0;
  int begun_ = -1;                    // in this frame
  bool mixed_ = false;
  Pose pose_, pose_before_;
};

}  // namespace engine

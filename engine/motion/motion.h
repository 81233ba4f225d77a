#pragma once
// How bodies move: the turns of their bones over time, from .glb files. An Animator plays them: see clip.h.
//
//   const Motion* shot = Motions::Find("motions")->Named("DriveShotARight");
//   const Motion::Moment* kick = shot->When("kick");
//   Vec3 ball = player.ToWorld() * kick->ball;   // there the foot meets it, kick->at seconds after the start
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace engine {

// Where every bone stands in the one that carries it: all are turned, the first is moved as well.
struct Pose {
  Vec3 place;
  std::vector<Quat> turns;
};

struct Motion {
  struct Moment {   // what happens on the way: "step", "kick", "land", ...
    std::string name;
    double at = 0;
    bool has_ball = false;
    Vec3 ball;      // from where the body stands
  };
  std::string name;
  double length = 0;
  bool loops = false;
  std::vector<Moment> moments;   // in the order of time

  const Moment* When(std::string_view moment) const;   // the first of that name, or none
  void PoseAt(double time, Pose& into) const;

  // As many poses as fit evenly into the length, one bone after the other
  size_t bones = 0;
  std::vector<Vec3> places;
  std::vector<Quat> turns;
};

// All motions of one file, and the names of the bones that they turn.
struct Motions {
  std::vector<std::string> bones;
  std::vector<std::shared_ptr<const Motion>> all;
  const std::shared_ptr<const Motion>& Named(std::string_view name) const;   // empty when there is none

  // From content/bodies, by file name without its ending; stays in memory. None, and one line in the log, when it is
  // missing or broken.
  static const Motions* Find(const std::string& file);
};

}  // namespace engine

/*
 * Finds bones by name below an object, poses them after a motion and blends from what was shown
 * before. Begin makes the current motion the earlier one, Advance moves that one's time on, and
 * Show works out both poses, mixes them and sets the bones. Both poses and the hinges share the
 * order of the bone names.
 */
#include "engine/motion/puppet.h"

#include "engine/core/world.h"

namespace engine {

void Puppet::Begin(std::shared_ptr<const Motion> motion, double speed_before) {
  if (std::exchange(begun_, Clock::frame) == Clock::frame) {   // nobody has seen the one that began just before
    now_ = std::move(motion);
    return;
  }
  // One motion can't reproduce a mixture, so after an unfinished blend the bones' present state is
  // kept as a still pose to start from.
  before_ = mixed_ ? nullptr : now_;
  time_before_ = time_;
  speed_before_ = speed_before;
  if (!before_) ReadBones(pose_before_);
  now_ = std::move(motion);
}
void Puppet::Advance(double seconds) {
  if (!before_) return;
  time_before_ += seconds * speed_before_;
  // Rounding down also brings a time that runs backwards into the loop: with a length of 2, -0.5
  // becomes 1.5.
  if (before_->loops && before_->length > 0) time_before_ -= std::floor(time_before_ / before_->length) * before_->length;
}
void Puppet::ReadBones(Pose& into) const {
  into.turns.assign(bones_.size(), {});
  for (size_t i = 0; i < bones_.size(); ++i)
    if (const GameObject* bone = bones_[i].Get()) {
      into.turns[i] = bone->placement().rotation;
      if (i == 0) into.place = bone->placement().position;
    }
}
void Puppet::FindBones(GameObject& above, const Motions& names) {
  bones_.clear();
  GameObject* root = above.FindBelow(names.bones.empty() ? "" : names.bones[0]);
  if (!root) return;   // nobody is there yet
  // A bone that isn't found still takes its place in the list, or all later turns would go to the
  // wrong bones.
  for (auto& name : names.bones) bones_.push_back(name == root->name ? root : root->FindBelow(name));
  hinges_.assign(bones_.size(), {});
  for (size_t i = 1; i < bones_.size(); ++i) {
    if (!bones_[i]) continue;
    // Looks for the parent among earlier bones only, because LowestOf needs the carrier worked out
    // before what it carries. Without one there, the bone hangs on the root.
    auto before = bones_.begin() + i, carrier = std::find(bones_.begin(), before, bones_[i]->parent());
    hinges_[i] = {carrier == before ? 0 : size_t(carrier - bones_.begin()), bones_[i]->placement().position};
  }
  ReadBones(pose_before_);
}
// Adds up turns and places from the root outwards and returns the height of the lowest joint,
// without touching the objects.
float Puppet::LowestOf(const Pose& pose) const {
  static std::vector<Quat> turns;
  static std::vector<Vec3> places;
  turns = pose.turns;
  places.assign(pose.turns.size(), pose.place);
  float lowest = pose.place.y;
  for (size_t i = 1; i < turns.size(); ++i) {
    auto& [above, at] = hinges_[i];
    places[i] = places[above] + turns[above] * at;
    turns[i] = turns[above] * pose.turns[i];
    lowest = std::min(lowest, places[i].y);
  }
  return lowest;
}

void Puppet::Show(GameObject& above, const Motions& names, double time, float share) {
  if (!now_) return;
  time_ = time;
  if (std::exchange(names_, &names) != &names) {   // another file's motions may turn other bones
    // The earlier motion goes too, as its turns are numbered by the other file's bones.
    Forget();
    before_ = nullptr;
  }
  if (bones_.empty() || !bones_[0]) FindBones(above, names);
  if (bones_.size() != now_->bones) return;
  now_->PoseAt(time, pose_);
  mixed_ = share < 1;
  if (mixed_) {
    if (before_) before_->PoseAt(time_before_, pose_before_);
    // Eases the blend in and out: a share of 0.25 becomes about 0.16, while 0.5 stays.
    share = share * share * (3 - 2 * share);
    const float low = Lerp(LowestOf(pose_before_), LowestOf(pose_), share);
    pose_.place = pose_before_.place + (pose_.place - pose_before_.place) * share;
    for (size_t i = 0; i < bones_.size(); ++i) pose_.turns[i] = Quat::Between(pose_before_.turns[i], pose_.turns[i], share);
    // Mixed turns bend the legs in their own way, so the lowest joint strays from the mixed
    // height. If it should be at 0 and comes out at -0.1, the whole body is raised by 0.1.
    pose_.place.y += low - LowestOf(pose_);   // whoever gets up neither sinks into the ground nor floats
  }
  bones_[0]->SetPosition(pose_.place);
  for (size_t i = 0; i < bones_.size(); ++i)
    if (GameObject* bone = bones_[i].Get()) bone->SetRotation(pose_.turns[i]);
}

}  // namespace engine

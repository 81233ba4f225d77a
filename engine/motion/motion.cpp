/*
 * Loads the motions of bodies from .glb files and computes a body's pose at a given time.
 * MotionReader collects the node names first, then reads each animation against one growing list
 * of bones, so that a bone has the same index in all of them. A motion's turns lie in one flat
 * array, pose after pose. ReadTurns settles the signs of the quaternions while loading, and PoseAt
 * relies on this when it blends neighbouring poses.
 */
#include "engine/motion/motion.h"

#include <nlohmann/json.hpp>

#include "engine/render/glb.h"

namespace engine {

// Between neighbours on the shorter way, so that no sign needs a look.
static Quat Mixed(const Quat& a, const Quat& b, float share) {
  // A plain weighted sum, scaled back to length 1 because the sum of two different unit
  // quaternions comes out shorter.
  float rest = 1 - share;
  Quat q{a.x * rest + b.x * share, a.y * rest + b.y * share, a.z * rest + b.z * share, a.w * rest + b.w * share};
  float scale = 1 / std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
  return {q.x * scale, q.y * scale, q.z * scale, q.w * scale};
}
void Motion::PoseAt(double time, Pose& into) const {
  const size_t last = places.size() - 1;
  // The poses are taken as evenly spaced over the length. With 31 poses in 1.5 seconds, time 0.75
  // gives 15, and 0.76 gives 15.2: pose 15 with a fifth of pose 16. Times outside the length hold
  // the first or last pose.
  double at = length > 0 ? std::clamp(time / length, 0.0, 1.0) * last : 0;
  // At the very end both are the last pose, so nothing is read past it.
  size_t from = std::min(static_cast<size_t>(at), last), to = std::min(from + 1, last);
  float share = at - from;
  into.place = places[from] + (places[to] - places[from]) * share;
  into.turns.resize(bones);
  const Quat *a = &turns[from * bones], *b = &turns[to * bones];
  for (size_t i = 0; i < bones; ++i) into.turns[i] = Mixed(a[i], b[i], share);
}
const Motion::Moment* Motion::When(std::string_view moment) const {
  for (auto& one : moments) if (one.name == moment) return &one;
  return nullptr;
}
const std::shared_ptr<const Motion>& Motions::Named(std::string_view name) const {
  // Static, because the function returns a reference that must stay valid when no name matches.
  static const std::shared_ptr<const Motion> none;
  for (auto& motion : all) if (motion->name == name) return motion;
  return none;
}

class MotionReader {
 public:
  explicit MotionReader(std::string_view file) : glb_(file) {}
  Motions Read() {
    Motions motions;
    // Kept in the order of the nodes, as channels name their target by its index.
    for (auto& node : glb_.List("nodes")) names_.push_back(node.value("name", ""));
    for (auto& animation : glb_.List("animations")) motions.all.push_back(ReadMotion(animation, motions.bones));
    // Checked only when all are read: a motion's count is the size of the list when it was read,
    // so a bone that first turns up in a later motion makes the earlier ones fail here.
    for (auto& motion : motions.all)
      if (motion->bones == 0 || motion->bones < motions.bones.size()) throw std::runtime_error(motion->name + " turns too few bones");
    return motions;
  }

 private:
  // Every motion turns the same bones; the first of them is moved as well.
  std::shared_ptr<const Motion> ReadMotion(const Glb::Json& json, std::vector<std::string>& bones) {
    auto motion = std::make_shared<Motion>();
    motion->name = json.at("name");
    size_t poses = 1;
    for (auto& sampler : json.at("samplers")) {
      auto times = glb_.Numbers<float>(sampler.at("input"), 1);
      if (times.empty()) throw std::runtime_error(motion->name + " is empty");
      // Samplers may differ in their number of times; the longest list sets the number of poses,
      // and the latest end sets the length.
      poses = std::max(poses, times.size());
      motion->length = std::max<double>(motion->length, times.back());
    }
    motion->places.resize(poses);
    std::vector<std::vector<Quat>> turns(bones.size());
    for (auto& channel : json.at("channels")) {
      const std::string& bone = names_.at(channel.at("target").at("node"));
      int values = json.at("samplers").at(channel.at("sampler").get<int>()).at("output");
      if (channel.at("target").at("path") == "rotation") {
        size_t number = std::find(bones.begin(), bones.end(), bone) - bones.begin();
        if (number == bones.size()) bones.push_back(bone);
        turns.resize(bones.size());
        turns[number] = ReadTurns(values, poses);
      } else if (channel.at("target").at("path") == "translation") {
        auto numbers = glb_.Numbers<float>(values, 3);
        // A single position serves all poses; otherwise there must be one for each pose, or at()
        // throws.
        for (size_t i = 0; i < poses; ++i) motion->places[i] = Mirrored(&numbers.at(numbers.size() == 3 ? 0 : i * 3));
      }
    }
    motion->bones = bones.size();
    motion->turns.resize(poses * bones.size());
    // Bones known from earlier motions but without a rotation here get a default Quat in every
    // pose. Pose i, bone b is at i * bones + b, the layout that PoseAt reads.
    for (size_t b = 0; b < bones.size(); ++b)
      for (size_t i = 0; i < poses; ++i) motion->turns[i * bones.size() + b] = turns[b].empty() ? Quat() : turns[b][i];
    ReadExtras(json.value("extras", Glb::Json::object()), *motion);
    return motion;
  }
  // A bone that stands still has one turn only.
  std::vector<Quat> ReadTurns(int accessor, size_t poses) {
    auto numbers = glb_.Numbers<float>(accessor, 4);
    if (numbers.size() != 4 && numbers.size() != poses * 4) throw std::runtime_error("a bone has an uneven list");
    std::vector<Quat> turns(poses);
    for (size_t i = 0; i < poses; ++i) {
      Quat q = MirroredTurn(&numbers[numbers.size() == 4 ? 0 : i * 4]);
      // q and -q are the same rotation. A negative dot product with the turn before, already
      // settled itself, means that blending would go the long way round, so the sign is flipped.
      const Quat& last = turns[i ? i - 1 : 0];
      bool longer = i && q.x * last.x + q.y * last.y + q.z * last.z + q.w * last.w < 0;
      turns[i] = longer ? Quat{-q.x, -q.y, -q.z, -q.w} : q;
    }
    return turns;
  }
  static void ReadExtras(const Glb::Json& extras, Motion& motion) {
    motion.loops = extras.value("loops", false);
    for (auto& event : extras.value("events", Glb::Json::array())) {
      Motion::Moment& moment = motion.moments.emplace_back(event.at("name"), event.at("time"));
      auto ball = event.value("ball", std::vector<float>());
      moment.has_ball = ball.size() == 3;
      if (moment.has_ball) moment.ball = Mirrored(ball.data());
    }
    // PoseAt doesn't need this order, but When does: it returns the first match, which is thus the
    // earliest. Moments of equal time keep the file's order.
    std::stable_sort(motion.moments.begin(), motion.moments.end(), [](auto& a, auto& b) { return a.at < b.at; });
  }

  Glb glb_;
  std::vector<std::string> names_;
};

const Motions* Motions::Find(const std::string& file) { return FindBodies<MotionReader>(file); }

}  // namespace engine

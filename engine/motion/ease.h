#pragma once
// How a movement gets from its start to its end: the usual easings, and curves drawn by keys.
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class Ease {
  Linear,
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InQuint, OutQuint, InOutQuint,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InBack, OutBack, InOutBack,
  InElastic, OutElastic, InOutElastic,
  InBounce, OutBounce, InOutBounce,
  Spring,
  Hold,   // stays at the start and jumps at the end
};

// The eased share of a movement after the share `t` of its time. The plain equations: the three Expo are 1/1024 off at
// their ends.
float Eased(Ease ease, float t);

// Keys are written "0: 1; 0.4 OutQuad: 1.2; 1: 1": when, how it is reached, the value there.
struct KeyText {
  double at = 0;
  Ease ease = Ease::Linear;
  std::string_view value;
};
std::vector<KeyText> SplitKeys(std::string_view text);   // throws std::runtime_error that says what is wrong

// Where `at` lies between two keys.
struct KeySpan {
  size_t from, to;
  float share;
};
template <class Key> KeySpan FindKeys(const std::vector<Key>& keys, double at) {
  if (at <= keys.front().at) return {0, 0, 0};
  for (size_t i = 1; i < keys.size(); ++i)
    if (at < keys[i].at) {
      double span = keys[i].at - keys[i - 1].at;
      return {i - 1, i, Eased(keys[i].ease, (at - keys[i - 1].at) / span)};
    }
  return {keys.size() - 1, keys.size() - 1, 0};
}

// A number that changes over time; may be a described field.
class Curve {
 public:
  struct Key {
    double at = 0;
    Ease ease = Ease::Linear;
    float value = 0;
    bool operator==(const Key&) const = default;
  };
  Curve() = default;
  explicit Curve(std::vector<Key> keys) : keys_(std::move(keys)) {}   // in the order of time
  bool empty() const { return keys_.empty(); }
  float At(double at) const;   // before the first key and after the last, their values
  std::string ToText() const;
  static bool FromText(std::string_view text, Curve& into);
  bool operator==(const Curve&) const = default;

 private:
  std::vector<Key> keys_;
};

}  // namespace engine

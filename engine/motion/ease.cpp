/*
 * Maps a share of time to an eased share of movement, and reads, writes and samples curves made of
 * keys. Eased derives the In, Out and InOut forms of a family from its In equation in EaseIn;
 * Linear, Spring and Hold stand apart. Key text goes through SplitKeys, which throws on a bad key
 * or order, and Curve::FromText turns that into false. Curve::At depends on that order when it
 * looks for the two keys around a time.
 */
#include "engine/motion/ease.h"

#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/math.h"

namespace engine {

static constexpr float kPi = 3.14159265358979f;

// Four parabolas with their low points at 0, 0.75, 0.9375 and 0.984375. As 7.5625 is 2.75 squared,
// each reaches 1 just where the next begins.
static float Bounce(float t) {
  if (t < 1 / 2.75f) return 7.5625f * t * t;
  if (t < 2 / 2.75f) return t -= 1.5f / 2.75f, 7.5625f * t * t + 0.75f;
  if (t < 2.5f / 2.75f) return t -= 2.25f / 2.75f, 7.5625f * t * t + 0.9375f;
  return t -= 2.625f / 2.75f, 7.5625f * t * t + 0.984375f;
}
static float Elastic(float t) {
  // The ends are pinned, since the equation itself gives about -0.0005 at 0.
  if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
  constexpr float period = 0.3f;
  return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * kPi / period);
}
static float Spring(float t) {
  // Beyond 1 the power below would get a negative base and return NaN.
  t = std::clamp(t, 0.f, 1.f);
  return (std::sin(t * kPi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));
}

// The way in; the way out is the same seen from the end.
static float EaseIn(Ease family, float t, float overshoot) {
  switch (family) {
    case Ease::InSine: return 1 - std::cos(t * kPi / 2);
    case Ease::InQuad: return t * t;
    case Ease::InCubic: return t * t * t;
    case Ease::InQuart: return t * t * t * t;
    case Ease::InQuint: return t * t * t * t * t;
    case Ease::InExpo: return std::exp2(10 * (t - 1));
    case Ease::InCirc: return 1 - std::sqrt(std::max(0.f, 1 - t * t));
    // Below 0 until t passes overshoot / (overshoot + 1), about 0.63 for 1.70158.
    case Ease::InBack: return t * t * ((overshoot + 1) * t - overshoot);
    case Ease::InElastic: return Elastic(t);
    case Ease::InBounce: return 1 - Bounce(1 - t);
    default: return t;
  }
}
float Eased(Ease ease, float t) {
  if (ease == Ease::Linear) return t;
  if (ease == Ease::Spring) return Spring(t);
  if (ease == Ease::Hold) return t < 1 ? 0 : 1;
  constexpr float overshoot = 1.70158f;
  // Relies on the enum listing In, Out, InOut for each family right after Linear. InOutCubic is 9:
  // number 8, way 2, family 7, which is InCubic.
  int number = static_cast<int>(ease) - 1, way = number % 3;
  Ease family = static_cast<Ease>(number - way + 1);
  if (way == 0) return EaseIn(family, t, overshoot);
  if (way == 1) return 1 - EaseIn(family, 1 - t, overshoot);
  if (t < 0.5f) return EaseIn(family, 2 * t, overshoot * 1.525f) / 2;
  return 1 - EaseIn(family, 2 - 2 * t, overshoot * 1.525f) / 2;
}

// Keys as text

static std::string_view Trim(std::string_view text) {
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front()))) text.remove_prefix(1);
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.remove_suffix(1);
  return text;
}
static KeyText ReadKey(std::string_view text) {
  KeyText key;
  auto wrong = [&](const char* what) { return std::runtime_error("the key \"" + std::string(text) + "\" " + what); };
  auto colon = text.find(':');
  if (colon == text.npos) throw wrong("lacks its colon");
  std::string_view head = Trim(text.substr(0, colon));
  auto blank = std::min(head.find(' '), head.size());
  // Written as a negation so that NaN is refused along with negative times.
  if (!ReadText(key.at, head.substr(0, blank)) || !(key.at >= 0)) throw wrong("does not begin with its time");
  std::string_view ease = Trim(head.substr(blank));
  if (!ease.empty() && !FromName(ease, key.ease)) throw wrong("has an unknown easing");
  // A view into the caller's text, which must outlive the key.
  key.value = Trim(text.substr(colon + 1));
  return key;
}
std::vector<KeyText> SplitKeys(std::string_view text) {
  std::vector<KeyText> keys;
  while (!text.empty()) {
    auto end = std::min(text.find(';'), text.size());
    if (auto one = Trim(text.substr(0, end)); !one.empty()) keys.push_back(ReadKey(one));
    // Equal times are refused too, so FindKeys never divides by an empty span.
    if (keys.size() > 1 && keys.back().at <= keys[keys.size() - 2].at)
      throw std::runtime_error("the keys are not in the order of time");
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  if (keys.empty()) throw std::runtime_error("there are no keys");
  return keys;
}

float Curve::At(double at) const {
  if (keys_.empty()) return 0;
  auto [from, to, share] = FindKeys(keys_, at);
  return Lerp(keys_[from].value, keys_[to].value, share);
}
std::string Curve::ToText() const {
  std::string text;
  for (auto& key : keys_) {
    if (!text.empty()) text += "; ";
    text += WriteText(&key.at, ValueOf<double>());
    // Linear can be left out because a key without an easing reads as Linear.
    if (key.ease != Ease::Linear) text.append(" ").append(EnumName(key.ease));
    text += ": " + WriteText(&key.value, ValueOf<float>());
  }
  return text;
}
bool Curve::FromText(std::string_view text, Curve& into) try {
  std::vector<Key> keys;
  if (!Trim(text).empty())
    for (auto& [at, ease, value] : SplitKeys(text)) {
      keys.push_back({at, ease, 0});
      if (!ReadText(keys.back().value, value)) return false;
    }
  // Replaced only after every key has been read, so a failure leaves the old curve. Blank text
  // gives an empty one.
  into.keys_ = std::move(keys);
  return true;
} catch (const std::runtime_error&) {
  return false;
}

}  // namespace engine

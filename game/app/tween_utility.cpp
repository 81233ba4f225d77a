#include "game/app/tween_utility.h"

#include <algorithm>

#include "engine/core/math.h"
#include "engine/motion/ease.h"

namespace game {

using enum engine::Ease;
static constexpr engine::Ease kEases[] = {
    InQuad,    OutQuad,    InOutQuad,
    InCubic,   OutCubic,   InOutCubic,
    InQuart,   OutQuart,   InOutQuart,
    InQuint,   OutQuint,   InOutQuint,
    InSine,    OutSine,    InOutSine,
    InExpo,    OutExpo,    InOutExpo,
    InCirc,    OutCirc,    InOutCirc,
    engine::Ease::Linear,  Spring,
    InBounce,  OutBounce,  InOutBounce,
    InBack,    OutBack,    InOutBack,
    InElastic, OutElastic, InOutElastic,
};

float TweenUtility::GetEasingValue(EaseType type, float start, float end, float t) {
  const size_t number = static_cast<size_t>(type);
  if (type == EaseType::linear || number >= std::size(kEases)) return Linear(start, end, t);
  return engine::Lerp(start, end, engine::Eased(kEases[number], t));
}
float TweenUtility::Linear(float start, float end, float t) {
  return engine::Lerp(start, end, std::clamp(t, 0.f, 1.f));
}
float TweenUtility::Clerp(float start, float end, float t) {
  float way = end - start;
  if (way < -180) way += 360;
  if (way > 180) way -= 360;
  return start + way * t;
}

}  // namespace game

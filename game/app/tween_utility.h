#pragma once
// The easings by the numbers that older content names them with.

namespace game {

struct TweenUtility {
  enum class EaseType {
    easeInQuad, easeOutQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic, easeInQuart, easeOutQuart,
    easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint, easeInSine, easeOutSine, easeInOutSine, easeInExpo,
    easeOutExpo, easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc, linear, spring, easeInBounce, easeOutBounce,
    easeInOutBounce, easeInBack, easeOutBack, easeInOutBack, easeInElastic, easeOutElastic, easeInOutElastic, punch
  };
  static float GetEasingValue(EaseType type, float start, float end, float t);   // punch is linear
  static float Linear(float start, float end, float t);                          // stays between the two
  static float Clerp(float start, float end, float t);                           // degrees, the shorter way round
};

}  // namespace game

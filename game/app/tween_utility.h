#pragma once
// The easings by the numbers and names that older content calls them, without a tween that runs.
//
//   float width = TweenUtility::EaseOutQuad(0, 620, share);
#include "engine/core/math.h"
#include "engine/motion/ease.h"

namespace game {

struct TweenUtility {
  enum class EaseType {
    easeInQuad, easeOutQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic, easeInQuart, easeOutQuart,
    easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint, easeInSine, easeOutSine, easeInOutSine, easeInExpo,
    easeOutExpo, easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc, linear, spring, easeInBounce, easeOutBounce,
    easeInOutBounce, easeInBack, easeOutBack, easeInOutBack, easeInElastic, easeOutElastic, easeInOutElastic, punch
  };
  static float GetEasingValue(EaseType type, float start, float end, float t);   // punch is linear

  static float Linear(float start, float end, float t);   // stays between the two
  static float Clerp(float start, float end, float t);    // degrees, the shorter way round

  template <engine::Ease ease> static float Curve(float start, float end, float t) {
    return engine::Lerp(start, end, engine::Eased(ease, t));
  }
  using E = engine::Ease;
  static constexpr auto Spring = Curve<E::Spring>,
      EaseInQuad = Curve<E::InQuad>, EaseOutQuad = Curve<E::OutQuad>, EaseInOutQuad = Curve<E::InOutQuad>,
      EaseInCubic = Curve<E::InCubic>, EaseOutCubic = Curve<E::OutCubic>, EaseInOutCubic = Curve<E::InOutCubic>,
      EaseInQuart = Curve<E::InQuart>, EaseOutQuart = Curve<E::OutQuart>, EaseInOutQuart = Curve<E::InOutQuart>,
      EaseInQuint = Curve<E::InQuint>, EaseOutQuint = Curve<E::OutQuint>, EaseInOutQuint = Curve<E::InOutQuint>,
      EaseInSine = Curve<E::InSine>, EaseOutSine = Curve<E::OutSine>, EaseInOutSine = Curve<E::InOutSine>,
      EaseInExpo = Curve<E::InExpo>, EaseOutExpo = Curve<E::OutExpo>, EaseInOutExpo = Curve<E::InOutExpo>,
      EaseInCirc = Curve<E::InCirc>, EaseOutCirc = Curve<E::OutCirc>, EaseInOutCirc = Curve<E::InOutCirc>,
      EaseInBounce = Curve<E::InBounce>, EaseOutBounce = Curve<E::OutBounce>, EaseInOutBounce = Curve<E::InOutBounce>,
      EaseInBack = Curve<E::InBack>, EaseOutBack = Curve<E::OutBack>, EaseInOutBack = Curve<E::InOutBack>,
      EaseInElastic = Curve<E::InElastic>, EaseOutElastic = Curve<E::OutElastic>,
      EaseInOutElastic = Curve<E::InOutElastic>;
};

}  // namespace game

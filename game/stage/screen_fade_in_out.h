#pragma once
// Uncovers a cut scene with its first camera, and covers it at its end.
#include "engine/core/component.h"

namespace game {

class ScreenFadeInOut : public engine::Component {
 public:
  engine::Color fadeInColor{0, 0, 0, 0}, fadeOutColor{0, 0, 0, 0};   // of a tint over the picture
  void FadeIn();                          // once
  void FadeOut(double seconds = 0.25);
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDestroy() override;
  void Tint(const engine::Color& color);
  bool m_isFadeIn = false, is_ready_ = false;
};

}  // namespace game

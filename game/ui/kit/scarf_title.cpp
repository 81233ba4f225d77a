#include "game/ui/kit/scarf_title.h"

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"

namespace game {

COMPONENT(ScarfTitle, engine::Component, text)

void ScarfTitle::OnCreate() { home_ = object().placement().position; }
void ScarfTitle::Show(const std::string& title) {
  if (text->text == title) return;
  text->SetText(title);
  if (active()) PullIn();
}
void ScarfTitle::PullIn() {
  constexpr float kAway = 360;   // most of a scarf's length
  engine::StopTweens(object());
  object().SetPosition(home_ - engine::Vec3(kAway, 0));
  engine::MoveTo(object(), home_, {.seconds = 0.24, .ease = engine::Ease::OutCubic, .clock = engine::TweenClock::Unscaled});
}

}  // namespace game

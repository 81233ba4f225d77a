#include "game/ui/kit/scarf_title.h"

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/touch.h"
#include "game/ui/kit/knitted_sounds.h"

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
  const engine::Vec3 away = home_ - engine::Vec3(kAway, 0);
  if (object().placement().position.x > away.x) ScarfSound::Play();   // once, though it is told twice
  object().SetPosition(away);
  engine::MoveTo(object(), home_, {.seconds = 0.24, .ease = engine::Ease::OutCubic, .clock = engine::TweenClock::Unscaled});
}

void ScarfTitle::Settled() {
  if (!neighbour) return;
  constexpr float kGap = 16;
  const engine::Vec2 edge = engine::Touches::ToPixel(*neighbour, {neighbour->LocalRect().x, 0});
  const float away = home_.x - object().placement().position.x;   // it may still be on its way
  const float room = engine::Touches::ToLocal(text->object(), edge).x - text->object().LocalRect().x - away - kGap;
  const float wanted = neighbour->active() && text->PreferredWidth() > room ? std::floor(room) : -1;
  auto& wish = *text->Get<engine::LayoutOverride>();
  if (std::exchange(wish.preferred.x, wanted) != wanted) object().MarkChanged();
}

}  // namespace game

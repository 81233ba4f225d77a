#include "game/ui/kit/toasts.h"

#include "engine/motion/tween.h"
#include "engine/scene/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"

namespace game {

COMPONENT(Toasts, engine::Component, toast, text, card, tick, around, least_width, most_width)

void Toasts::Say(std::string text) { Tell(text, false); }
void Toasts::Praise(std::string text) { Tell(text, true); }
void Toasts::Tell(const std::string& words, bool is_good) {
  static engine::Ref<Toasts> toasts;
  if (!toasts) {
    toasts = engine::Create<Toasts>("Kit/Toasts");
    CommonObject::Attach(toasts->object());
  }
  toasts->card->SetActive(!is_good);
  toasts->tick->SetActive(is_good);
  toasts->Show(words);
}
void Toasts::Show(const std::string& words) {
  text->SetText(words);
  float width = std::clamp(text->PreferredWidth() + around, least_width, most_width);
  toast->object().SetSize({width, toast->object().placement().size.y});
  StopSteps();
  ComeAndGo();
}
engine::Step<> Toasts::ComeAndGo() {
  constexpr double kStays = 3, kFades = 0.2;
  engine::StopTweens(toast->object());
  toast->SetAlpha(1);
  toast->object().SetActive(false);   // its clip plays from the start
  toast->object().SetActive(true);
  co_await engine::UnscaledSeconds(kStays);
  co_await engine::FieldTo(*toast, "alpha", 0, {.seconds = kFades, .clock = engine::TweenClock::Unscaled});
  toast->object().SetActive(false);
}

}  // namespace game

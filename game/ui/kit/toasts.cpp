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
  if (!toasts_) {
    toasts_ = engine::Create<Toasts>("Kit/Toasts");
    CommonObject::Attach(toasts_->object());
  }
  toasts_->card->SetActive(!is_good);
  toasts_->tick->SetActive(is_good);
  toasts_->Show(words);
}
void Toasts::Leave() {
  if (toasts_) toasts_->toast->object().SetActive(false);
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

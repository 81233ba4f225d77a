#include "game/stage/boards/commentary.h"

#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"

namespace game {

COMPONENT(CommentaryStrip, engine::Component, words, panel)

void CommentaryStrip::Say(const std::string& line) {
  if (words) words->SetText(line);
  if (!away_.running()) Show(!line.empty());
}
void CommentaryStrip::Show(bool on) {
  if (!panel) return;
  engine::StopTweens(panel->object());
  if (on) engine::FieldTo(*panel, "alpha", 1, {.seconds = 0.12});
  else panel->SetAlpha(0);
}
void CommentaryStrip::MakeRoom(double seconds) {
  away_.Stop();
  Show(false);
  away_ = ComeBack(seconds);
}
engine::Step<> CommentaryStrip::ComeBack(double seconds) {
  co_await engine::Seconds(seconds);
  Show(words && !words->text.empty());
}

}  // namespace game

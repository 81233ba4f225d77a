#include "game/scenes/career/world/career_list_transition.h"

#include <algorithm>

#include "engine/ui/canvas.h"

namespace game {

using engine::Ease;
using engine::GameObject;
using engine::Placement;
using enum CareerListTransition::AccordionPivot;

namespace {

struct Motion {
  enum Kind { Accordion, Wipe, Popup, Fade } kind;
  bool enters, fades;
  Ease ease;
};
constexpr Motion kMotions[] = {
    {Motion::Accordion, true, false, Ease::Linear}, {Motion::Accordion, false, false, Ease::Linear},
    {Motion::Wipe, true, false, Ease::OutQuint},    {Motion::Wipe, false, false, Ease::OutQuad},
    {Motion::Wipe, true, false, Ease::OutBack},     {Motion::Popup, true, true, Ease::OutBack},
    {Motion::Popup, false, true, Ease::InBack},     {Motion::Fade, true, true, Ease::Linear},
    {Motion::Fade, false, true, Ease::Linear}};

void Fade(GameObject& object, float alpha) {
  auto* group = object.Get<engine::Group>();
  (group ? *group : object.Add<engine::Group>()).SetAlpha(std::clamp(alpha, 0.f, 1.f));
}
// How far it is there: from 0 to 1, and a little beyond while it swings back.
void Show(GameObject& object, const Placement& home, const Motion& motion, float there, float pivot) {
  const float width = object.RectSize().x;
  Placement now = home;
  if (motion.kind == Motion::Wipe) now.position.x += width * (1 - there);
  if (motion.kind == Motion::Accordion) now.position.x += width * (pivot - home.pivot.x) * (1 - there);
  if (motion.kind == Motion::Accordion || motion.kind == Motion::Popup) now.scale.x *= there;
  if (motion.kind == Motion::Popup) now.scale.y *= there;
  object.Place(now);
  if (motion.fades) Fade(object, there);
}

}  // namespace

engine::Tween CareerListTransition::StartTransition(GameObject& object, TransitionType type, double seconds,
                                                    AccordionPivot pivot) {
  engine::FinishTweens(object);
  Motion motion = kMotions[static_cast<int>(type)];
  if (motion.kind == Motion::Accordion && pivot == MIDDLE) {
    motion.fades = true;
    motion.ease = motion.enters ? Ease::InQuad : Ease::OutQuad;
  }
  const float edge = pivot == LEFT ? 0 : pivot == RIGHT ? 1 : 0.5f;
  const Placement home = object.placement();
  const auto end = [&object, home, motion] {
    object.SetActive(motion.enters);
    object.Place(home);
    if (motion.fades) Fade(object, 1);
  };
  object.SetActive(true);
  return engine::TweenShare(object, [=, &object](float share) {
    Show(object, home, motion, motion.enters ? share : 1 - share, edge);
  }, {.seconds = seconds, .ease = motion.ease, .on_end = end});
}

}  // namespace game

#include "game/scenes/formation/tutorial/guiding_finger.h"

#include <cmath>
#include <numbers>

#include "engine/core/component.h"
#include "engine/core/world.h"

namespace game {

COMPONENT(GuidingFinger, engine::Component, tap, drag, frames)

static engine::Vec3 MiddleOf(const engine::GameObject& object) {
  return object.ToWorld() * engine::Vec3(object.LocalRect().center());
}

void GuidingFinger::TapOn(const engine::GameObject& what) {
  Hide();
  tap->SetActive(true);
  const engine::Rect rect = what.LocalRect();   // beside the middle, where the words are
  tap->SetWorldPosition(what.ToWorld() * engine::Vec3{rect.x + rect.width * 0.9f, rect.y + rect.height * 0.3f, 0});
}
void GuidingFinger::Drag(const engine::GameObject& from, const engine::GameObject& to) {
  Hide();
  from_ = &from, to_ = &to;
  began_ = engine::Clock::unscaled;
  drag->SetActive(true);
  for (size_t i = 0; i < frames.size(); ++i) {
    const engine::GameObject& place = i == 0 ? from : to;
    frames[i]->SetActive(true);
    frames[i]->SetSize(place.RectSize() + engine::Vec2{12, 12});
    frames[i]->SetScale(place.placement().scale);
  }
}
void GuidingFinger::Hide() {
  from_ = to_ = nullptr;
  for (auto& part : {tap, drag}) part->SetActive(false);
  for (auto& frame : frames) frame->SetActive(false);
}

// It sets out slowly, arrives slowly, and begins anew.
void GuidingFinger::OnLateFrame() {
  if (!from_ || !to_) return;
  const engine::Vec3 from = MiddleOf(*from_), to = MiddleOf(*to_);
  const double phase = std::fmod(engine::Clock::unscaled - began_, std::numbers::pi);
  drag->SetWorldPosition(from + (to - from) * float((1 - std::cos(phase)) / 2));
  if (!frames.empty()) frames.front()->SetWorldPosition(from), frames.back()->SetWorldPosition(to);
}

}  // namespace game

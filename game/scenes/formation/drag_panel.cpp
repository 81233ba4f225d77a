#include "game/scenes/formation/drag_panel.h"

#include "engine/core/component.h"
#include "engine/core/world.h"
#include "engine/ui/canvas.h"
#include "game/platform/sound.h"
#include "game/ui/footballers/player_panel.h"
#include "game/ui/profile/member_comparison.h"

namespace game {

using engine::GameObject;
using engine::Touch;

COMPONENT(DragPanel, DragBase, ePanel, frame, eChangeWindow, eOverlapTime)

static constexpr double kLift = 0.12, kLand = 0.16;
static constexpr float kLifted = 1.16f, kTilt = 5, kFaded = 0.4f;

static void Fade(GameObject& panel, float alpha) {
  auto* group = panel.Get<engine::Group>();
  (group ? group : &panel.Add<engine::Group>())->SetAlpha(alpha);
}

static engine::Vec3 MiddleOf(const GameObject& panel) {
  return panel.ToWorld() * engine::Vec3(panel.LocalRect().center());
}

// ---- picking up

void DragPanel::OnClick(Touch&, GameObject& panel) {
  if (auto* tapped = panel.Get<PlayerPanelBase>(); tapped && tapped->player() && on_tap) on_tap(*tapped);
}
bool DragPanel::IsRouteToParent(Touch& touch, GameObject& panel) {
  auto* pressed = panel.Get<PlayerPanelBase>();
  if (!pressed || pressed->ePanelCategory != PlayerPanel::Reserve) return false;
  const engine::Vec2 way = touch.position - touch.start;
  return std::abs(way.x) < std::abs(way.y);
}
void DragPanel::OnBeginDrag(Touch&, GameObject& panel) {
  PutDown();
  auto* picked = panel.Get<PlayerPanel>();
  if (!picked || !picked->player() || picked->ePanelCategory == PlayerPanel::Role) return;
  if (m_isClubHouseMode && picked->ePanelCategory != PlayerPanel::Reserve) return;
  dragged_ = picked;
  Sound::Play(Sound::SE::ID_022);
  Fade(panel, kFaded);
  object().SetActive(true);
  ePanel->SetPlayer(picked->player(), PlayerPanel::Drag);
  ePanel->object().SetScale({1, 1, 1});
  ePanel->object().SetRotation({});
  engine::ScaleTo(ePanel->object(), {kLifted, kLifted, 1}, {.seconds = kLift});
  engine::TurnTo(ePanel->object(), engine::Quat::FromAngles({0, 0, kTilt}), {.seconds = kLift});
  if (eChangeWindow && !may_drop) eChangeWindow->OpenBaseWindow(*picked->player());   // a guide has chosen for him
  mOnBeginDrag.Emit(picked);
}

// ---- over others

void DragPanel::OnPointerEnter(Touch&, GameObject& panel) {
  auto* target = panel.Get<PlayerPanelBase>();
  if (!dragged_ || !target || (may_drop && !may_drop(*dragged_, *target))) return;
  const Drop drop = FindDrop(*dragged_, *target, m_isClubHouseMode);
  if (drop != Drop::None) SetTargetPanel(*target, drop);
}
void DragPanel::SetTargetPanel(PlayerPanelBase& target, Drop drop) {
  ResetTarget();
  target_ = &target;
  drop_ = drop;
  rest_ = target.player() && drop != Drop::Nothing ? eOverlapTime : 0;
  frame->SetActive(true);
  frame->SetSize(target.object().RectSize() + engine::Vec2{12, 12});
  frame->SetWorldPosition(MiddleOf(target.object()));
  frame->SetScale(target.object().placement().scale);
  Fade(target.object(), kFaded);
}
void DragPanel::OnFrame() {
  if (!target_ || rest_ <= 0) return;
  rest_ -= engine::Clock::unscaled_delta;
  if (rest_ <= 0 && eChangeWindow) eChangeWindow->OpendNextWindow(*target_->player(), drop_ == Drop::TakeRole);
}
void DragPanel::OnPointerExit(Touch&, GameObject& panel) {
  if (target_ && &target_->object() == &panel) ResetTarget();
}
void DragPanel::ResetTarget() {
  if (target_ && &*target_ != dragged_.Get()) Fade(target_->object(), 1);
  target_ = nullptr;
  frame->SetActive(false);
  if (eChangeWindow) eChangeWindow->CloseNextWindow();
}

// ---- letting go

void DragPanel::OnEndDrag(Touch&, GameObject&) {
  if (!dragged_) return;
  const engine::Ref<PlayerPanel> dragged = dragged_;
  const engine::Ref<PlayerPanelBase> target = target_;
  ResetTarget();
  const bool has_changed = target && on_drop && on_drop(*dragged, *target, drop_);
  if (has_changed && target) Land(*target, false);
  else if (dragged) Land(*dragged, true);
  else PutDown();
  mOnEndDrag.Emit(dragged.Get(), has_changed);
}
// Where he came from shows him again only when he is back.
void DragPanel::Land(PlayerPanelBase& place, bool is_home) {
  Sound::Play(Sound::SE::ID_023);
  if (eChangeWindow) eChangeWindow->CloseWindow();
  if (!is_home) Fade(dragged_->object(), 1);
  const engine::Vec3 from = object().WorldPosition(), to = MiddleOf(place.object());
  const float size = place.object().RectSize().x / ePanel->object().RectSize().x * place.object().placement().scale.x;
  engine::ScaleTo(ePanel->object(), {size, size, 1}, {.seconds = kLand});
  engine::TurnTo(ePanel->object(), {}, {.seconds = kLand});
  landing_ = engine::TweenValue(object(), from, to, [this](const engine::Vec3& at) { object().SetWorldPosition(at); },
                                {.seconds = kLand, .ease = engine::Ease::OutCubic, .on_end = [this] { PutDown(); }});
}
void DragPanel::PutDown() {
  landing_.Stop();
  ResetTarget();
  if (dragged_) Fade(dragged_->object(), 1);
  dragged_ = nullptr;
  if (eChangeWindow) eChangeWindow->CloseWindow();
  object().SetActive(false);
}

}  // namespace game

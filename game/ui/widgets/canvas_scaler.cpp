#include "game/ui/widgets/canvas_scaler.h"

#include "engine/core/component.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"

namespace game {

using engine::Vec2;

COMPONENT(CanvasScaler, engine::Component)
COMPONENT(RectExpander, engine::Component, EnableOnlyIfWiderThanCanvasSize, ExpandsIn, ApplyToX, ApplyToY)
COMPONENT(LimitedStretch, engine::LayoutController, WidthRange, HeightRange)
COMPONENT(ScalableSizeFilter, engine::LayoutElement, ElementTransform)

void CanvasScaler::SetUpCanvasScale() {
  Get<engine::Canvas>()->fit = engine::Fit::Larger;
  engine::Canvas::FitAll();
}

void RectExpander::OnCreate() {
  const auto* canvas = object().GetAbove<engine::Canvas>();
  const Vec2 screen = engine::Screen::size();
  const float factor = canvas->reference.y / canvas->reference.x * screen.x / screen.y;
  constexpr float kRounding = 0.0001f;
  if (factor > 1 + kRounding || !EnableOnlyIfWiderThanCanvasSize) ExpandRectTransform(object(), factor, ExpandsIn, ApplyToX, ApplyToY);
}
void RectExpander::ExpandRectTransform(engine::GameObject& object, float factor, EXPANDS_IN mode, bool applyX, bool applyY) {
  const Vec2 by{applyX ? factor : 1, applyY ? factor : 1};
  if (mode == EXPANDS_IN::SCALE) object.SetScale(object.placement().scale * engine::Vec3(by.x, by.y, 1));
  else object.SetSize(object.placement().size * by);
}

void LimitedStretch::OnCreate() { own_ = object().placement().size; }
void LimitedStretch::Stretch(float Vec2::*axis, Vec2 range) {
  const engine::Placement& p = object().placement();
  const float parent = object().parent()->RectSize().*axis * (p.anchor_max.*axis - p.anchor_min.*axis);
  const float least = std::max(parent + own_.*axis, range.x);
  Vec2 size = p.size;
  size.*axis = (range.y > 0 ? std::min(least, range.y) : least) - parent;
  object().SetSize(size);
}

static engine::LayoutElement::Wish Scaled(const engine::GameObject* element, int axis) {
  if (!element) return {0, 0, 0};
  const auto wish = engine::WishOf(*element, axis);
  const float by = axis == 0 ? element->placement().scale.x : element->placement().scale.y;
  return {wish.least * by, wish.preferred * by, wish.flexible * by};
}
engine::LayoutElement::Wish ScalableSizeFilter::Width() { return Scaled(ElementTransform.Get(), 0); }
engine::LayoutElement::Wish ScalableSizeFilter::Height() { return Scaled(ElementTransform.Get(), 1); }

}  // namespace game

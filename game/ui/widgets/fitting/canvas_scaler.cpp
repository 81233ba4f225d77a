#include "game/ui/widgets/fitting/canvas_scaler.h"

#include "engine/core/component.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/screen.h"
#include "game/ui/widgets/fitting/common_param.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::Canvas;
using engine::Vec2;

COMPONENT(CanvasScaler, engine::Component)
COMPONENT(RectExpander, engine::Component, EnableOnlyIfWiderThanCanvasSize, ExpandsIn, ApplyToX, ApplyToY)
COMPONENT(ScalableSizeFilter, engine::LayoutElement, ElementTransform)

// The canvas itself follows changes of the screen from then on.
void CanvasScaler::SetUpCanvasScale() {
  auto* canvas = Get<Canvas>();
  if (!canvas) return;
  canvas->reference = {CommonParam::GAME_SCREEN_WIDTH, CommonParam::GAME_SCREEN_HEIGHT};
  canvas->fit = engine::Fit::Larger;
  Canvas::FitAll();
}

void RectExpander::OnCreate() {
  auto* canvas = object().GetAbove<Canvas>();
  if (!canvas) return;
  engine::Camera* camera = canvas->ShownBy();
  Vec2 screen = camera ? camera->PictureSize() : engine::Screen::size();
  float factor = referenceRatioDivider.Divide(canvas->reference.y, canvas->reference.x) *
                 screenRatioDivider.Divide(screen.x, screen.y);
  static constexpr float kAlmost = 1.0001f;   // the design's own shape, but for rounding
  if (EnableOnlyIfWiderThanCanvasSize && factor <= kAlmost) return;
  ExpandRectTransform(object(), factor, ExpandsIn, ApplyToX, ApplyToY);
}
void RectExpander::ExpandRectTransform(engine::GameObject& object, float factor, EXPANDS_IN mode, bool applyX,
                                       bool applyY) {
  float x = applyX ? factor : 1, y = applyY ? factor : 1;
  auto& p = object.placement();
  if (mode == EXPANDS_IN::SCALE) object.SetScale(p.scale * engine::Vec3(x, y, 1));
  if (mode == EXPANDS_IN::SIZE) object.SetSize(p.size * Vec2{x, y});
}

using Wish = engine::LayoutElement::Wish;
Wish ScalableSizeFilter::Scaled(int axis) const {
  if (!ElementTransform || !ElementTransform->Get<engine::LayoutElement>()) return {0, 0, 0};
  Wish wish = engine::WishOf(*ElementTransform, axis);
  auto& scale = ElementTransform->placement().scale;
  float by = axis == 0 ? scale.x : scale.y;
  return {wish.least * by, wish.preferred * by, wish.flexible * by};
}
Wish ScalableSizeFilter::Width() { return Scaled(0); }
Wish ScalableSizeFilter::Height() { return Scaled(1); }

namespace Common::Scene {

COMPONENT(LimitedStretch, engine::Component, IsWidthUnderLimit, IsWidthOverLimit, IsHeightUnderLimit, IsHeightOverLimit,
          WidthRange, HeightRange)

std::string Range::ToText() const {
  Vec2 both{Min, Max};
  return engine::WriteText(&both, engine::ValueOf<Vec2>());
}
bool Range::FromText(std::string_view text, Range& into) {
  Vec2 both;
  if (!engine::ReadText(both, text)) return false;
  into = {both.x, both.y};
  return true;
}

static float Limited(float length, const Range& range, bool under, bool over) {
  float limited = under && length < range.Min ? range.Min : length;
  return over && length > range.Max ? range.Max : limited;
}
void LimitedStretch::OnLateFrame() {
  Vec2 size = object().RectSize();
  Vec2 limited{Limited(size.x, WidthRange, IsWidthUnderLimit, IsWidthOverLimit),
               Limited(size.y, HeightRange, IsHeightUnderLimit, IsHeightOverLimit)};
  if (!(limited == size)) SetRectSize(object(), limited);
}

}  // namespace Common::Scene

}  // namespace game

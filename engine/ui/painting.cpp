#include "engine/ui/painting.h"

#include "engine/core/log.h"
#include "engine/render/painter.h"
#include "engine/render/sprites.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/mask.h"

namespace engine {

static Matrix PlaceOf(const GameObject& o, const Matrix& parent, Vec2 parent_size) {
  const Placement& p = o.placement();
  Vec3 at = o.LocalPosition(parent_size);
  if (!(p.rotation == Quat()) || !(p.scale == Vec3(1, 1, 1))) return parent * Matrix::Placed(at, p.rotation, p.scale);
  Matrix moved = parent;   // most objects are neither turned nor scaled
  for (int row = 0; row < 3; ++row) moved.m[12 + row] += parent.m[row] * at.x + parent.m[4 + row] * at.y + parent.m[8 + row] * at.z;
  return moved;
}
static Rect RectOf(const GameObject& o, Vec2 size) {
  Vec2 pivot = o.placement().pivot;
  return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}
static void TintBy(const Group& group, Color& tint) {
  const Color own = group.tint.WithAlpha(group.tint.a * group.alpha);
  tint = group.ignore_above ? own : tint * own;
}

static bool StartMask(Painter& painter, const Mask& mask, const Rect& r) {
  if (!mask.enabled()) return false;
  const Sprite* sprite = mask.sprite.empty() ? nullptr : Sprites::Load(mask.sprite);
  if (sprite) painter.PushMask(r, *sprite);
  else painter.PushMask({r.x + mask.margin, r.y + mask.margin, r.width - 2 * mask.margin, r.height - 2 * mask.margin});
  if (sprite && mask.show) painter.Sliced(r, *sprite, {});
  return true;
}
static void DrawGraphic(Painter& painter, Graphic& graphic, const Rect& rect) {
  try {
    graphic.Draw(painter, rect);
  } catch (const std::exception& e) {   // one broken picture doesn't take the others with it
    LogError(std::string(graphic.type().name) + " of " + graphic.name(), e.what());
  }
}

// `first`: the canvas's own object. Others that are canvases are drawn in an order of their own, or not at all.
static void Paint(Painter& painter, const GameObject& o, const Matrix& place, Vec2 size, Color tint, bool first) {
  Mask* mask = nullptr;
  bool draws = false;
  for (auto& c : o.components()) {
    const Part part = PartOf(*c);
    if (part == Part::Canvas && !first && (!c->enabled() || static_cast<Canvas&>(*c).StandsAlone())) return;
    if (!c->enabled()) continue;
    if (part == Part::Graphic) draws = true;
    if (part == Part::Group) TintBy(static_cast<Group&>(*c), tint);
    if (part == Part::Mask) mask = static_cast<Mask*>(c.get());
  }
  Rect rect = RectOf(o, size);
  painter.StandAt(place, tint);
  if (draws)
    for (auto& c : o.components())
      if (Graphic* graphic = AsGraphic(*c); graphic && c->enabled()) DrawGraphic(painter, *graphic, rect);
  bool masked = mask && StartMask(painter, *mask, rect);
  o.EachChild([&](const GameObject& child) {
    if (child.active()) Paint(painter, child, PlaceOf(child, place, size), child.RectSize(size), tint, false);
  });
  if (masked) painter.PopMask();
}

// What stands above a canvas within a canvas fades and cuts it too.
static int StartAbove(Painter& painter, const GameObject* o, Color& tint) {
  if (!o) return 0;
  int masks = StartAbove(painter, o->parent(), tint);
  for (auto& c : o->components()) {
    if (Group* group = AsGroup(*c); group && group->enabled()) TintBy(*group, tint);
    if (Mask* mask = AsMask(*c)) {
      painter.StandAt(o->ToWorld(), Color().WithAlpha(0));
      masks += StartMask(painter, *mask, o->LocalRect());
    }
  }
  return masks;
}

void PaintCanvases(Painter& painter, Camera* camera) {
  painter.Clear();
  for (Canvas* canvas : Canvas::Sorted()) {
    if (canvas->ShownBy() != camera) continue;
    const GameObject& o = canvas->object();
    Canvas* outermost = canvas;
    for (auto* above = o.parent(); above; above = above->parent()) if (auto* c = above->Get<Canvas>()) outermost = c;
    painter.StartCanvas(outermost->object().ToWorld(), outermost->ScaleFactor(), camera);
    Color tint;
    int masks = StartAbove(painter, o.parent(), tint);
    Paint(painter, o, o.ToWorld(), o.RectSize(), tint, true);
    while (masks-- > 0) painter.PopMask();
  }
}

}  // namespace engine

#pragma once
// Rectangles by their real size and place, whatever their anchors are.
#include "engine/core/object.h"

namespace game {

inline void SetRectSize(engine::GameObject& object, engine::Vec2 size) {
  auto& p = object.placement();
  engine::Vec2 parent = object.parent() ? object.parent()->RectSize() : engine::Vec2();
  object.SetSize(size - parent * (p.anchor_max - p.anchor_min));
}
// Of the pivot, from the parent's pivot.
inline void SetLocalPosition(engine::GameObject& object, const engine::Vec3& position) {
  object.SetPosition(object.placement().position + position - object.LocalPosition());
}
inline void SetAnchors(engine::GameObject& object, engine::Vec2 anchor, engine::Vec2 pivot) {
  engine::Placement p = object.placement();
  p.anchor_min = p.anchor_max = anchor;
  p.pivot = pivot;
  object.Place(p);
}

}  // namespace game

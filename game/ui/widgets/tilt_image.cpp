#include "game/ui/widgets/tilt_image.h"

#include "engine/core/component.h"
#include "engine/render/texture.h"

namespace game {

using engine::Vec2;

COMPONENT(TiltImage, engine::Image, e_tiltType, e_tiltAngle, e_isReverse, e_needCutUv, e_needOneSideCut)

// How far a corner moves in each direction, in lengths of the tilt.
static Vec2 WayOf(const TiltImage& image, bool right, bool up) {
  using Type = TiltImage::ETiltType;
  bool reverse = image.e_isReverse, one_side = image.e_needOneSideCut;
  float sign = reverse ? -1 : 1;
  switch (image.e_tiltType) {
    case Type::Top: return {up && (!one_side || right == reverse) ? sign : 0, 0};
    case Type::Bottom: return {!up && (!one_side || right != reverse) ? -sign : 0, 0};
    case Type::Right: return {0, right && (!one_side || up == reverse) ? sign : 0};
    case Type::Left: return {0, !right && (!one_side || up != reverse) ? -sign : 0};
    case Type::TopAndBottom: return {(right != up) == reverse ? 0.f : up ? sign : -sign, 0};
    case Type::RightAndLeft: return {0, (right != up) == reverse ? 0.f : right ? sign : -sign};
    case Type::MaxValue: break;
  }
  return {};
}

TiltImage::Corners TiltImage::ModifyMesh(const engine::Rect& rect) const {
  bool by_height =
      e_tiltType == ETiltType::Top || e_tiltType == ETiltType::Bottom || e_tiltType == ETiltType::TopAndBottom;
  float way = (by_height ? rect.height : rect.width) * std::tan(e_tiltAngle * 0.017453292f);
  Corners corners;
  for (int i = 0; i < 4; ++i) {
    bool right = i == 1 || i == 2, up = i >= 2;
    Vec2 share{float(right), float(up)};
    Vec2 at = Vec2{rect.x, rect.y} + share * Vec2{rect.width, rect.height} + WayOf(*this, right, up) * way;
    if (e_needCutUv && rect.width > 0 && rect.height > 0)
      share = {std::clamp((at.x - rect.x) / rect.width, 0.f, 1.f), std::clamp((at.y - rect.y) / rect.height, 0.f, 1.f)};
    corners[i] = {at, share};
  }
  return corners;
}

void TiltImage::Draw(engine::Painter& painter, const engine::Rect& rect) {
  const engine::Sprite* sprite = picture_.Load(this->sprite);
  if (!sprite && !this->sprite.empty()) return;
  Corners corners = ModifyMesh(rect);
  engine::Rect uv = sprite ? sprite->uv : engine::Rect{0, 0, 1, 1};
  for (auto& corner : corners) corner.uv = {uv.x + uv.width * corner.uv.x, uv.top() - uv.height * corner.uv.y};
  painter.Convex(corners, sprite ? sprite->texture : engine::Texture::White(), color);
}

}  // namespace game

#include "engine/ui/image.h"

#include "engine/core/component.h"
#include "engine/render/painter.h"
#include "engine/render/texture.h"

namespace engine {

COMPONENT(Image, Graphic, sprite, type, fill_from, fill, keep_aspect, SetSprite, SetFill)
COMPONENT(RawImage, Graphic, texture, uv)

void Image::SetSprite(std::string name) {
  if (sprite == name && !picture_) return;
  sprite = std::move(name);
  picture_.reset();
  object().MarkChanged();
}
void Image::SetPicture(std::shared_ptr<Texture> picture) {
  const Vec2 size{picture->width() / 2.f, picture->height() / 2.f};
  picture_ = Sprite{.size = size, .texture = std::move(picture), .uv = {0, 0, 1, 1}};
  object().MarkChanged();
}
void Image::SetFill(float share) {
  if (fill == share) return;
  fill = share;
  object().MarkChanged();
}
Vec2 Image::NativeSize() const {
  const Sprite* s = Find();
  return s ? s->size : Vec2();
}
void Image::SetNativeSize() {
  Vec2 size = NativeSize();
  if (size.x > 0) object().SetSize(size);
}
// A picture that stretches is happy with the room for its borders.
Graphic::Wish Image::Width() {
  const Sprite* s = Find();
  return {-1, !s ? 0 : type == Type::Sliced ? s->left + s->right : s->size.x, -1};
}
Graphic::Wish Image::Height() {
  const Sprite* s = Find();
  return {-1, !s ? 0 : type == Type::Sliced ? s->top + s->bottom : s->size.y, -1};
}

static Rect KeepAspect(const Rect& rect, Vec2 size, Vec2 pivot) {
  float scale = std::min(rect.width / size.x, rect.height / size.y);
  float width = size.x * scale, height = size.y * scale;
  return {rect.x + (rect.width - width) * pivot.x, rect.y + (rect.height - height) * pivot.y, width, height};
}

static void DrawBar(Painter& painter, const Rect& to, const Sprite* s, Image::FillFrom from, float fill,
                    const Color& color) {
  bool sideways = from == Image::FillFrom::Left || from == Image::FillFrom::Right;
  bool far_end = from == Image::FillFrom::Right || from == Image::FillFrom::Top;
  Rect shown = to, uv = s ? s->uv : Rect{0, 0, 1, 1};
  if (sideways) {
    shown.width *= fill, uv.width *= fill;
    if (far_end) shown.x = to.right() - shown.width, uv.x = (s ? s->uv : Rect{0, 0, 1, 1}).right() - uv.width;
  } else {
    shown.height *= fill, uv.height *= fill;
    if (far_end) shown.y = to.top() - shown.height;
    else if (s) uv.y = s->uv.top() - uv.height;
  }
  s ? painter.Picture(shown, s->texture, uv, color) : painter.Fill(shown, color);
}
// Clockwise from the top: one triangle or two per quarter, along the rectangle's edge.
static void DrawPie(Painter& painter, const Rect& to, const Sprite* s, float fill, const Color& color) {
  constexpr float kTurn = 6.2831853f;
  auto edge = [&](float turn) {   // where the hand meets the edge, each side being 1 away from the middle
    float x = std::sin(turn), y = std::cos(turn), longest = std::max(std::abs(x), std::abs(y));
    return Vec2{x / longest, y / longest};
  };
  auto corner = [&](Vec2 p) {
    Vec2 share{p.x / 2 + 0.5f, p.y / 2 + 0.5f};
    Rect uv = s ? s->uv : Rect{0, 0, 1, 1};
    return Painter::Corner{{to.x + to.width * share.x, to.y + to.height * share.y},
                           {uv.x + uv.width * share.x, uv.top() - uv.height * share.y}};
  };
  for (int eighth = 0; eighth < 8; ++eighth) {
    float begin = eighth / 8.f, end = std::min(fill, begin + 0.125f);
    if (end <= begin) return;
    const Painter::Corner corners[] = {corner({}), corner(edge(begin * kTurn)), corner(edge(end * kTurn))};
    const unsigned hand = end == fill ? 4 : 0;   // the last edge, which is the only one that shows
    painter.Convex(corners, s ? s->texture : Texture::White(), color, hand);
  }
}

void Image::Draw(Painter& painter, const Rect& rect) {
  const Sprite* s = picture_ ? &*picture_ : found_.Load(sprite);
  if (!s && !sprite.empty()) return;   // a missing picture shows nothing, rather than a white block
  Rect to = s && keep_aspect && type != Type::Sliced ? KeepAspect(rect, s->size, object().placement().pivot) : rect;
  float share = std::clamp(fill, 0.f, 1.f);
  if (type == Type::Filled && fill_from == FillFrom::Circle) DrawPie(painter, to, s, share, color);
  else if (type == Type::Filled) DrawBar(painter, to, s, fill_from, share, color);
  else if (!s) painter.Fill(to, color);
  else if (type == Type::Sliced) painter.Sliced(to, *s, color);
  else if (type == Type::Tiled) painter.Tiled(to, *s, color);
  else painter.Draw(to, *s, color);
}

void RawImage::SetTexture(std::shared_ptr<Texture> next) {
  if (texture == next) return;
  texture = std::move(next);
  object().MarkChanged();
}
void RawImage::SetNativeSize() {
  if (texture) object().SetSize({float(texture->width()), float(texture->height())});
}
void RawImage::Draw(Painter& painter, const Rect& rect) {
  if (texture) painter.Picture(rect, texture, {uv.x, 1 - uv.top(), uv.width, uv.height}, color);
}

}  // namespace engine

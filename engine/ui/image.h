#pragma once
// Pictures on a canvas.
#include <optional>

#include "engine/render/sprites.h"
#include "engine/ui/graphic.h"

namespace engine {

class Texture;

// A sprite, named as in content/art: tinted by `color`, stretched between its borders or filled in part. Or any other
// picture, as one out of a bundle.
class Image : public Graphic {
 public:
  enum class Type { Simple, Sliced, Tiled, Filled };
  enum class FillFrom { Left, Right, Bottom, Top, Circle };   // Circle: clockwise from the top

  std::string sprite;   // none: a plain rectangle
  Type type = Type::Simple;
  FillFrom fill_from = FillFrom::Left;
  float fill = 1;
  bool keep_aspect = false;
  void SetSprite(std::string name);
  void SetPicture(std::shared_ptr<Texture> picture);   // until the next SetSprite; two pixels per canvas unit
  void SetFill(float share);
  void SetNativeSize();
  Vec2 NativeSize() const;   // canvas units
  void Prepare() { found_.Prepare(sprite); }   // reads it in the background: it is to be shown soon

  Wish Width() override;
  Wish Height() override;
  void Draw(Painter& painter, const Rect& rect) override;
  void Describe(Fields& fields) override;

 private:
  void OnCreate() override { Prepare(); }
  const Sprite* Find() const { return picture_ ? &*picture_ : found_.Find(sprite); }
  mutable SpriteByName found_;
  std::optional<Sprite> picture_;
};

// A texture of any origin: a download, a camera's picture, one that code has written.
class RawImage : public Graphic {
 public:
  std::shared_ptr<Texture> texture;
  Rect uv{0, 0, 1, 1};
  void SetTexture(std::shared_ptr<Texture> texture);
  void SetNativeSize();

  void Draw(Painter& painter, const Rect& rect) override;
  void Describe(Fields& fields) override;
};

}  // namespace engine

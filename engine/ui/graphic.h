#pragma once
// What is drawn on a canvas, and what layouts ask of it.
#include "engine/core/object.h"

namespace engine {

class Painter;   // engine/render/painter.h: takes what is drawn

// Sizes that a component wants for its object; layout groups and fitters ask all components of an object and take the
// largest answer. A negative number is no answer.
class LayoutElement : public Component {
 public:
  struct Wish {
    float least = -1, preferred = -1, flexible = -1;
  };
  virtual Wish Width() { return {}; }
  virtual Wish Height() { return {}; }   // asked after the width has been set
};

class Graphic : public LayoutElement {
 public:
  Color color;
  bool touchable = true;   // fingers meet it; they then belong to the nearest control above
  void SetColor(const Color& color);
  void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }

  // `rect` is the object's own rectangle around its pivot; the painter already stands at the object.
  virtual void Draw(Painter& painter, const Rect& rect) = 0;
  virtual bool Hit(Vec2 local) const { return object().LocalRect().Has(local); }

  void Describe(Fields& fields) override;
};

// What a component is on a screen. A class is always the same part, so that it is found once per class.
enum class Part : uint8_t { Unknown, Other, Graphic, Mask, Group, Canvas };
Part FindPart(Component& component);
inline Part PartOf(Component& component) {
  uint8_t& part = component.type().part_in_pictures;
  return part ? Part(part) : FindPart(component);
}
// Quick casts for loops over everything on a screen; none when the component is something else.
Graphic* AsGraphic(Component& component);
class Mask* AsMask(Component& component);
class Group* AsGroup(Component& component);
class Canvas* AsCanvas(Component& component);

}  // namespace engine

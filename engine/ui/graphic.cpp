#include "engine/ui/graphic.h"

#include "engine/core/component.h"
#include "engine/ui/canvas.h"
#include "engine/ui/mask.h"

namespace engine {

void Graphic::Describe(Fields& fields) { fields("color", color)("touchable", touchable); }
void Graphic::SetColor(const Color& next) {
  if (color == next) return;
  color = next;
  object().MarkChanged();
}

Part FindPart(Component& c) {
  Part part = dynamic_cast<Graphic*>(&c)  ? Part::Graphic
              : dynamic_cast<Mask*>(&c)   ? Part::Mask
              : dynamic_cast<Group*>(&c)  ? Part::Group
              : dynamic_cast<Canvas*>(&c) ? Part::Canvas
                                          : Part::Other;
  c.type().part_in_pictures = uint8_t(part);
  return part;
}
template <class T> static T* As(Component& c, Part wanted) { return PartOf(c) == wanted ? static_cast<T*>(&c) : nullptr; }
Graphic* AsGraphic(Component& c) { return As<Graphic>(c, Part::Graphic); }
Mask* AsMask(Component& c) { return As<Mask>(c, Part::Mask); }
Group* AsGroup(Component& c) { return As<Group>(c, Part::Group); }
Canvas* AsCanvas(Component& c) { return As<Canvas>(c, Part::Canvas); }

}  // namespace engine

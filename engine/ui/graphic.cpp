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

enum Part : uint8_t { kUnknown, kOther, kGraphic, kMask, kGroup, kCanvas };

static Part FindPart(Component& c) {
  if (dynamic_cast<Graphic*>(&c)) return kGraphic;
  if (dynamic_cast<Mask*>(&c)) return kMask;
  if (dynamic_cast<Group*>(&c)) return kGroup;
  return dynamic_cast<Canvas*>(&c) ? kCanvas : kOther;
}
// A class is always the same part, so that one dynamic cast per class is enough.
template <class T> static T* As(Component& c, Part wanted) {
  uint8_t& part = c.type().part_in_pictures;
  if (part == kUnknown) part = FindPart(c);
  return part == wanted ? static_cast<T*>(&c) : nullptr;
}
Graphic* AsGraphic(Component& c) { return As<Graphic>(c, kGraphic); }
Mask* AsMask(Component& c) { return As<Mask>(c, kMask); }
Group* AsGroup(Component& c) { return As<Group>(c, kGroup); }
Canvas* AsCanvas(Component& c) { return As<Canvas>(c, kCanvas); }

}  // namespace engine

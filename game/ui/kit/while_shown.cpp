#include "game/ui/kit/while_shown.h"

#include "engine/core/component.h"

namespace game {

COMPONENT(WhileShown, engine::Component, objects, graphics, on, off)

void WhileShown::Show(bool shown) {
  for (auto& object : objects) if (object) object->SetActive(shown);
  for (auto& graphic : graphics) if (graphic) graphic->SetColor(shown ? on : off);
}

}  // namespace game

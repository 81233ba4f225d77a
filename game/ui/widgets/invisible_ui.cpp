#include "game/ui/widgets/invisible_ui.h"

#include "engine/core/component.h"

namespace game {

COMPONENT(InvisibleUI, engine::Graphic)

}  // namespace game

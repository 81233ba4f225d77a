#include "game/scenes/scout/scout_base.h"

namespace game::Scout {

COMPONENT_NAMED("Scout.ScoutBase", ScoutBase, engine::Component)

}  // namespace game::Scout

#include "game/platform/singleton.h"

namespace game {

COMPONENT(CommonObject, engine::Component)

}  // namespace game

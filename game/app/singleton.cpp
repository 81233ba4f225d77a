#include "game/app/singleton.h"

namespace game {

COMPONENT(CommonObject, engine::Component)

}  // namespace game

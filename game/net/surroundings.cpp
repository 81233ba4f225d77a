#include "game/net/surroundings.h"

namespace game {

Surroundings& Surroundings::Instance() {
  static Surroundings surroundings;
  return surroundings;
}

}  // namespace game

#include "game/start/joins/joins.h"

#include <utility>

namespace game {

#define JOIN(feature) void Join##feature();
#include "game/start/joins/list.h"
#undef JOIN

void JoinFeatures() {
  static bool have_joined = false;
  if (std::exchange(have_joined, true)) return;
#define JOIN(feature) Join##feature();
#include "game/start/joins/list.h"
#undef JOIN
}

}  // namespace game

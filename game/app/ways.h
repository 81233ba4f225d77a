#pragma once
// Where the session leads the player: into the game, and back to the title. A change of scenes is refused while another
// one runs, and then asked for again; the last wish counts.
#include "game/data/scene_name.h"
#include "game/features.h"

namespace game {

struct Ways {
  static void Enter(SceneName scene);
  static void BeginTitle(TitleState state, bool for_maintenance);   // a change that runs leads there instead
};

}  // namespace game

#include "game/features.h"
#include "game/scenes/formation/tactics/skill_overwrite_window.h"

namespace game {

void JoinSkills() {
  ask::skills.overwrite = [](auto player, int place, auto changed) { SkillOverwriteWindow::Open(player, place, changed); };
}

}  // namespace game

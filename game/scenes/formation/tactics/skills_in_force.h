#pragma once
// Which habits and friendships of a side's footballers count, where several are about the same: the best one does, and
// it knows how many others it stands for.
#include <vector>

#include "game/team/passive_skill.h"

namespace game {

// In the order in which they are shown.
std::vector<EnabledPassiveSkill> InForce(std::vector<EnabledPassiveSkill> habits);
std::vector<EnabledNationalityBoostSkill> InForce(std::vector<EnabledNationalityBoostSkill> friendships);

}  // namespace game

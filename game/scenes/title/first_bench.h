#pragma once
// A club that has too few footballers for its first bench gets some more, and those who are free sit down there. It goes on
// by itself while the game begins; where the server doesn't answer, the next start tries again.
#include "engine/core/step.h"

namespace game {

engine::Task<> FillFirstBench();

}  // namespace game

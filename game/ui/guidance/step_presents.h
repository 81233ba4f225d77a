#pragma once
// The first steps of a new club bring it things, which the server has put into its bag. The assistant hands them over, once.
#include "engine/core/step.h"

namespace game {

engine::Task<> HandOverStepPresents();   // those of all steps that the club has reached; ends at once without any

}  // namespace game

#pragma once
// What goes with each press of a toggle: asked when a finger lets go, and kept until the press has been answered.
#include <memory>

#include "engine/core/hook.h"

namespace engine {

extern Hook<std::shared_ptr<void>()> press_companion;

}  // namespace engine

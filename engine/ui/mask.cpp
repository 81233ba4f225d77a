#include "engine/ui/mask.h"

#include "engine/core/component.h"

namespace engine {

COMPONENT(Mask, Component, sprite, margin, show)

}  // namespace engine

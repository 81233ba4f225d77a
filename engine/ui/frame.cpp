#include "engine/ui/frame.h"

#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/ui/keys.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace engine {

void RunFrame(double seconds) {
  Touches::Frame();
  Keys::Frame();
  Scenes::Frame();
  World::Frame(seconds);
  Screen::Layout();
  Screen::Draw();
  World::EndFrame();
}

}  // namespace engine

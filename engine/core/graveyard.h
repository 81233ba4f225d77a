#pragma once
// What is destroyed keeps its memory until the frame ends, so that loops and callbacks still on their way may touch it.
// For the engine alone, but for IsAwaited.
#include "engine/core/log.h"
#include "engine/core/object.h"

namespace engine {

struct Graveyard {
  static void Await(GameObject* object);            // to be destroyed when the frame ends
  static bool IsAwaited(const GameObject& object);  // it is, or something above it
  static void Take(std::unique_ptr<Object> object);
  static void Mend(GameObject* parent);             // it has gaps among its children
};

// An error ends the callback, not the game.
template <class F> void Guarded(Component& component, const char* callback, const F& call) {
  try {
    call();
  } catch (const std::exception& e) {
    LogError(std::string(component.type().name) + "." + callback + " of " + component.name(), e.what());
  }
}

}  // namespace engine

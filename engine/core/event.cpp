/*
 * Fire calls the scene file's handlers first, then the functions added by code in the order they
 * were added, passing over those whose component is gone.
 */
#include "engine/core/event.h"

#include "engine/core/graveyard.h"

namespace engine {

void Event::Add(Component* owner, std::function<void()> function) {
  // Wrapped to drop the argument, so that both overloads share one list.
  functions_.push_back({owner, [function = std::move(function)](const Argument&) { function(); }});
}
void Event::Add(Component* owner, std::function<void(const Argument&)> function) {
  functions_.push_back({owner, std::move(function)});
}
void Event::RemoveFunctions() { functions_.clear(); }

// Works on copies: a handler may destroy the control, or change who listens.
void Event::Fire(const Argument& value) {
  auto handlers = calls;
  auto functions = functions_;
  // Targets are looked up one by one at their turn, since an earlier handler may have destroyed a
  // later one.
  for (auto& call : handlers)
    if (Component* target = call.target.Get())
      Guarded(*target, call.handler->name.data(),
              [&] { call.handler->call(*target, call.handler->handler, call.fixed ? call.argument : value); });
  for (auto& function : functions)
    if (Component* owner = function.owner.Get()) Guarded(*owner, "event", [&] { function.call(value); });
}

}  // namespace engine

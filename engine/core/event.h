#pragma once
// What happens when a control is used: handlers named in the scene file, and functions added by code.
#include <functional>

#include "engine/core/fields.h"
#include "engine/core/object.h"

namespace engine {

class Event {
 public:
  // The function is forgotten when `owner` is destroyed. Functions are not copied with the object.
  void Add(Component* owner, std::function<void()> function);
  void Add(Component* owner, std::function<void(const Argument&)> function);
  void RemoveFunctions();
  void Fire(const Argument& value = {});
  bool empty() const { return calls.empty() && functions_.empty(); }

  struct Call {   // from a scene file; a fixed argument replaces the event's value
    Ref<Component> target;
    const Field* handler = nullptr;
    Argument argument;
    bool fixed = false;
  };
  std::vector<Call> calls;

  Event() = default;
  Event(const Event& other) : calls(other.calls) {}
  Event& operator=(const Event& other) {
    calls = other.calls;
    return *this;
  }

 private:
  struct Function {
    Ref<Component> owner;
    std::function<void(const Argument&)> call;
  };
  std::vector<Function> functions_;
};

}  // namespace engine

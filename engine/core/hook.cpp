#include "engine/core/hook.h"

#include "engine/core/log.h"

namespace engine {

static std::vector<AnyHook*>& Hooks() {
  static std::vector<AnyHook*> hooks;
  return hooks;
}
AnyHook::AnyHook(std::string_view name) : name_(name) { Hooks().push_back(this); }
AnyHook::~AnyHook() { std::erase(Hooks(), this); }
const std::vector<AnyHook*>& AnyHook::All() { return Hooks(); }
void AnyHook::LogFailure(const char* what) const { LogError(name_, what); }

}  // namespace engine

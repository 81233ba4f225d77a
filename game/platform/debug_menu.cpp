#include "game/platform/debug_menu.h"

#include "engine/core/fields.h"
#include "engine/device/device.h"
#include "game/platform/debug.h"

namespace game {

static std::string Key(std::string_view name) { return "debug_" + std::string(name); }

bool DebugMenu::IsDebugEnable(std::string_view name) { return kDevelopment && engine::Preferences::GetInt(Key(name)); }
void DebugMenu::SetDebugEnable(ParamName name, bool on) {
  if (kDevelopment) engine::Preferences::SetInt(Key(engine::EnumName(name)), on);
}

}  // namespace game

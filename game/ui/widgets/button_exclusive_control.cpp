#include "game/ui/widgets/button_exclusive_control.h"

#include <utility>

#include "game/app/features.h"

namespace game {

static void UnlockAll() { ButtonExclusiveControl::GetInstance().Unlock(ButtonExclusiveControl::Layer::Global); }
static const bool joined = (Features::unlock_buttons = UnlockAll, true);

ButtonExclusiveControl& ButtonExclusiveControl::GetInstance() {
  static ButtonExclusiveControl instance;
  return instance;
}
bool ButtonExclusiveControl::Lock(Layer layer) { return !std::exchange(m_IsLock.at(static_cast<int>(layer)), true); }

}  // namespace game

#include "game/app/button_exclusive_control.h"

#include <utility>

namespace game {

ButtonExclusiveControl& ButtonExclusiveControl::GetInstance() {
  static ButtonExclusiveControl instance;
  return instance;
}
bool ButtonExclusiveControl::Lock(Layer layer) { return !std::exchange(m_IsLock.at(static_cast<int>(layer)), true); }

}  // namespace game

#pragma once
// One action at a time: a button that changes the scene, opens dialogs or sends a request takes the lock first, and
// gives it back on every way out. Scenes give it back when they have begun.
//
//   if (!ButtonExclusiveControl::GetInstance().Lock(ButtonExclusiveControl::Layer::Global)) return;
#include <array>

namespace game {

class ButtonExclusiveControl {
 public:
  enum class Layer { Global, Num };
  static ButtonExclusiveControl& GetInstance();
  bool Lock(Layer layer);   // false: somebody has it
  void Unlock(Layer layer) { m_IsLock.at(static_cast<int>(layer)) = false; }

 private:
  std::array<bool, static_cast<int>(Layer::Num)> m_IsLock{};
};

}  // namespace game

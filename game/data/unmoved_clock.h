#pragma once
// A clock that goes on from where it stood, whoever sets it meanwhile: the player, or the network.
#include <functional>

namespace game {

// `running` never jumps; both are seconds. The clock is read once, now.
inline std::function<double()> Unmoved(const std::function<double()>& clock, std::function<double()> running) {
  const double began = clock() - running();
  return [running = std::move(running), began] { return began + running(); };
}

}  // namespace game

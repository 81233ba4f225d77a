#include "game/app/ahead.h"

#include "game/net/network_manager.h"

namespace game {

void Newness::Begin() {
  began_after_ = ended_;
  begun_ = engine::Clock::Real();
  session_ = NetworkManager::Instance().mSessionId;
}
bool Newness::Lasts() const {
  constexpr double kSeconds = 5;
  const bool is_recent = begun_ && engine::Clock::Real() - begun_ < kSeconds;
  return is_recent && began_after_ == ended_ && session_ == NetworkManager::Instance().mSessionId;
}

}  // namespace game

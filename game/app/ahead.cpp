#include "game/app/ahead.h"

#include "game/net/network_manager.h"

namespace game {

void Newness::Begin() {
  began_after_ = ended_;
  came_.reset();
  session_ = NetworkManager::Instance().mSessionId;
}
void Newness::Come() { came_ = engine::Clock::Real(); }
bool Newness::Lasts() const {
  const bool is_recent = !came_ || engine::Clock::Real() - *came_ < moment;
  return is_recent && began_after_ == ended_ && session_ == NetworkManager::Instance().mSessionId;
}

}  // namespace game

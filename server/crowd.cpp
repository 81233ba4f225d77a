#include "server/crowd.h"

namespace game::server {

static constexpr size_t kShared = 4000 * Crowd::kUsual;

int Crowd::Enter(std::function<void()> leave) {
  members_[++last_].leave = std::move(leave);
  Grow(last_, kUsual);
  return last_;
}
void Crowd::Grow(int number, size_t bytes) {
  const auto member = members_.find(number);
  if (member == members_.end()) return;
  member->second.bytes += bytes;
  bytes_ += bytes;
  while (bytes_ > kShared && members_.size() > 1) {
    const auto leave = members_.begin()->second.leave;
    Left(members_.begin()->first);
    leave();
  }
}
void Crowd::Left(int number) {
  const auto member = members_.find(number);
  if (member == members_.end()) return;
  bytes_ -= member->second.bytes;
  members_.erase(member);
}

}  // namespace game::server

#include "game/net/club_news.h"

namespace game {

// Who only asks may have seen the club before somebody changed it. Of two changes the later one counts.
bool ClubNews::CountReply(int known, bool only_asks, int64_t time) {
  const bool is_overtaken = known != changes_ && (only_asks || time < last_change_);
  if (only_asks) return !is_overtaken;
  ++changes_;
  if (!is_overtaken) last_change_ = time;
  return !is_overtaken;
}

}  // namespace game

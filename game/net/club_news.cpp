#include "game/net/club_news.h"

namespace game {

// Who changes nothing may have seen the club before somebody changed it. Of two changes the later one counts.
bool ClubNews::IsNewest(int64_t time) {
  const bool changes = kind_ == CallKind::Change;
  const bool is_overtaken = known_ != changes_ && (!changes || time < last_change_);
  if (!changes) return !is_overtaken;
  ++changes_;
  if (!is_overtaken) last_change_ = time;
  return !is_overtaken;
}

}  // namespace game

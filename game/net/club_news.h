#pragma once
// The club comes with the replies of both families of requests, and replies may come late. One count of its changes keeps
// the newest:
//
//   const int known = ClubNews::Known();   // as the request goes out
//   if (ClubNews::CountReply(known, only_asks, time)) Take(reply.club);
#include <cstdint>

namespace game {

struct ClubNews {
  static int Known() { return changes_; }
  // `only_asks`: the request has changed nothing itself. `time` is when the server has answered, in seconds since 1970.
  static bool CountReply(int known, bool only_asks, int64_t time);
  // The server has ended a match that the player had left: squad and bag have changed, and no reply has brought them.
  static inline bool has_played_on = false;

 private:
  static inline int changes_ = 0;
  static inline int64_t last_change_ = 0;
};

}  // namespace game

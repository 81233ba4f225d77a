#pragma once
// The club as the server tells of it, in replies of both families that may come late. An answer that was made before the
// player's last change would bring back what he has given away, and take what he has just got. So each call has a ClubNews,
// and whoever asks finds the club as it is, without a thought of it:
//
//   do {
//     news.GoOut();
//     reply = co_await Send(request);
//   } while (news.MustAskAgain());                    // nobody hears of the older answer
//   if (reply.has_played_on) news.HearOfLeftMatch();
//   if (news.IsNewest(reply.time)) Take(reply.club);
#include <cstdint>

#include "game/net/command.h"

namespace game {

class ClubNews {
 public:
  explicit ClubNews(Network::Command command) : kind_(KindOfCall(command)) {}

  void GoOut() { known_ = changes_; }
  // It is a report, and the club has changed since it was asked for. Five times at most: then the answer will do.
  bool MustAskAgain() { return kind_ == CallKind::Report && known_ != changes_ && asked_again_++ < 5; }
  void HearOfLeftMatch() { ++changes_, ++known_; }   // squad and bag have changed, and no reply has brought them
  // Counts the reply, once; `time` is when the server has answered, in seconds since 1970. False: a newer one was here before.
  bool IsNewest(int64_t time);

 private:
  static inline int changes_ = 0;   // of the club, by whatever call
  static inline int64_t last_change_ = 0;
  const CallKind kind_;
  int known_ = 0, asked_again_ = 0;
};

}  // namespace game

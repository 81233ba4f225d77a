#pragma once
// The server's records as ours, and back, one by one or as whole lists. Each pair has a CopyFrom(to, from), which
// stands beside our record, or here for the small ones.
//
//   mUserTeams = ApiDataUtil::SetResponseData<TeamData>(reply.user_teams());   // std::vector<TeamData>
#include <vector>

#include "game/models/item_stack.h"
#include "game/models/other_user.h"
#include "game/models/user_badges.h"

namespace common { class FieldUniformItems; class KeeperUniformItems; }
namespace item { class UserTicket; }
namespace notice { class UserBadges; }
namespace user { class OtherUser; }

namespace game {

struct ApiDataUtil {
  template <class T0, class T1> static T0 SetResponseData(const T1& source) {
    T0 made;
    CopyFrom(made, source);
    return made;
  }
  template <class T0, class List> requires requires(const List& list) { list.begin(); }
  static std::vector<T0> SetResponseData(const List& list) {
    std::vector<T0> made(list.size());
    for (size_t i = 0; auto& source : list) CopyFrom(made[i++], source);
    return made;
  }
  template <class T0, class T1> static auto SetRequestData(const T1& source) { return SetResponseData<T0>(source); }
};

void CopyFrom(FieldUniformItems& kit, const common::FieldUniformItems& message);
void CopyFrom(KeeperUniformItems& kit, const common::KeeperUniformItems& message);
void CopyFrom(OtherUser& club, const user::OtherUser& message);   // what the message lacks becomes 0, empty or none
void CopyFrom(UserBadges& badges, const notice::UserBadges& message);
void CopyFrom(UserTicket& ticket, const item::UserTicket& message);

}  // namespace game

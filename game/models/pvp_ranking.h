#pragma once
// Tables of tournaments: of the group that a club plays in, and of everybody's prizes.
#include "game/models/other_user.h"
#include "game/models/pvp_results.h"

namespace game {

struct PvpRankingData {   // a row of a group's table
  int ranking = 0;        // 0: no place yet
  std::optional<OtherUser> other_user;
  std::optional<UserPvpResult> pvp_result;   // none: no figures
};

struct UserRankingData {   // a row of the leader board, of a week or of all time
  int Id = 0;              // 0: the club has no record there
  int Ranking = 0, UserId = 0;
  std::string UserName;
  uint64_t EarnedToken = 0;
  int NumRank1 = 0, NumRank2 = 0, NumRank3 = 0, TotalEntryNum = 0;   // how often it was there, and took part
};

}  // namespace game

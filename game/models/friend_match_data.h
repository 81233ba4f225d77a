#pragma once
// What a friendly match costs and brings.
#include "game/data/manager_base.h"

namespace game {

struct FriendMatchData : DataBasis {
  int id = 0, match_point_cost = 0;
  int award_win_club_exp = 0, award_lose_club_exp = 0, award_draw_club_exp = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  int award_win_club_money = 0, award_lose_club_money = 0, award_draw_club_money = 0;
  std::string drop_guild_point_list;   // these two are the server's business
  int drop_guild_point_rate = 0;
  FIELDS(id, match_point_cost, award_win_club_exp, award_lose_club_exp, award_draw_club_exp, award_win_footballer_exp,
         award_lose_footballer_exp, award_draw_footballer_exp, award_win_club_money, award_lose_club_money,
         award_draw_club_money, drop_guild_point_list, drop_guild_point_rate)
};
class FriendMatchDataManager : public ManagerBase<FriendMatchDataManager, FriendMatchData> {
 public:
  FriendMatchDataManager();
};

}  // namespace game

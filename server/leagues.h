#pragma once
// Career leagues: who plays whom, what a match has changed, and how clubs stand. All of it happens within a call, for its
// user. A match has one key from its opponent to its settlement; whatever is reported twice under it counts once.
#include <string>

#include "server/call.h"
#include "server/rivals.h"

namespace league { class SaveLeagueMatchResponse; class UserLeagueResult; }

namespace game::server {

struct League {
  int id = 0, league_class = 0, next_class = 0, npc_matching_count = 0, promotion_point = 0, league_award_goal_token = 0;
  std::string opponent_npc_club_ids, drop_award_items;
  int drop_rate = 0;   // percent
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  int award_win_goal_token = 0, award_lose_goal_token = 0, award_draw_goal_token = 0;
  FIELDS(id, league_class, next_class, npc_matching_count, promotion_point, league_award_goal_token, opponent_npc_club_ids,
         drop_award_items, drop_rate, award_win_footballer_exp, award_lose_footballer_exp, award_draw_footballer_exp,
         award_win_goal_token, award_lose_goal_token, award_draw_goal_token)
};

League PresentLeague(Call& call);   // a club that is in none enters the first
void ReadStanding(const Call& call, int league_id, league::UserLeagueResult& standing);
OpponentGameNpcClubId NextRival(const Call& call, const League& league);

struct LeagueMatch {
  enum Stage { Opened, HalfKnown, Known, Settled };
  std::string key;
  int league_id = 0, npc_club_id = 0;
  Stage stage = Opened;
  int user_score = 0, opponent_score = 0;
};
LeagueMatch OpenMatch(Call& call, const League& league, const OpponentGameNpcClubId& rival);   // goes on with one that was left
LeagueMatch FindMatch(const Call& call, const std::string& key);                     // refuses a key that isn't the user's
void NoteScore(Call& call, const LeagueMatch& match, LeagueMatch::Stage stage, int user_score, int opponent_score);

// Settles it by the score that is known: points, drops, promotion. Once it has been, the same answer is given again.
void Settle(Call& call, const LeagueMatch& match, league::SaveLeagueMatchResponse& reply);

}  // namespace game::server

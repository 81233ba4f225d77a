#pragma once
// A group whose clubs all meet each other, as leagues and cups have them: its table, and what the others play meanwhile.
//
//   call.Aside([&] { others = PlayOthers(rivals, day, [&](int rival) { return MakeRival(...); }); });
//   CountDay(table, day, {2, 1}, others);
#include <functional>
#include <memory>
#include <vector>

#include "game/models/career.h"
#include "game/models/other_user.h"

namespace game {
class Team;
}

namespace game::server {

using GroupTable = std::vector<LeagueRanking>;   // the player's club, then its rivals in the order in which it meets them

LeagueRanking RowOf(int kind, const OtherUser& club);
GroupTable Ranked(GroupTable table);             // with their places; the first comes first
const LeagueRanking& OwnRow(const GroupTable& ranked);

struct RivalScore {   // between rivals, by their numbers
  int home = 0, away = 0, home_goals = 0, away_goals = 0;
};
// The matches between those whom the club doesn't meet on this day. There is an odd number of rivals.
std::vector<RivalScore> PlayOthers(int rivals, int day, const std::function<std::shared_ptr<Team>(int rival)>& team);

struct OwnScore { int goals = 0, against = 0; };
void CountDay(GroupTable& table, int day, OwnScore own, const std::vector<RivalScore>& others);

}  // namespace game::server

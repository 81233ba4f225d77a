#include "server/standings.h"

#include <algorithm>

#include "server/sides.h"

namespace game::server {

LeagueRanking RowOf(int kind, const OtherUser& club) {
  return {.opponent_type = kind, .opponent_id = club.user_id, .club_name = club.club_name,
          .nationality_id = club.nationality_id, .emblem_item_id = club.emblem_item_id};
}
GroupTable Ranked(GroupTable table) {
  std::ranges::stable_sort(table, [](auto& a, auto& b) {
    return std::tuple(a.point, a.goal_diff, a.win) > std::tuple(b.point, b.goal_diff, b.win);
  });
  for (size_t i = 0; i < table.size(); ++i) table[i].ranking = static_cast<int>(i) + 1;
  return table;
}
const LeagueRanking& OwnRow(const GroupTable& ranked) {
  static const LeagueRanking nobody;
  const auto own = std::ranges::find(ranked, LeagueRanking::USER, &LeagueRanking::opponent_type);
  return own == ranked.end() ? nobody : *own;
}

std::vector<RivalScore> PlayOthers(int rivals, int day, const std::function<std::shared_ptr<Team>(int rival)>& team) {
  std::vector<RivalScore> scores;
  for (int apart = 1; apart <= (rivals - 1) / 2; ++apart) {   // whoever meets the club today is left out
    const int home = (day + apart) % rivals, away = (day % rivals - apart + rivals) % rivals;
    const Score score = PlayMatch(team(home), team(away));
    scores.push_back({home, away, score.home, score.away});
  }
  return scores;
}

static void Count(LeagueRanking& row, int goals, int against) {
  row.goal_diff += goals - against;
  row.point += goals > against ? 3 : goals == against;
  ++(goals > against ? row.win : goals == against ? row.draw : row.lose);
}
void CountDay(GroupTable& table, int day, OwnScore own, const std::vector<RivalScore>& others) {
  const int rivals = static_cast<int>(table.size()) - 1;
  Count(table[0], own.goals, own.against);
  Count(table[1 + day % rivals], own.against, own.goals);
  for (const RivalScore& score : others) {
    Count(table[1 + score.home], score.home_goals, score.away_goals);
    Count(table[1 + score.away], score.away_goals, score.home_goals);
  }
}

}  // namespace game::server

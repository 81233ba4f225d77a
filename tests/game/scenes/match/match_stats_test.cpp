// The numbers of a cup's match, as its server remembers them.
#include "game/scenes/match/result/match_stats.h"

#include <gtest/gtest.h>

#include "game/net/legacy/requests/cups.h"
#include "tests/support/real_tables.h"

namespace game {

TEST(MatchNumbers, AreReadOutOfACupsRecord) {
  testing_support::SetUpTables({"pc_footballers", "match_constants"});
  CupStats cup;
  cup.user_score = 1, cup.opponent_score = 1;
  cup.user_possession = 4, cup.opponent_possession = 6;   // chances out of ten
  cup.user_rating_footballers = std::vector<Rating>{{12, "", 7.5f, 1}, {13, "Teapot", 0.f, 0}, {0, "", 1.2f, 0}};
  cup.opponent_rating_footballers = std::vector<Rating>{{14, "", std::nullopt, 1}};
  MatchStats stats = MatchStats::Of(cup);
  EXPECT_EQ(stats.ours.possession, 40);
  ASSERT_EQ(stats.ours.footballers.size(), 1u) << "whoever hasn't played has no mark";
  EXPECT_FALSE(stats.ours.footballers[0].name.empty());
  EXPECT_EQ(stats.theirs.footballers.size(), 1u);
  EXPECT_FLOAT_EQ(stats.coaching, 1.2f);

  const auto advice = [&](int possession, int skills, int shots, int set_plays, int score) {
    stats.ours = {.score = score, .possession = possession, .skills = skills, .shots = shots, .set_plays = set_plays};
    stats.theirs = {.score = 1, .skills = 3, .shots = 3, .set_plays = 3};
    return stats.Advice();
  };
  EXPECT_EQ(advice(40, 0, 0, 0, 1), "MESS_MATCH_RESULT_S_STATS_02");
  EXPECT_EQ(advice(41, 2, 0, 0, 2), "MESS_MATCH_RESULT_S_STATS_04");
  EXPECT_EQ(advice(41, 3, 2, 0, 0), "MESS_MATCH_RESULT_S_STATS_09");
  EXPECT_EQ(advice(41, 3, 3, 3, 0), "MESS_MATCH_RESULT_S_STATS_15");
}

}  // namespace game

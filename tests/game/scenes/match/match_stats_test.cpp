// The numbers of a match: just played, or as a cup's server remembers them.
#include "game/scenes/match/result/match_stats.h"

#include <gtest/gtest.h>

#include "game/net/legacy/requests/cups.h"
#include "tests/game/team/sides.h"
#include "tests/support/real_tables.h"

namespace game {

TEST(MatchNumbers, TellWhoBeganAndWhoCameOn) {
  const std::shared_ptr<Team> home = testing_team::MakeSide(), away = testing_team::MakeSide(6);
  Match match(home, away, GameRandom(7));
  match.PlayHalf();
  Player *goes = home->GetFieldPlayerData(4), *comes = home->GetSubPlayerData(3);
  goes->mName = "Gone", comes->mName = "Fresh";
  ASSERT_TRUE(home->ChangePlayer(goes, comes, false));
  match.mIsSecondHalf = true;
  match.PlayHalf();
  const MatchStats stats = MatchStats::Of(MatchDay(), match);
  ASSERT_EQ(stats.ours.footballers.size(), 12u);
  EXPECT_EQ(stats.ours.footballers[5].name, "Gone") << "where he stood";
  EXPECT_EQ(stats.ours.footballers[11].name, "Fresh");
  for (size_t i = 0; i < 12; ++i) EXPECT_EQ(stats.ours.footballers[i].is_substitute, i == 11) << i;
  EXPECT_EQ(stats.theirs.footballers.size(), 11u);
}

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

// The arena's tables, as players have them.
#include <gtest/gtest.h>

#include "game/app/career/arena_clubs.h"
#include "game/models/opponent_data.h"
#include "game/net/legacy/requests/other_matches.h"
#include "game/save/json_helper.h"
#include "tests/support/real_tables.h"

namespace game {

using Classes = ArenaClassesDataManager;

struct Arena : testing::Test {
  void SetUp() override { testing_support::SetUpTables(); }
};

TEST_F(Arena, KnowsWhatAClassIsLike) {
  ASSERT_TRUE(Classes::GetDataByLevel(1));
  EXPECT_FALSE(Classes::GetDataByLevel(99));
  EXPECT_EQ(Classes::GetDataByLevel(1)->LoadClassImage(), "Scene/Arena/Sprite/ArenaClass01");
  EXPECT_EQ(Classes::GetCanEntryRankingLevel(), 4);
  EXPECT_EQ(Classes::TryGetStadiumId(4), 15);
  EXPECT_EQ(Classes::TryGetStadiumId(8), std::nullopt);
  const auto awards = Classes::GetArenaClassPlayAwards(1), top = Classes::GetShowTopArenaClassAwards(1);
  ASSERT_EQ(awards.size(), 3u);
  EXPECT_EQ(awards[0]->GetAwardItem().cnt, 100);
  EXPECT_EQ(top.size(), 2u);
  EXPECT_TRUE(Classes::GetArenaClassPlayAwards(99).empty());
}

TEST_F(Arena, HasAPictureForEachPartOfASeason) {
  ArenaBannerTypesDataManager::Instance().Setup(
      "id,assetbundle_file_name,file_name,level,type,assetbundle_no\n1,arena,soon,4,1,1\n2,arena,now,4,2,1\n", 1);
  using enum ArenaBannerTypesData::Type;
  EXPECT_EQ(ArenaBannerTypesDataManager::GetBannerDataByType(4, RANKING_DETAIL_OPEN)->file_name, "now");
  EXPECT_FALSE(ArenaBannerTypesDataManager::GetBannerDataByType(3, RANKING_DETAIL_OPEN));
}
TEST(ArenaReplies, AreReadAlsoWithoutEarlierSeasons) {
  ArenaRankingData ranking;
  ASSERT_TRUE(JsonHelper::FromText(R"({"current_ranking": {"schedule_id": 2, "rank": 7, "rival": [], "top": [
      {"rank": 1, "win": 9, "lose": 0, "draw": 3, "goal_diff": 12, "point": 30, "total_goal": 21, "other_user": null}]},
      "before_ranking": null, "total_league_ranking": null, "status": 1})", ranking));
  EXPECT_EQ(ranking.current_ranking->top.at(0).point, 30);
  EXPECT_FALSE(ranking.before_ranking);
}

TEST_F(Arena, GivesRanksTheLargerOfTwoAwards) {
  const auto awards = ArenaRankingAwardsDataManager::GetArenaRankingAwardsDataGroup(1001);
  ASSERT_FALSE(awards.empty());
  auto cluster = ArenaRankingAwardsClusteredData::GetClusterData(*awards[0]);
  const AwardItem first = cluster.items.at(0);
  for (int more : {5, -1}) cluster.add({first.target_type, first.target_value, first.cnt + more});
  cluster.add({5, 2, 1});
  ASSERT_EQ(cluster.items.size(), 2u);
  EXPECT_EQ(cluster.items[0].cnt, first.cnt + 5);
}

TEST_F(Arena, MakesClubsAsStrongAsTheirClass) {
  auto lowest = Classes::GetDataByLevel(1);
  using enum ArenaClubs::ArenaNpcType;
  for (auto type : {Npc, Promotion}) {
    auto opponent = ArenaClubs::GetOpponent(*lowest, type, lowest->promotion_opponent_id);
    ASSERT_TRUE(opponent);
    auto& wanted = type == Npc ? lowest->npc_opponent_configuration_result : lowest->promotion_opponent_configuration_result;
    EXPECT_EQ(opponent->user.level, wanted->club_level);
    ASSERT_EQ(opponent->userFootballers.size(), 11u);
    int before = ArenaNpcClubDataManager::Get(lowest->promotion_opponent_id)->GetTotalPower(), power = before;
    for (auto& [info, footballer] : opponent->userFootballers)
      for (int more : footballer->AbilityColumns::GetAbilityArray()) power += more;
    EXPECT_EQ(power, wanted->club_power);
  }
  EXPECT_FALSE(ArenaClubs::GetOpponent(*lowest, Npc, 9999));

  ArenaClassData silent = *lowest;
  silent.npc_opponent_configuration = R"({"club_power":1,"club_level":1,"skill1_level":1,"skill2_level":1,"setplay_skill_level":1})";
  silent.AfterSetup();
  EXPECT_FALSE(ArenaClubs::GetOpponent(silent, Npc, lowest->promotion_opponent_id)) << "a value is missing";
  EXPECT_TRUE(ArenaClubs::GetOpponent(silent, Promotion, lowest->promotion_opponent_id));
}

}  // namespace game

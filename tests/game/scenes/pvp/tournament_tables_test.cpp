// What the tournament screen makes of the tables, as they ship.
#include "game/data/game_time.h"
#include "game/scenes/pvp/awards_window.h"
#include "game/scenes/pvp/tournament_filter.h"
#include "tests/support/real_tables.h"

namespace game {

struct TournamentTables : testing::Test {
  void SetUp() override {
    testing_support::SetUpTables({"game_constants", "pvp_schedules", "pvp_awards", "regulations", "field_effects",
                                  "field_effect_conditions", "field_effect_schedules"});
  }
};

TEST_F(TournamentTables, AreFilteredByWhatTheirRulesOrTheirPitchAreAbout) {
  using Filter = PvpTournamentFilterMatching;
  using Effect = Filter::FieldEffectCategory;
  const auto finds = [](int regulation, int effects, int schedule) {
    return Filter(regulation, effects).IsMatching(*PvpScheduleDataManager::Get(schedule));
  };
  constexpr int kOpenGate = 26002, kPlainWool = 26003, kTwoTreasures = 26027;   // no rules; a rarity; one of a kind
  for (int any : {kOpenGate, kPlainWool}) EXPECT_TRUE(finds(0, 0, any));
  EXPECT_TRUE(finds(Filter::RARITY, 0, kPlainWool));
  EXPECT_TRUE(finds(Filter::RARITY | Filter::NFT, 0, kTwoTreasures)) << "one of several is enough";
  EXPECT_FALSE(finds(Filter::RARITY, 0, kOpenGate));
  EXPECT_FALSE(finds(Filter::CLUB_LEVEL, 0, kPlainWool));
  const int by_country = static_cast<int>(Effect::NATIONALITY);   // whom January helps
  EXPECT_TRUE(finds(0, by_country, kOpenGate)) << "a pitch is enough, too";
  EXPECT_FALSE(finds(0, static_cast<int>(Effect::NFT), kOpenGate));
}

TEST_F(TournamentTables, GivePlacesThatGetTheSameOneRow) {
  std::string rows;
  for (auto& group : GroupAwards(1)) {
    rows += std::to_string(group.HighRank()) + "-" + std::to_string(group.LowRank()) + ": " + std::to_string(group.Awards.size()) + "; ";
  }
  EXPECT_EQ(rows, "1-1: 2; 2-2: 2; 3-3: 2; 4-5: 2; 6-8: 1; ");
  EXPECT_TRUE(GroupAwards(0).empty());
}

}  // namespace game

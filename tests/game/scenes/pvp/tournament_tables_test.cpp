// What the tournament screen makes of the tables, as they ship.
#include <set>

#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/tables/text_data_manager.h"
#include "game/scenes/pvp/awards_window.h"
#include "game/scenes/pvp/tournament_filter.h"
#include "game/team/pvp_regulation_data.h"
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

// A player reads in the game what is asked of him, for each tournament until the end of the tables.
TEST_F(TournamentTables, SayEachRuleOfEachTournament) {
  testing_support::SetUpTables({"big_pvp_schedules", "rarities", "nationalities", "pc_footballers", "formations"});
  TextDataManager::Instance().LocalSetup();
  const auto words_of = [](int regulation) {
    const PvpRegulationData rules(RegulationDataManager::Get(regulation));
    std::string words;
    for (int i = 0; i < int(PvpRegulationData::Category::LENGTH); ++i) words += rules.GetRegulationDescription(PvpRegulationData::Category(i));
    return words;
  };
  int told = 0;
  const auto check = [&](const auto& tournament) {
    if (!tournament.regulation_id) return;
    const std::string words = words_of(tournament.regulation_id);
    EXPECT_FALSE(words.empty()) << tournament.name;
    EXPECT_EQ(words.find("MSG_"), words.npos) << words;
    ++told;
  };
  for (auto& tournament : PvpScheduleDataManager::AllDataToArray()) check(*tournament);
  for (auto& tournament : BigPvpScheduleDataManager::AllDataToArray()) check(*tournament);
  EXPECT_GT(told, 900);
}

// "Coming up" has something that can't be entered yet, at every hour of a year.
TEST_F(TournamentTables, AlwaysHaveSomethingNewToAnnounce) {
  const auto clock = GameTime::device_clock;
  double now = *ParseDateTime("2027-01-01 00:00:00");
  GameTime::device_clock = [&now] { return now; };
  int without = 0;
  for (const double end = now + 365 * 86400; now < end; now += 3600)
    without += std::ranges::none_of(PvpScheduleDataManager::GetPvpScheduleDatas(), [&](auto& row) { return row->EntryStartAt() > now; });
  GameTime::device_clock = clock;
  EXPECT_EQ(without, 0) << "hours";
}

// A footballer's great seasons are played with the same foot.
TEST_F(TournamentTables, AdmitAllLeftFeetToLeftFootOnly) {
  testing_support::SetUpTables({"pc_footballers"});
  constexpr int kLeftFeet = 61, kRight = 1;
  std::set<int> admitted;
  for (auto& each : RegulationDataManager::Get(kLeftFeet)->GetNeedTotalPcFootballerList()) admitted.insert(each.pc_footballer_id);
  for (auto& row : PcFootballerDataManager::AllDataToArray())
    EXPECT_EQ(admitted.contains(row->id), row->preferred_foot != kRight) << row->id << " " << row->name;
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

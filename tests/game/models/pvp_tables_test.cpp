/*
 * Checks tournament schedules and their awards, read from tables written out here as text: which
 * tournaments can be entered or played, which are announced and which ranks share an award. SetUp
 * loads the tables into the managers' single instances, GoTo then stops the game's clock at a
 * moment, and the queries answer for it. The one-day tournaments reuse the fixture with tables of
 * their own.
 */
#include "game/models/pvp_tables.h"

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/models/field_effect_tables.h"
#include "tests/support/real_tables.h"

namespace game {
namespace {

using Tournaments = PvpScheduleDataManager;

struct Tournament : testing::Test {
  const std::string kNumbers = ",1,0,8,64,0,5,0,0,0,0,";   // from the badge to the rate
  engine::TemporaryFolder device;
  const std::function<double()> clock = GameTime::device_clock;
  void SetUp() override {
    testing_support::SetUpTables({"game_constants"});
    std::string table = "id,name,description,badge_type,entry_token_cost,required_user_count,group_user_count,"
                        "regulation_id,field_effect_group,have_limit_rarity_5,have_limit_rarity_6,have_limit_rarity_7,"
                        "gm_token_rate,entry_start_at,entry_end_at,start_at,end_at,pvp_award_pattern_id\n";
    table += "1,,Bring\\na scarf" + kNumbers + "2026-03-01 00:00:00,2026-03-05 00:00:00,2026-03-05 00:00:01,"
             "2026-03-08 00:00:00,1\n";
    table += "2,," + kNumbers + "2026-03-03 00:00:00,2026-03-05 00:00:00,2026-03-05 00:00:01,,1\n";
    table += "3,," + kNumbers + "2026-03-03 00:00:00,2026-03-12 00:00:00,2026-04-01 00:00:00,2026-04-02 00:00:00,1\n";
    ASSERT_TRUE(Tournaments::Instance().Setup(table, 1));
  }
  void TearDown() override { GameTime::device_clock = clock; }
  static void GoTo(std::string_view moment) {
    // Parsed once and kept in the lambda, so time stands still until the next GoTo. The moment
    // must be readable, as the result is dereferenced.
    GameTime::device_clock = [now = double(*ParseDateTime(moment))] { return now; };
  }
  static std::vector<int> Ids(const std::vector<Tournaments::Row>& rows) {
    std::vector<int> ids;
    for (auto& row : rows) ids.push_back(row->id);
    return ids;
  }
};

TEST_F(Tournament, CanBeEnteredForSomeDaysAndThenPlayed) {
  EXPECT_EQ(Tournaments::Get(1)->description, "Bring\na scarf");
  GoTo("2026-03-04 23:00:00");
  EXPECT_EQ(Ids(Tournaments::GetHeldPeriodDataList()), (std::vector{1, 2, 3}));
  EXPECT_EQ(Tournaments::GetHeldPeriodData()->id, 1);
  double remaining = 7;
  EXPECT_TRUE(Tournaments::GetEntryLimitTime(remaining, 1));
  EXPECT_EQ(remaining, 3600);
  EXPECT_FALSE(Tournaments::GetPlayLimitTime(remaining, 1));
  EXPECT_EQ(Ids(Tournaments::GetPvpScheduleDatas()), (std::vector{1, 2}));
  GoTo("2026-03-07 00:00:00");
  EXPECT_TRUE(Tournaments::GetPlayLimitTime(remaining, 1));
  EXPECT_FALSE(Tournaments::GetPlayLimitTime(remaining, 2)) << "it never ends";
  EXPECT_FALSE(Tournaments::GetEntryLimitTime(remaining, 99));
  // A refused query leaves 0 and not an older value: a whole day, 86400 seconds, was still left to
  // play 1.
  EXPECT_EQ(remaining, 0);
  // Entry to 3 ends at this very moment and its play waits until April; 1 is over, and 2, which
  // has no end, doesn't count either.
  GoTo("2026-03-12 00:00:00");
  EXPECT_FALSE(Tournaments::GetHeldPeriodData());
}

TEST_F(Tournament, IsAnnouncedWithinTenDays) {
  struct Case {
    const char* moment;
    int begins;
    std::vector<int> ends;
  };
  // Entry to 1 opens on 1 March, so midnight on 19 February is exactly ten days before and one
  // second too early. The first two close together on 5 March; at 23:30 the day before they have
  // less than the 60 minutes asked for and drop out, which leaves 3.
  const Case cases[] = {{"2026-02-19 00:00:00", 0, {}},     {"2026-02-19 00:00:01", 1, {}},
                        {"2026-03-01 00:00:00", 2, {1, 2}}, {"2026-03-03 00:00:00", 0, {1, 2}},
                        {"2026-03-04 23:30:00", 0, {3}},    {"2026-03-13 00:00:00", 0, {}}};
  for (auto& [moment, begins, ends] : cases) {
    GoTo(moment);
    auto next = Tournaments::GetNextPvpTournamentEntryStartList();
    EXPECT_EQ(next ? next->id : 0, begins) << moment;
    EXPECT_EQ(Ids(Tournaments::GetNextCupEntryEndBeforeList(60)), ends) << moment;
  }
}

TEST_F(Tournament, KeepsTheFieldEffectsOfItsFirstDay) {
  FieldEffectScheduleDataManager::Instance().Setup(
      "id,field_effect_group,start_at,end_at\n1,9,2026-02-01 00:00:00,2026-03-01 00:00:00\n", 1);
  // The effects end at the very second entry to 1 opens and still count for it; 2 opens two days
  // later and gets 0. Both rows carry 5 in field_effect_group, so the answer comes from the
  // schedule of effects.
  EXPECT_EQ(Tournaments::Get(1)->GetFieldEffectGroup(), 9);
  EXPECT_EQ(Tournaments::Get(2)->GetFieldEffectGroup(), 0);
}

// ---- those of one day

struct OneDayTournament : Tournament {
  using Days = BigPvpScheduleDataManager;
  void SetUp() override {
    std::string days = "badge_type,name,description,entry_token_cost,required_user_count,regulation_id,field_effect_group,"
                       "big_pvp_present_pattern_id,big_pvp_award_pattern_id,id,entry_start_at,entry_end_at,start_at,end_at\n";
    for (auto* day : {"1,2026-03-01 00:00:00,2026-03-02 00:00:00,2026-03-03 00:00:00,2026-03-04 00:00:00",
                      "2,2026-03-03 12:00:00,2026-03-06 00:00:00,2026-03-05 00:00:00,2026-03-07 00:00:00",
                      "3,2026-03-08 00:00:00,never,2026-03-08 00:00:00,2026-03-09 00:00:00"})
      days += std::string("0,,,0,9,0,0,1,1,") + day + "\n";
    ASSERT_TRUE(Days::Instance().Setup(days, 1));
    // Rows 1, 2 and 4 belong to pattern 1, which the days name; row 3 belongs to pattern 2 and has
    // to stay out of their bands.
    ASSERT_TRUE(BigPvpAwardDataManager::Instance().Setup("id,pattern_id,upper_rank,lower_rank,item_type,item_id,item_count\n"
                                                         "1,1,1,1,6,0,9\n2,1,2,3,6,0,5\n3,2,1,1,6,0,1\n4,1,2,3,2,4001,1\n", 1));
  }
};

TEST_F(OneDayTournament, IsShownWhileItRunsAndUntilTheNextOne) {
  using enum BigPvpScheduleData::EStatus;
  struct Case {
    const char* moment;
    int shown;
    BigPvpScheduleData::EStatus status;
  };
  // An id of 0 stands for none. Where entry and play overlap, entry wins within one tournament,
  // but one in play is shown before another that can just be entered.
  const Case cases[] = {{"2026-02-28 00:00:00", 0, None},
                        {"2026-03-02 00:00:00", 1, InEntry},      // to the last second
                        {"2026-03-02 00:00:01", 0, None},         // between its days, and none before it
                        {"2026-03-03 13:00:00", 1, InProgress},   // others can be entered already
                        {"2026-03-05 13:00:00", 2, InEntry},      // and played already
                        {"2026-03-07 00:00:00", 2, InProgress},
                        {"2026-03-07 00:00:01", 2, Interval},
                        {"2026-03-08 00:00:00", 3, InProgress}};  // nobody can say until when it is entered
  for (auto& [moment, shown, status] : cases) {
    GoTo(moment);
    auto now = Days::GetCurrent();
    ASSERT_EQ(now ? now->id : 0, shown) << moment;
    if (now) EXPECT_EQ(now->GetStatus(GameTime::GetCurrentTime()), status) << moment;
  }
  EXPECT_EQ(Days::GetPrevious(Days::Get(3))->id, 2);
  EXPECT_FALSE(Days::GetPrevious(Days::Get(1)));
  EXPECT_EQ(Days::GetPrevious(nullptr)->id, 3);
}

TEST_F(OneDayTournament, AwardsRanksInBands) {
  const auto bands = Days::Get(1)->Awards();
  ASSERT_EQ(bands.size(), 2u);
  // The keys are the upper and then the lower rank. Both awards for ranks 2 to 3 share one list in
  // table order, so row 4 is second.
  EXPECT_EQ(bands.at(1).at(1).size(), 1u);
  ASSERT_EQ(bands.at(2).at(3).size(), 2u);
  EXPECT_EQ(bands.at(2).at(3)[1]->id, 4);
  EXPECT_EQ(bands.at(2).at(3)[1]->GroupKey(), "2-3");
}

}  // namespace
}  // namespace game

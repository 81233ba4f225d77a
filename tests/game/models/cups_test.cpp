/*
 * Takes the cup tables through chosen moments and checks what can be entered, which step follows,
 * when a beginners' cup is on, and how rounds, standings and prizes are read. The tests share a
 * fixture that loads the tables and replaces the device clock and the hometown. A test that
 * depends on the time calls GoTo first and then asks the table managers, which are reached through
 * static methods. Two tests put small tables of their own in place of the loaded ones to get rows
 * with gaps or odd values.
 */
#include <gtest/gtest.h>

#include "game/data/date_text.h"
#include "game/features.h"
#include "game/models/cup_awards.h"
#include "game/models/cup_info.h"
#include "game/models/cup_rounds.h"
#include "game/models/cup_schedules.h"
#include "tests/support/real_tables.h"

namespace game {
namespace {

using Cups = CupScheduleDataManager;

// Googletest builds a new fixture for each test, so both members take hold of the old state before
// SetUp changes it. TearDown runs even after a failed ASSERT, so the replaced clock and hometown
// don't leak into later tests.
struct AnyCup : testing::Test {
  const std::function<double()> clock = GameTime::device_clock;
  const std::function<void()> hometown = ask::session.hometown.Remember();
  void SetUp() override {
    testing_support::SetUpTables({"cup_schedules", "cup_phases", "cup_awards", "beginner_cup_schedules", "beginner_cup_phases",
                                  "challenge_cup_schedules", "phases", "phase_groups"});
    ask::session.hometown = [] { return 73; };   // London
  }
  void TearDown() override {
    hometown();
    GameTime::device_clock = clock;
  }
  // Stops the clock: the text is parsed once, when the lambda is made, and the lambda then returns
  // that same number on every call. The text has to be a readable date, because the parsed result
  // is dereferenced at once.
  static void GoTo(std::string_view moment) {
    GameTime::device_clock = [now = double(*ParseDateTime(moment))] { return now; };
  }
  static std::vector<int> Ids(const std::vector<Cups::Row>& rows) {
    std::vector<int> ids;
    for (auto& row : rows) ids.push_back(row->id);
    return ids;
  }
  // The phase ID ends in the number of the round: Harbour(2) is in phase 2720512 of cup 272051.
  static CupResult Harbour(int phase) { return {.cup_type = 1, .target_schedule_value = 272051, .target_phase_id = 2720510 + phase}; }
};

TEST_F(AnyCup, CanBeEnteredBeforeItBegins) {
  // An open cup of 0 stands for none. On 2027-03-16 step 272052 is still to come, and on
  // 2027-03-20 it is the open one, with 272053 next.
  struct { const char* now; int open; std::vector<int> next; } cases[] = {
      {"2027-01-02 12:00:00", 0, {272011}},      {"2027-01-04 12:00:00", 272011, {}},
      {"2027-03-20 12:30:00", 272052, {272053, 272061}}, {"2027-03-16 12:00:00", 0, {272052}}};
  for (auto& each : cases) {
    GoTo(each.now);
    const auto open = Cups::GetHeldPeriodData(1);
    EXPECT_EQ(open ? open->id : 0, each.open) << each.now;
    EXPECT_EQ(Cups::IsEntryCup(1), each.open != 0) << each.now;
    const auto next = Ids(Cups::GetNextCupEntryStartList(1));
    // Only the first cup of each list is compared, so 272061 in the third case is not checked
    // here.
    EXPECT_EQ(next.empty() ? 0 : next[0], each.next.empty() ? 0 : each.next[0]) << each.now;
  }
  GoTo("2027-03-21 05:00:00");
  EXPECT_TRUE(Cups::Get(272052)->IsMiddleEntry()) << "who has missed the ferry";
}

TEST_F(AnyCup, LeadsToTheNextStepAlsoFromTheTablesLastRow) {
  auto step = Cups::Get(272051);
  for (int id : {272052, 272053}) {
    step = Cups::GetNextCup(step.get());
    ASSERT_TRUE(step);
    EXPECT_EQ(step->id, id);
  }
  EXPECT_FALSE(Cups::GetNextCup(step.get()));
  // The list runs backwards from the nearest step and leaves out the step itself, which is 272053
  // after the loop.
  EXPECT_EQ(Ids(Cups::GetListBeforeCup(step.get())), (std::vector{272052, 272051}));
  EXPECT_EQ(step->GetDispAwardGroupId(0, 1), step->GetAwardGroupId(1));
  EXPECT_EQ(step->GetAwardGroupId(99), -1);

  // Both rows share group 7 and schedule group 1 and differ in world_cup_type, 1 and 2, which
  // makes row 2 the step after row 1. Their award lists and the first start date are broken on
  // purpose.
  ASSERT_TRUE(Cups::Instance().Setup("id,region_group,division_id,world_cup_group,cup_schedule_group,name,description,world_cup_type,"
      "required_user_count,regulation_id,cup_award_groups,cup_entry_campaign_award_group,cup_games_campaign_award_group,"
      "cup_wins_campaign_award_group,have_limit_footballer_ids,have_limit_rarity_5,have_limit_rarity_6,have_limit_rarity_7,"
      "entry_start_at,entry_end_at,middle_entry_start_at,middle_entry_end_at,time_zone_type\n"
      "1,0,0,7,1,Here,,1,16,0,\"[{\"\"rank_group\"\":0,\"\"cup_award_group\"\":5},null]\",0,0,0,,0,0,0,no time,,,,0\n"
      "2,0,0,7,1,There,,2,16,0,no list,0,0,0,,0,0,0,,,,,0\n", 1));
  EXPECT_EQ(Cups::GetNextCup(Cups::Get(1).get())->id, 2);
  EXPECT_EQ(Cups::Get(1)->GetMainAwardGroupId(), -1) << "a list with a gap";
  EXPECT_EQ(Cups::Get(2)->GetMainAwardGroupId(), -1);
  GoTo("2027-01-02 12:00:00");
  EXPECT_TRUE(Cups::GetNextCupEntryStartList(1).empty()) << "a date that is none costs its row alone";
}

TEST_F(AnyCup, OfBeginnersRunsBeyondMidnight) {
  // The end is earlier in the day than the start, so it belongs to the following day. At 01:00 on
  // the 6th the window is still the one that began at 22:00 on the 5th; one second after 02:00 it
  // is the one of the coming evening.
  BeginnerCupPhaseData late{.time_zone_type = GameTime::TimeZoneType::UTC, .start_time = "22:00:00", .end_time = "02:00:00"};
  struct { const char *now, *start, *end; bool is_on; } cases[] = {
      {"2027-01-05 21:00:00", "2027-01-05 22:00:00", "2027-01-06 02:00:00", false},
      {"2027-01-05 23:00:00", "2027-01-05 22:00:00", "2027-01-06 02:00:00", true},
      {"2027-01-06 01:00:00", "2027-01-05 22:00:00", "2027-01-06 02:00:00", true},
      {"2027-01-06 02:00:01", "2027-01-06 22:00:00", "2027-01-07 02:00:00", false}};
  for (auto& each : cases) {
    GoTo(each.now);
    std::string start, end;
    late.GetBeginnerCupStartEndTime(start, end);
    EXPECT_EQ(start, each.start) << each.now;
    EXPECT_EQ(end, each.end) << each.now;
    EXPECT_EQ(GameTime::IsWithinTheTime(late.time_zone_type, start, end), each.is_on) << each.now;
  }
}

TEST_F(AnyCup, HasRoundsWithNames) {
  const auto rounds = CupRound::All(CUP_TYPE::PVP_CUP, 272051);
  ASSERT_EQ(rounds.size(), 4u);
  EXPECT_EQ(rounds[0].GetShortName(), "First round");
  EXPECT_EQ(rounds[0].GetPhaseName(), "London, first round");
  EXPECT_EQ(rounds[0].clubs, 4);
  EXPECT_EQ(CupRound::All(CUP_TYPE::PVP_CUP, 272052)[0].GetPhaseName(), "The crossing");
  EXPECT_EQ(CupRound::All(CUP_TYPE::CHALLENGE_CUP, 2712)[0].max_games, 12);
  EXPECT_EQ(CupRound::All(CUP_TYPE::BEGINNER_CUP, 1).size(), 2u);
  EXPECT_TRUE(CupRound::All(CUP_TYPE::PVP_1DAY, 1).empty());
}

TEST_F(AnyCup, TellsHowTheClubStands) {
  CupInfoAll cup;
  EXPECT_EQ(cup.GetOppnentPoints(), 0);
  EXPECT_EQ(cup.GetCupGrade(), CUP_STEP::IN_COUNTRY);
  // Two wins and a draw make 2 * 3 + 1 = 7 points; the four defeats add nothing.
  cup.mOpponentResult = OtherResult(1, 2, 1, 4, 0);
  EXPECT_EQ(cup.GetOppnentPoints(), 7);
  cup.mCurrentResult = Harbour(2);
  // The draws are still unset here, and a count with one part missing is reported as 0 instead of
  // 2.
  cup.mCurrentResult->phase_2_win = 1, cup.mCurrentResult->phase_2_lose = 1;
  EXPECT_EQ(cup.mCurrentResult->GetCurrentGames(), 0) << "nobody knows how many were drawn";
  // One win, one draw and one defeat are three games, which is all this round has, and 4 points.
  cup.mCurrentResult->phase_2_draw = 1, cup.mCurrentResult->phase_2_point = 4;
  EXPECT_EQ(cup.GetCupName(), "Harbour Cup");
  EXPECT_EQ(cup.GetCurrentMyPoints(), 4);
  EXPECT_EQ(cup.GetPhaseEndTimeStr(), "2027-03-16 21:59:59");
  EXPECT_TRUE(cup.mCurrentResult->IsMatchMax());
  EXPECT_EQ(cup.mCurrentResult->GetDispGameCount(2, 3, true), 3);
  EXPECT_EQ(cup.mCurrentResult->GetPoints(5), 0);

  const CupResult one_day{.cup_type = 2};
  EXPECT_EQ(one_day.GetCurrentPhase(), 1);
  // A result without a schedule or phase gives empty names and no end time instead of failing.
  EXPECT_EQ(one_day.GetCupName() + one_day.GetCupPhaseName(), "");
  EXPECT_FALSE(one_day.GetCurrentPhaseEndTimeStr() || one_day.IsMatchMax() || one_day.IsLost());
}

TEST_F(AnyCup, IsLostOnceTheClubHasSeenIt) {
  // Places 1 and 2 go through, while 0 and 3 are out. A lost round counts once its viewed flag is
  // 1 or unset; a flag of 0 holds the news back, as in {1, 3, 0}. In {0, {}, 0} the first round
  // decides, and the flag of the third has no say in it.
  struct { std::optional<int> first, third, viewed; bool is_lost; } cases[] = {
      {2, {}, {}, false}, {0, {}, 0, true}, {3, 1, 1, true}, {1, 3, 0, false}, {1, 3, {}, true}, {1, 3, 1, true}, {1, 2, 1, false}};
  for (auto& each : cases) {
    CupResult cup = Harbour(3);
    cup.phase_1_ranking = each.first, cup.phase_2_ranking = 1;
    cup.phase_3_ranking = each.third, cup.phase_3_result_viewed = each.viewed;
    EXPECT_EQ(cup.IsLost(), each.is_lost) << each.first.value_or(-1) << each.third.value_or(-1) << each.viewed.value_or(-1);
  }
}

TEST_F(AnyCup, TakesThePlaceOfTheOneThatWasEntered) {
  PossibilityCupInfo cups;
  cups.RegistCurrentCups(1, 272051);
  ASSERT_TRUE(cups.IsEntry());
  EXPECT_EQ(cups.GetEntryCup(1)->target_phase_id, 2720511);
  // Entering another cup of the same type replaces the first entry, so the list stays at one.
  cups.RegistCurrentCups(1, 272061);
  ASSERT_EQ(cups.current_cups.size(), 1u);
  EXPECT_TRUE(cups.GetEntryCup(1, 272061));
  // The standard allows push_back of an element of the same vector, even when the vector has to
  // grow.
  cups.current_cups.push_back(cups.current_cups[0]);
  cups.current_cups[1].rank_group = 2;
  cups.CancelCurrentCups(1, 272061);
  ASSERT_EQ(cups.current_cups.size(), 1u);
  EXPECT_EQ(cups.current_cups[0].rank_group, 0) << "the later one is gone";
}

TEST_F(AnyCup, BringsPrizes) {
  using Awards = CupAwardDataManager;
  EXPECT_EQ(Awards::GetAwards(2051, 3).at(0)->rank_max, 4);
  EXPECT_TRUE(Awards::IsShowAwards(2051, 2));
  EXPECT_FALSE(Awards::IsShowAwards(2051, 3));
  EXPECT_FALSE(Awards::GetMainAward(1));
  // Makes one row for each character, with that character as show_top and IDs counted from 1, and
  // returns the ID of the main award. The last row marked 1 wins, so "101" gives 3. With no such
  // row the first is taken: in "02" the 2 doesn't count as a mark.
  const auto main = [](std::string_view shown) {
    std::string table = "id,group,rank_min,rank_max,cup_award_items,show_top\n";
    for (size_t i = 0; i < shown.size(); ++i) table += std::to_string(i + 1) + ",1,1,1,," + shown[i] + "\n";
    EXPECT_TRUE(Awards::Instance().Setup(table, 1));
    return Awards::GetMainAward(1)->id;
  };
  EXPECT_EQ(main("101"), 3);
  EXPECT_EQ(main("100"), 1);
  EXPECT_EQ(main("02"), 1);
}

}  // namespace
}  // namespace game

// Whole leagues from their entry to their last day, without a phone: their tables add up, and whoever goes up finds the next
// league open.
#include <gtest/gtest.h>

#include "game/data/date_text.h"
#include "game/data/tables/item_tables.h"
#include "proto/footballer.pb.h"
#include "server/clubs.h"
#include "server/finds.h"
#include "server/growth.h"
#include "server/opponents.h"
#include "server/progress.h"
#include "server/road.h"
#include "tests/server/founded_club.h"

namespace game::server {
namespace {

struct LeagueClass {
  int id = 0, next_class = 0, promotion_point = 0;
  FIELDS(id, next_class, promotion_point)
};

struct Seasons : FoundedClub {
  // All else on the road has been won.
  void OpenRoadTo(const RoadLeague& league) {
    Do([&](Call& call) {
      for (const RoadLeague& other : state->tables.All<RoadLeague>("career_leagues"))
        Store(call, Progress::League, other.id, LeagueRecord{.stars = other.id == league.id || other.id == league.id + 1 ? 0 : 7});
    });
  }
  // As a phone that has told of both halves.
  static std::string PlayMatch(Call& call, const Season& season, int goals, int against) {
    const std::string key = Arrange(call, {Contest::League, season.league_id, ClubOfTables, season.Rival()});
    call.db.Run("UPDATE matches SET stage = 2, user_score = ?, opponent_score = ? WHERE transaction_key = ?", goals, against, key);
    call.db.Keep();
    return key;
  }
  Season Play(const RoadLeague& league, int goals, int against) {
    OpenRoadTo(league);
    return PlayOnceMore(league, goals, against);
  }
  Season PlayOnceMore(const RoadLeague& league, int goals, int against) {
    Season season = Do([&](Call& call) { return EnterLeague(call, league.id); });
    while (!season.IsOver()) {
      season = Do([&](Call& call) { return EndDay(call, league.id, PlayMatch(call, season, goals, against), {}); });
      CheckTable(season);
    }
    return season;
  }
  static void CheckTable(const Season& season) {
    int goals = 0, wins = 0, losses = 0;
    for (const LeagueRanking& club : season.table) {
      EXPECT_EQ(club.win + club.draw + club.lose, season.day) << club.club_name << " has played every day, like all others";
      EXPECT_EQ(club.point, 3 * club.win + club.draw);
      goals += club.goal_diff, wins += club.win, losses += club.lose;
    }
    EXPECT_EQ(goals, 0);
    EXPECT_EQ(wins, losses);
  }
  bool IsOpenNow(int league) {
    return Do([&](Call& call) { return IsOpen(call, *FindLeague(call, league)); });
  }
};

// One league of each size, and the last one of each road.
TEST_F(Seasons, AddUpAndLeadWhereTheirTablesSay) {
  std::set<std::pair<int, int>> sizes;
  for (const RoadLeague& league : state->tables.All<RoadLeague>("career_leagues")) {
    if (state->tables.Get<RoadArea>("career_areas", league.career_area_id)->area_type != RoadArea::Normal) continue;
    const int next = NextLeague(league.id, state->tables.Get<LeagueClass>("leagues", league.id)->next_class);
    if (!sizes.emplace(league.official_game_num, league.home_and_away).second && next) continue;
    SCOPED_TRACE("league " + std::to_string(league.id));
    const Season won = Play(league, 2, 0);
    if (HasFatalFailure()) return;
    EXPECT_EQ(won.OwnResult().ranking, 1);
    EXPECT_EQ(won.last_day.is_promoted, next != 0);
    EXPECT_EQ(won.last_day.tokens > 0, next != 0);
    EXPECT_EQ(Do([&](Call& call) { return PromotedTo(call, won); }), next);
    if (!next) continue;
    EXPECT_EQ(state->tables.Get<RoadLeague>("career_leagues", next)->career_area_id, league.career_area_id);
    EXPECT_TRUE(IsOpenNow(next));
  }
  EXPECT_GE(sizes.size(), 7u);
}

// A point less, and the next league stays closed.
TEST_F(Seasons, LetNobodyUpWithoutThePointsThatTheMatchScreenCounts) {
  const auto league = state->tables.Get<RoadLeague>("career_leagues", 3000001);
  const int needed = state->tables.Get<LeagueClass>("leagues", league->id)->promotion_point;
  for (int missing : {1, 0}) {
    OpenRoadTo(*league);
    Season season = Do([&](Call& call) { return EnterLeague(call, league->id); });
    while (!season.IsOver()) {
      const int left = needed - missing - season.OwnResult().point.value_or(0);
      season = Do([&](Call& call) { return EndDay(call, league->id, PlayMatch(call, season, left > 0, left < 3), {}); });
      EXPECT_EQ(IsOpenNow(league->id + 1), season.IsOver() && !missing) << "day " << season.day;
    }
    EXPECT_EQ(season.OwnResult().point, needed - missing);
    EXPECT_EQ(season.last_day.is_promoted, !missing);
  }
}

// Which a phone counts down by the clock of the club's country.
TEST_F(Seasons, LastUntilMidnightOfTheDayOnWhichTheirAreaCloses) {
  constexpr int kFrostedWindows = 20264, kJapan = 1, kBrazil = 2, kHour = 3600;
  Do([&](Call& call) {
    const auto area = FindArea(call, kFrostedWindows);
    const int64_t end = *ParseDateTime(area->end_at);
    for (auto [region, hours_ahead] : {std::pair(kJapan, 9), {kBrazil, -3}}) {
      call.db.Run("UPDATE users SET region_id = ?", region);
      call.now = end - hours_ahead * kHour;
      EXPECT_TRUE(IsOpen(call, *area)) << region;
      ++call.now;
      EXPECT_FALSE(IsOpen(call, *area)) << region;
    }
  });
}

// Else the easiest league would pay best.
TEST_F(Seasons, ThankForTheFirstPromotionOnly) {
  const auto league = state->tables.Get<RoadLeague>("career_leagues", 3000001);
  EXPECT_GT(Play(*league, 2, 0).last_day.tokens, 0);
  const Season again = PlayOnceMore(*league, 2, 0);
  EXPECT_TRUE(again.last_day.is_promoted);
  EXPECT_EQ(again.last_day.tokens, 0);
}

// Each campaign's promise is kept while it runs, and not a day longer.
TEST_F(Seasons, BringMoreWhileACampaignSaysSo) {
  using enum ItemCategoryId;
  struct Case {
    const char* day;
    std::optional<ItemCategoryId> kind;
    int count;
  };
  const RoadLeague league = *state->tables.Get<RoadLeague>("career_leagues", 3000001);
  for (auto [day, kind, count] : {Case{"2027-01-14", {}, 0}, Case{"2027-01-15", POINT_CLUB_MONEY, 500}, Case{"2027-02-20", POINT_MEDAL, 1},
                                  Case{"2027-04-22", SKILL_BALL, 1}, Case{"2027-06-28", POINT_MEDAL, 1}, Case{"2027-08-18", EXP_UP_TICKET, 1}}) {
    SCOPED_TRACE(day);
    Do([&](Call& call) {
      call.now = *ParseDateTime(std::string(day) + " 12:00:00");
      const auto finds = TurnUpForCampaigns(call, league.drop_award_items);
      ASSERT_EQ(finds.size(), kind ? 1 : 0);
      if (!kind) return;
      EXPECT_EQ(call.tables.Get<ItemData>("items", finds[0].target_value)->category, *kind);
      EXPECT_GE(finds[0].cnt, count);
      EXPECT_GE(HeldOf(call, finds[0].target_value), count);
    });
  }
}
TEST_F(Seasons, BringFootballersHomeOnceEach) {
  const RoadLeague league = *state->tables.Get<RoadLeague>("career_leagues", 3000001);
  Do([&](Call& call) {
    call.now = *ParseDateTime("2027-03-18 12:00:00");
    std::set<int> met;
    for (auto& footballer : ReadSquad(call)) met.insert(footballer.footballer_id());
    const size_t before = met.size();
    for (int win = 0; win < 100; ++win)
      for (auto& find : TurnUpForCampaigns(call, league.drop_award_items)) {
        EXPECT_TRUE(met.insert(find.target_value).second) << find.target_value << " was in the club already";
        EXPECT_TRUE(find.is_new_footballer);
      }
    EXPECT_GT(met.size(), before) << "one win in five brings somebody";
    EXPECT_LT(met.size(), before + 60);
  });
}
TEST_F(Seasons, TeachForwardsFasterForAFortnight) {
  Do([&](Call& call) {
    for (auto& footballer : ReadSquad(call)) {
      const bool is_forward = call.tables.Get<PcFootballerData>("pc_footballers", footballer.footballer_id())->position_id == FootballerPositionType::FW;
      call.now = *ParseDateTime("2027-03-05 12:00:00");
      EXPECT_EQ(InLessons(call, footballer.id(), 60), is_forward ? 120 : 60);
      call.now = *ParseDateTime("2027-03-16 12:00:00");
      EXPECT_EQ(InLessons(call, footballer.id(), 60), 60);
    }
  });
}

}  // namespace
}  // namespace game::server

// The days of logins, in all countries: each brings one stamp, whenever the club comes, and none brings two.
#include <gtest/gtest.h>

#include <set>

#include "game/data/date_text.h"
#include "server/clocks.h"
#include "server/login_bonus.h"
#include "tests/server/founded_club.h"

namespace game::server {
namespace {

constexpr int kHour = 3600, kDay = 24 * kHour;

struct Region {
  int id = 0, time_correction = 0;
  std::string name;
  FIELDS(id, time_correction, name)
};

struct LoginDays : FoundedClub {
  // Whoever comes for the first time, with all steps behind him.
  void Renew(Call& call, const Region& region) {
    call.db.Run("DELETE FROM login_stamps");
    call.db.Run("DELETE FROM presents");
    call.db.Run("UPDATE users SET region_id = ?, total_login_day = 0, login_day = 0, played_at = 0, v260_tutorial_status = 999", region.id);
  }
  // The club logs in. True: this brings a stamp.
  static bool ComesAt(Call& call, int64_t time) {
    call.now = time;
    CountLogin(call);
    StampToday(call);
    return call.db.Number("SELECT count(*) FROM login_stamps WHERE schedule_id = 1 AND received_at = ?", time) > 0;
  }
  static int64_t Days(const Call& call) { return call.db.Number("SELECT total_login_day FROM users WHERE id = ?", call.user); }
};

// By the clock of its region: these don't know of summer time, and no night of the year is shorter for them.
TEST_F(LoginDays, BeginAtFourInTheMorningOfEveryCountry) {
  Do([&](Call& call) {
    for (const Region& region : state->tables.All<Region>("regions")) {
      Renew(call, region);
      int days = 0;
      for (const char* night : {"2027-03-14", "2027-03-28", "2027-04-04", "2027-10-31"}) {   // clocks change somewhere
        const int64_t four = *ParseDateTime(std::string(night) + " 04:00:00") - 60 * region.time_correction;
        for (const int64_t morning : {four, four + kDay}) {
          EXPECT_EQ(ComesAt(call, morning - 1), morning == four) << region.name << ", " << night << ": still the day before";
          EXPECT_TRUE(ComesAt(call, morning)) << region.name << ", " << night;
          EXPECT_FALSE(ComesAt(call, morning + kDay - 2)) << region.name << ", " << night << ": the same day";
        }
        days += 3;
      }
      EXPECT_EQ(Days(call), days) << region.name;
    }
  });
}

// "From 1 to 14 May", say the announcements.
TEST_F(LoginDays, OfACardWithDatesAreThoseOfTheClubsCalendar) {
  Do([&](Call& call) {
    for (const Region& region : state->tables.All<Region>("regions")) {
      Renew(call, region);
      const int64_t begin = *ParseDateTime("2027-05-01 00:00:00") - 60 * region.time_correction, end = begin + 14 * kDay;
      for (const int64_t time : {begin - 1, begin, end - 1, end + kDay}) ComesAt(call, time);
      EXPECT_EQ(call.db.Number("SELECT count(*) FROM login_stamps WHERE schedule_id = 2705"), 2) << region.name;
      EXPECT_EQ(call.db.Number("SELECT max(received_at) FROM login_stamps WHERE schedule_id = 2705"), end - 1) << region.name;
    }
  });
}

// Around the world and back, an hour here and an hour there: each date comes once.
TEST_F(LoginDays, AreNeitherLostNorDoubledWhenAClubMoves) {
  Do([&](Call& call) {
    const auto regions = state->tables.All<Region>("regions");
    for (const int hours : {1, 5, 11, 24, 31}) {
      Renew(call, regions[0]);
      const int64_t start = *ParseDateTime("2027-06-10 12:00:00");
      int64_t last = 0;
      int stamps = 0;
      for (int hour = 0; hour < 20 * 24; ++hour) {
        const Region& here = regions[hour / hours * 7 % regions.size()];
        call.db.Run("UPDATE users SET region_id = ?", here.id);
        if (!ComesAt(call, start + hour * kHour)) continue;
        const int64_t day = LoginDay(call, call.now);
        if (last) EXPECT_EQ(day, last + 1) << here.name << ", hour " << hour;
        last = day, ++stamps;
      }
      EXPECT_GE(stamps, 20) << "moving every " << hours << " hours";
      EXPECT_EQ(Days(call), stamps);
    }
  });
}

// Earlier versions began each day at four by UTC, and kept only the moments. Whatever a club is used to, and whenever its server
// is brought up to date: by the national clock, no day before it or after it brings nothing, or two stamps.
TEST_F(LoginDays, GoOnWhereTheOldRuleStopped) {
  const auto old_day = [](int64_t time) { return (time - 4 * kHour) / kDay; };
  const std::vector<int> habits[] = {{8}, {23}, {3}, {12, 13}, {0, 9, 18}, {2, 5, 22}};   // hours at which it comes
  Do([&](Call& call) {
    std::set<int> clocks;
    for (const Region& region : state->tables.All<Region>("regions")) {
      if (!clocks.insert(region.time_correction).second) continue;
      const int64_t midnight = *ParseDateTime("2027-06-10 00:00:00") - 60 * region.time_correction;
      for (auto& habit : habits)
        for (int update = 3 * 24; update < 4 * 24; update += 5) {
          Renew(call, region);
          std::map<int64_t, int> stamps;   // by their days
          int64_t before = 0, days = 0;
          for (int hour = 0; hour < 7 * 24; ++hour) {
            if (!std::ranges::count(habit, hour % 24)) continue;
            const int64_t now = midnight + hour * kHour + 60;
            if (hour >= update) {
              stamps[LoginDay(call, now)] += ComesAt(call, now);
              continue;
            }
            const bool is_new = old_day(now) > old_day(before);
            before = now, days += is_new;
            stamps[LoginDay(call, now)] += is_new;
            if (is_new) call.db.Run("INSERT INTO login_stamps(user_id, schedule_id, day, received_at) VALUES(?, 1, ?, ?)", call.user, days, now);
            call.db.Run("UPDATE users SET total_login_day = ?, played_at = ?", days, now);
          }
          stamps.erase(stamps.begin());   // the first may have begun before
          for (auto& [day, count] : stamps)
            EXPECT_EQ(count, 1) << region.name << ", updated in hour " << update << ", comes at " << habit[0] << ", day " << day;
          EXPECT_GE(Days(call), int(stamps.size()));
          EXPECT_LE(Days(call), int(stamps.size()) + 2);
          if (HasFailure()) return;
        }
    }
  });
}

}  // namespace
}  // namespace game::server

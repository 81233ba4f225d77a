/*
 * Tests the game's clock: turning times between UTC and the zones of region and phase, following
 * the server's time, judging periods, and finding where a day of logins begins. The fixture
 * replaces the device clock by a text that tests can change, and gives the club a region, a
 * hometown and its phases. Clock and hometown are global, so they are put back after each test.
 * Offsets in the tables are in minutes, moments in seconds.
 */
#include "game/data/game_time.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "game/data/date_text.h"
#include "game/data/tables/region_tables.h"
#include "game/data/unmoved_clock.h"
#include "game/features.h"
#include "game/save/save_data.h"

namespace game {

using Zone = GameTime::TimeZoneType;

// A club from a hometown in Japan, on a phone in London.
struct GameTimes : testing::Test {
  engine::TemporaryFolder device;
  // Taken when the fixture is built, before SetUp replaces the clock.
  const std::function<double()> real_clock = GameTime::device_clock;
  std::string now = "2026-06-10 12:00";
  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Warning);
    engine::Device::Set({});
    // The text is read anew at each call, so assigning to now moves the time. The lambda holds the
    // fixture, which is why TearDown has to replace it.
    GameTime::device_clock = [this] { return At(now); };
    ask::session.hometown = [] { return 7; };
    SaveDataManager::SetData({.region_id = 1});
    SetClock(540);
    // Hometown 7 gets phases 20 and 30 from its last row; the 99 in its first has no row in phases
    // and would show if that row were used. Hometown 8 has 99 as its fifth phase on purpose.
    ASSERT_TRUE(PhaseGroupsDataManager::Instance().Setup(
        "id,hometown_id,phase_id1,phase_id2,phase_id3,phase_id4,phase_id5\n"
        "1,7,1,1,1,99,99\n2,7,1,1,1,20,30\n3,8,1,1,1,20,99\n", 1));   // a town's last row counts
    ASSERT_TRUE(PhasesDataManager::Instance().Setup("id,time_correction,name\n20,60,Osaka\n30,-120,Natal\n", 1));
  }
  void TearDown() override {
    GameTime::device_clock = real_clock;
    ask::session.hometown = [] { return 0; };
  }
  // Setting up again replaces the region, so a test can move the club to another offset midway.
  static void SetClock(int minutes_ahead) {   // that of the club's region
    ASSERT_TRUE(RegionDataManager::Instance().Setup(
        "id,name,country_code,time_correction,publisher,language_id,assistant_item_id,use_agreement_version,"
        "time_zone_name,asset_quality,retry_count,timeout_read_write,timeout_open_stream\n"
        "1,Home,JP," + std::to_string(minutes_ahead) + ",1,1,8001,1,Asia/Tokyo,1,2,30000,10000\n", 1));
  }
  // Reads the text as it stands, without any zone. It has to be a valid time, as the result is
  // used unchecked.
  static double At(const std::string& text) { return static_cast<double>(*ParseDateTime(text)); }
};

TEST_F(GameTimes, AreReadInTheirTimeBase) {
  // 09:00 less the offset gives UTC: 540 minutes for the region make it 00:00, the 60 of phase 20
  // make it 08:00, and the -120 of phase 30, which CONTINENT uses, make it 11:00.
  for (auto [zone, utc] : {std::pair{Zone::UTC, "2026-06-10 09:00"}, {Zone::NATIONAL, "2026-06-10 00:00"},
                           {Zone::PHASE_4, "2026-06-10 08:00"}, {Zone::CONTINENT, "2026-06-10 11:00"}}) {
    EXPECT_EQ(GameTime::ConvertTimeToUTCZero(zone, At("2026-06-10 09:00")), At(utc)) << int(zone);
    EXPECT_EQ(GameTime::GetTimeZoneTypeTime(zone, At(utc)), At("2026-06-10 09:00")) << int(zone);
  }
}

// In the night in which clocks change where the phone is.
TEST_F(GameTimes, AreMomentsEastAndWestOfGreenwich) {
  for (auto& [ahead, utc] : std::initializer_list<std::pair<int, const char*>>{
           {540, "2026-03-28 15:00"}, {330, "2026-03-28 18:30"}, {0, "2026-03-29 00:00"}, {-300, "2026-03-29 05:00"}}) {
    SetClock(ahead);
    EXPECT_EQ(GameTime::MomentOf(Zone::NATIONAL, "2026-03-29 00:00"), At(utc)) << ahead;
    // Now it is exactly midnight in the region, the first second of the period, which already
    // counts.
    now = utc;
    EXPECT_TRUE(GameTime::IsWithinTheTime(Zone::NATIONAL, "2026-03-29 00:00:00", "2026-03-29 23:59:59")) << ahead;
    EXPECT_FALSE(GameTime::IsBeforeTime(Zone::NATIONAL, "2026-03-28 23:59:59")) << ahead;
  }
  EXPECT_FALSE(GameTime::MomentOf(Zone::NATIONAL, "soon"));
}

TEST_F(GameTimes, FollowTheServersClock) {
  // The first answer puts the game an hour ahead of the device. One second more is too small a
  // difference to be taken over, and a text that is no time changes nothing.
  for (auto* told : {"2026-06-10 13:00:00", "2026-06-10 13:00:01", "never"}) {
    GameTime::UpdateServerTime(told);
    EXPECT_EQ(GameTime::GetCurrentTime(), At("2026-06-10 13:00")) << told;
  }
  now = "2026-06-10 12:10";
  EXPECT_EQ(GameTime::GetCurrentTime(), At("2026-06-10 13:10"));
  // A large difference is followed backwards too: from 13:10 to 12:10.
  GameTime::UpdateServerTime(now);
  EXPECT_EQ(GameTime::GetCurrentTime(), At(now));
}

TEST_F(GameTimes, GoOnWhenSomebodySetsThePhonesClock) {
  double running = 500;
  // The second clock only counts the seconds that pass. The phone's date jumps by a day while this
  // one moves on by 60, and only those 60 reach the game.
  GameTime::device_clock = Unmoved([this] { return At(now); }, [&running] { return running; });
  GameTime::UpdateServerTime("2026-06-10 13:00");
  now = "2026-06-11 12:00";
  running += 60;
  EXPECT_EQ(GameTime::GetCurrentTime(), At("2026-06-10 13:01"));
}

TEST_F(GameTimes, AreThoseOfThePhoneWithoutARegionOrAHometown) {
  // Region 99 has no row, and the fifth phase of hometown 8 has none either, so both zones fall
  // back to the phone's. London is an hour ahead of UTC in June, and on 29 March from 01:00 UTC
  // on.
  SaveDataManager::Data().region_id = 99;
  ask::session.hometown = [] { return 8; };
  for (Zone zone : {Zone::NATIONAL, Zone::CONTINENT}) {
    EXPECT_EQ(GameTime::ConvertTimeToUTCZero(zone, At("2026-06-10 09:00")), At("2026-06-10 08:00"));
    EXPECT_EQ(GameTime::ConvertTimeToUTCZero(zone, At("2026-03-29 02:30")), At("2026-03-29 01:30")) << "summer time";
    // The way back adds nothing in this case: 12:00 stays 12:00.
    EXPECT_EQ(GameTime::GetTimeZoneTypeTime(zone, At(now)), At(now));
  }
}

TEST_F(GameTimes, TellWhetherAPeriodHolds) {
  struct Case {
    const char *start, *end;
    bool holds;
    double remaining;
  };
  for (auto [start, end, holds, remaining] : std::initializer_list<Case>{
           {"", "", true, 0},
           {"2026-06-10 12:00", "2026-06-10 12:01", true, 60},
           {"2026-06-10 12:01", "2026-06-10 12:02", false, 120},
           {"", "2026-06-10 12:00", true, 0},
           {"soon", "2026-06-10 11:59", false, 0},
           {"2026-06-01", "whenever", true, 0}}) {
    // No case expects -1, so a call that leaves the value unset fails.
    double left = -1;
    EXPECT_EQ(GameTime::IsWithinTheTime(Zone::UTC, start, end, left), holds) << start << " to " << end;
    EXPECT_EQ(left, remaining) << start << " to " << end;
  }
  // Without the fourth argument the rules are stricter: the end has to be there and to differ from
  // the start.
  EXPECT_FALSE(GameTime::IsWithinTheTime(Zone::UTC, now, now)) << "such a period is none";
  EXPECT_FALSE(GameTime::IsWithinTheTime(Zone::UTC, "2026-06-01", "")) << "nor is one without an end";
  EXPECT_TRUE(GameTime::IsWithinTheTime(Zone::NATIONAL, "2026-06-10 21:00", "2026-06-10 22:00"));
  EXPECT_TRUE(GameTime::IsBeforeTimeUtc(""));
  // The start is moved forward by three hours: 14:59 becomes 11:59, which has passed at 12:00.
  // 15:00 becomes 12:00 sharp, which doesn't count yet.
  EXPECT_TRUE(GameTime::IsWithinTheTimeRange(Zone::UTC, "2026-06-10 14:59", "2026-06-11", 3));
  EXPECT_FALSE(GameTime::IsWithinTheTimeRange(Zone::UTC, "2026-06-10 15:00", "2026-06-11", 3));
}

TEST_F(GameTimes, BeginADayOfLoginsAtFourInTheClubsRegion) {
  struct Case {
    const char *last, *now;   // as clocks there show it
    bool is_other;
  };
  // What matters is whether a 04:00 lies between the two times, not the date: 23:00 to 02:00 is
  // one day, 03:00 to 05:00 two. The month counts as well, and a last login in the future is no
  // other day.
  for (auto [last, current, is_other] : std::initializer_list<Case>{{"2026-06-10 03:00", "2026-06-10 05:00", true},
                                                                    {"2026-06-10 05:00", "2026-06-10 23:00", false},
                                                                    {"2026-06-10 23:00", "2026-06-11 02:00", false},
                                                                    {"2026-06-10 23:00", "2026-06-11 04:30", true},
                                                                    {"2026-06-10 02:00", "2026-06-11 01:00", true},
                                                                    {"2026-06-30 05:00", "2026-07-30 05:00", true},
                                                                    {"2026-06-12 05:00", "2026-06-10 05:00", false}}) {
    // The cases are in the region's time, while the clock and the stored login are in UTC.
    const double nine_hours = 9 * 3600;
    GameTime::device_clock = [=] { return At(current) - nine_hours; };
    const std::string utc = FormatDate(static_cast<int64_t>(At(last) - nine_hours), "yyyy-MM-dd HH:mm:ss");
    EXPECT_EQ(GameTime::IsOtherLoginDay(utc), is_other) << last << ", " << current;
  }
  // No login yet counts as another day; a text that can't be read doesn't.
  EXPECT_TRUE(GameTime::IsOtherLoginDay(""));
  EXPECT_FALSE(GameTime::IsOtherLoginDay("yesterday"));
}

TEST_F(GameTimes, CallAnOfferLimitedForNinetyDays) {
  constexpr double day = 86400;
  EXPECT_TRUE(GameTime::IsInLimitTime(90 * day));
  EXPECT_FALSE(GameTime::IsInLimitTime(90 * day + 1));
  // Ninety days after 10 June 12:00 UTC is 8 September 12:00 UTC, which is 13:00 in London. One
  // minute more is too long.
  EXPECT_TRUE(GameTime::IsLimitedTimeOffer(At("2026-09-08 13:00"))) << "as clocks in London show it";
  EXPECT_FALSE(GameTime::IsLimitedTimeOffer(At("2026-09-08 13:01")));
}

}  // namespace game

#include "game/ui/widgets/remaining_time.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/session/stop_watch_timer.h"
#include "tests/support/real_tables.h"

namespace game {

using Type = RemainingTime::RemainingType;
using Warning = RemainingTime::WarningType;
constexpr double kHour = 3600, kDay = 86400;

struct TimeLeft : testing::Test {
  static inline double now = 1'800'000'000;
  engine::TemporaryFolder device;
  RemainingTime* label = nullptr;
  engine::Text* text = nullptr;
  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    testing_support::SetUpTables({"game_constants"});
    GameTime::device_clock = [] { return now; };
    engine::GameObject& object = engine::GameObject::Make("Label");
    text = &object.Add<engine::Text>();
    text->color = {0, 0, 1, 1};
    label = &object.Add<RemainingTime>();
  }
  void TearDown() override { engine::World::Clear(); }
  const std::string& Shown() {
    engine::World::Frame(0.1);
    engine::World::EndFrame();
    return text->text;
  }
};

TEST_F(TimeLeft, IsToldInFourStyles) {
  const RemainingTime::Formats formats{"{0} m {1} {2}", "{0} h", "{0} d"};
  struct Case {
    Type type;
    double seconds;
    const char* told;
  };
  for (auto [type, seconds, told] :
       std::initializer_list<Case>{{Type::ALWAYS, 3 * kDay, "72 m 0 0"},
                                   {Type::DETAIL_DAY_2, 47 * kHour + 61.5, "47 m 1 1"},
                                   {Type::DETAIL_DAY_2, 2 * kDay, "3 d"},
                                   {Type::DETAIL_MINUTE, 27 * kHour, "2 d"},
                                   {Type::DETAIL_MINUTE, kDay - 1, "23 h"},
                                   {Type::DETAIL_MINUTE, 30, "0:00:30"},
                                   {Type::DETAIL_MINUTE, 40 * kDay, "More than 30 days left"},
                                   {Type::DETAIL_MINUTE, 365 * kDay, ""}})
    EXPECT_EQ(RemainingTime::GetString(type, seconds, formats), told) << int(type) << ", " << seconds;
  const RemainingTime::Formats one{"{0} m"};
  EXPECT_EQ(RemainingTime::GetString(Type::ABOUT_TIME, kHour - 1, one), "59 m");
  EXPECT_EQ(RemainingTime::GetString(Type::ABOUT_TIME, 30, one), "0 m");
  EXPECT_EQ(RemainingTime::GetString(Type::ALWAYS, -90), "0:00:00") << "it is over";
  EXPECT_THROW(RemainingTime::GetString(Type::ALWAYS, GameTime::TimeZoneType::UTC, "tomorrow"), std::invalid_argument);
}

TEST_F(TimeLeft, TurnsRedWhenItShould) {
  label->SetType(Type::DETAIL_MINUTE, Warning::HOUR_1);
  label->SetTimer(kHour + 1, false);
  EXPECT_EQ(Shown(), "1 h left");
  EXPECT_EQ(text->color, (engine::Color{0, 0, 1, 1}));
  now += 2;
  EXPECT_EQ(Shown(), "59 min left");
  EXPECT_EQ(text->color, RemainingTime::WARNING_TEXT_COLOR);
  EXPECT_FALSE(label->mIsEnd());
  now += kHour;
  EXPECT_EQ(Shown(), "0:00:00");
  EXPECT_TRUE(label->mIsEnd());
  label->SetType(Type::DETAIL_MINUTE, Warning::NONE);
  Shown();
  EXPECT_EQ(text->color, (engine::Color{0, 0, 1, 1}));
  label->SetString({}, {});
  label->SetTypeAndColor({0, 1, 0, 1}, Type::ALWAYS, Warning::MINUTE_1);
  label->SetTime(GameTime::TimeZoneType::UTC, FormatDate(int64_t(now) + 60, "yyyy-MM-dd HH:mm:ss"), true);
  EXPECT_EQ(Shown(), "0:01:01");
  EXPECT_EQ(text->color, (engine::Color{0, 1, 0, 1}));
  EXPECT_FALSE(label->mIsEnd());
}

TEST_F(TimeLeft, ComesBackOnceItIsNearEnough) {
  label->SetType(Type::DETAIL_MINUTE, Warning::ALWAYS);
  label->SetTimer(400 * kDay, true);
  Shown();
  EXPECT_FALSE(text->object().active());
  label->SetTimer(10, true);
  EXPECT_EQ(Shown(), "0:00:11");
  EXPECT_TRUE(text->object().active());
  EXPECT_EQ(text->color, RemainingTime::WARNING_TEXT_COLOR);
  label->object().SetActive(false);
  label->SetTimer(5, false);
  EXPECT_FALSE(text->object().active()) << "its screen has hidden it";
}

TEST_F(TimeLeft, StandsStillWhenItIsASpan) {
  label->SetString("Back in {0}!", {});
  label->SetTimeSpan(90, false);
  EXPECT_EQ(Shown(), "Back in 0:01:30!");
  now += kHour;
  EXPECT_EQ(Shown(), "Back in 0:01:30!");
  EXPECT_FALSE(label->mIsEnd());
}

TEST_F(TimeLeft, GoesByAStopwatchInWholeSeconds) {
  static double clock = 10.9;
  StopWatchTimer watch;
  watch.clock = [] { return clock; };
  EXPECT_EQ(watch.GetElapsed(), 0);
  watch.Start();
  clock = 11.1;
  EXPECT_EQ(watch.GetElapsed(), 1);
  watch.Stop();
  EXPECT_EQ(watch.GetElapsed(), 0);

  StopWatchTimer through_the_night;
  now = static_cast<double>(*ParseDateTime("2026-05-31 23:59:59"));
  through_the_night.Start();
  now += 2;   // the day of the month falls back to 1
  EXPECT_GE(through_the_night.GetElapsed(), 0);
}

TEST_F(TimeLeft, BringsANewDayAtFive) {
  auto at = [](const char* time) { return static_cast<double>(*ParseDateTime(time)); };
  for (auto [latest, current, is_new] : {std::tuple{"2026-05-31 04:59", "2026-05-31 05:00", true},
                                         {"2026-05-31 05:00", "2026-06-01 04:59", false},
                                         {"2026-05-31 05:00", "2026-06-01 05:00", true}})
    EXPECT_EQ(DailySystem::CanUpdate(at(latest), at(current)), is_new) << latest;
}

}  // namespace game

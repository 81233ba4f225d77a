#include "game/platform/test_tool.h"

#include <gtest/gtest.h>

#include <thread>

#include "game/save/edition.h"

namespace game {

static void Wait() { std::this_thread::sleep_for(std::chrono::milliseconds(20)); }

TEST(TestTools, MeasureNamedStepsAndASequence) {
  EXPECT_EQ(TestTool::TimerEnd("a"), 0);
  EXPECT_EQ(TestTool::XTimerCheckpoint(), 0);
  TestTool::TimerStart("a");
  TestTool::XTimerStart();
  Wait();
  EXPECT_GE(TestTool::XTimerCheckpoint(), 0.02);
  EXPECT_LT(TestTool::XTimerEnd(), 0.02);
  EXPECT_EQ(TestTool::XTimerEnd(), 0);
  EXPECT_GE(TestTool::TimerEnd("a"), 0.02);

  TestTool::Watch watch;
  watch.Start();
  Wait();
  watch.Start();
  watch.Stop();
  const double kept = watch.NowTime();
  EXPECT_GE(kept, 0.02);
  Wait();
  EXPECT_EQ(watch.NowTime(), kept);
}

TEST(Editions, HaveTheirTexts) {
  EXPECT_EQ(GetStringValue(Network::PUBLISHER::ORBELA), "orBela");
  EXPECT_FALSE(GetStringValue(Network::PUBLISHER::MAX));
  EXPECT_FALSE(GetStringValue(static_cast<Network::APP_URL_SCHEME>(7)));
}

}  // namespace game

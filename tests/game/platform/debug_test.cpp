#include "game/platform/debug.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "game/platform/debug_menu.h"
#include "tests/support/errors.h"

namespace game {

struct DebugTools : testing::Test {
  engine::TemporaryFolder folder;
  void TearDown() override {
    engine::World::Clear();
    engine::PrintFrom(engine::LogLevel::Info);
  }
  std::string Log() const { return engine::ReadFile(folder.path() + "/Documents/log.txt").value_or(""); }
};

TEST_F(DebugTools, KeepALogWhereItIsWanted) {
  Debug::SetUp();
  Debug::Log("nobody reads this");
  EXPECT_EQ(Log(), "");

  engine::Preferences::SetInt("log_file", 1);
  Debug::SetUp();
  engine::PrintFrom(static_cast<engine::LogLevel>(3));
  Debug::LogFormat("{0} of {1}", 3, 4);
  Debug::LogWarning("rain");
  Debug::LogError("no ball");
  Debug::LogException(std::runtime_error("no goal"), "left side");
  Debug::Assert(true, "fine");
  Debug::Assert(false);
  Debug::Assert(false, "late", "referee");
  Debug::Assert(false, "", "referee");
  EXPECT_EQ(Log(), R"(---------- LogFile begin ----------
info: 3 of 4
warning: <color=yellow>rain</color>
error: <color=red>no ball</color>
error: no goal context = left side
Assert!!
Assert!! message = late context = referee
Assert!!  context = referee
)");
  EXPECT_EQ(testing_support::TakeErrors().size(), 2);
}

TEST_F(DebugTools, HaveSwitchesThatAreOffUntilSomebodySetsThem) {
  using enum DebugMenu::ParamName;
  EXPECT_FALSE(DebugMenu::IsDebugEnable(DebugStadiumID));
  DebugMenu::SetDebugEnable(DebugStadiumID, true);
  EXPECT_TRUE(DebugMenu::IsDebugEnable("DebugStadiumID"));
  EXPECT_FALSE(DebugMenu::IsDebugEnable(UseShadowParam));
}

TEST_F(DebugTools, ReportABrokenRuleInEveryBuild) {
  EXPECT_THROW(Debug::BreakOrThrow("two referees"), std::logic_error);
}

}  // namespace game

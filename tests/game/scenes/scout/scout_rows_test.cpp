#include "game/scenes/scout/scout_rows.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "engine/testing/reading.h"
#include "tests/support/real_tables.h"

namespace game {

// "The old album" brings people whom one may know already, as they were in their best year.
TEST(ScoutRows, TellWhichYearHeComesFrom) {
  testing_support::SetUpTables();
  engine::Player player;
  auto& row = *player.Show("Scout/HistoryRow").Get<HistoryLine>();
  GachaHistory trip{.GachaScheduleId = 12, .TargetType = 1, .TargetValue = 1538, .Cnt = 1, .Created = "2027-01-02 03:00:00"};
  row.Setup(&trip);
  player.Run();
  EXPECT_EQ(player.Read("Facts/Name"), "Bellomonte 2021");
  EXPECT_EQ(engine::WhatReadsBadly(), "");
}

}  // namespace game

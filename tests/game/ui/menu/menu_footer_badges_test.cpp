#include <gtest/gtest.h>

#include "game/data/date_text.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_footer.h"
#include "tests/support/real_tables.h"

namespace game {

// Its days begin at midnight of the club's country, while phones remember by universal time when they played.
TEST(GuildCupMark, StaysEachDayUntilOneHasPlayed) {
  engine::TemporaryFolder device;
  testing_support::SetUpTables({"guild_cup_schedules", "regions"});
  constexpr int kJapan = 1, kBrazil = 2;
  const auto clock = GameTime::device_clock;
  struct { int region; const char *now, *played; bool waits; } cases[] = {
      {kJapan, "2027-01-12 01:00:00", "2027-01-11 22:00:00", false},   // both on Tuesday morning
      {kJapan, "2027-01-12 16:00:00", "2027-01-12 01:00:00", true},
      {kBrazil, "2027-01-13 12:00:00", "2027-01-13 01:00:00", true}};  // Tuesday evening, and Wednesday morning
  for (auto& each : cases) {
    SaveDataManager::SetData({});
    GameStateManager::mUserBadge = {};   // other cups have no news
    SaveDataManager::Data().region_id = each.region;
    SaveDataManager::Data().m_UnionLastPlayed = each.played;
    GameStateManager::mUserData.InitialData(std::make_shared<UserData>(UserData{.division_id = 1, .content_status = 6, .guild_id = 7}));
    GameTime::device_clock = [now = double(*ParseDateTime(each.now))] { return now; };
    EXPECT_EQ(MenuFooterBadges::IsGame(), each.waits) << each.now;
  }
  GameTime::device_clock = clock;
}

}  // namespace game

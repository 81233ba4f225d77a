/*
 * Moves the clock through three dates and joins the names of the title and loading pictures found
 * for each into one string, with a dash where there is none.
 */
#include "game/data/tables/campaign_tables.h"

#include "engine/testing/player.h"
#include "game/data/date_text.h"
#include "tests/support/real_tables.h"

namespace game {

TEST(Campaigns, ChangePicturesForAWhile) {
  engine::Player player;
  testing_support::SetUpTables({"campaign_schedules", "game_constants"});
  const auto clock = GameTime::device_clock;
  const auto pictures = [](std::string_view day) {
    GameTime::device_clock = [now = *ParseDateTime(day)] { return now; };
    const auto title = CampaignSchedulesDataManager::GetDataOpeningTitle(1);
    const auto loading = CampaignSchedulesDataManager::GetDataOpeningLoading(1);
    return (title ? title->image : "-") + " " + (loading ? loading->image : "-");
  };
  EXPECT_EQ(pictures("2026-10-15 12:00:00"), "scene_scout_road -");
  EXPECT_EQ(pictures("2026-06-15 12:00:00"), "- scene_loading_wash");
  EXPECT_EQ(pictures("2026-09-15 12:00:00"), "- -");
  // October had a title picture above. With the rows gone, the same date must give two dashes, so
  // the answer has to come from the table as it is now.
  CampaignSchedulesDataManager::Instance().Clear();
  EXPECT_EQ(pictures("2026-10-15 12:00:00"), "- -");
  GameTime::device_clock = clock;
}

}  // namespace game

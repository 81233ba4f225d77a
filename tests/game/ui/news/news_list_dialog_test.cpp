#include "game/ui/news/news_list_dialog.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/testing/player.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/tables/text_data_manager.h"
#include "game/save/save_data.h"
#include "tests/support/real_tables.h"

namespace game {

TEST(NewsList, SaysForHowLongItsPagesAreThereWhereTheClubIs) {
  engine::Player player;
  testing_support::SetUpTables({"web_view_urls", "regions", "game_constants"});
  TextDataManager::Instance().LocalSetup();
  engine::DeviceSettings tokyo;
  tokyo.time_zone = "Asia/Tokyo";
  engine::Device::Set(tokyo);
  SaveDataManager::Data().region_id = 1;   // Japan
  GameTime::device_clock = [] { return double(*ParseDateTime("2027-01-02 12:00:00")); };
  NewsListDialog::Open({});
  player.RunSeconds(0.5);
  EXPECT_EQ(player.Read("NewsItem/Content/Days"), "1 Jan 0:00 – 7 Jan 23:59");
  for (auto* text : engine::GameObject::Root().AllBelow<engine::Text>(false))
    EXPECT_EQ(text->text.find("2099"), std::string::npos) << "nobody waits for that: " << text->text;
}

}  // namespace game

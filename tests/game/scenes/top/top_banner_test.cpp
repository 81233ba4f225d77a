#include "game/scenes/top/top_banner.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/data/tables/text_data_manager.h"
#include "tests/support/real_tables.h"

namespace game {

TEST(TopBanners, HaveRoomForTheirWordsAndTheTimeThatIsLeft) {
  engine::Player player;
  testing_support::SetUpTables({"game_constants"});
  TextDataManager::Instance().LocalSetup();
  auto& banner = *player.Show("Home/Banner").Get<TopBanner>();
  for (const char* language : {"en", "ja"}) {
    const auto rows = engine::ReadFile("content/tables/top_banners." + std::string(language) + ".csv");
    ASSERT_TRUE(TopBannerDataManager::Instance().Setup(*rows, 1));
    for (auto& row : TopBannerDataManager::AllDataToArray()) {
      GameTime::device_clock = [now = double(*ParseDateTime(row->end_at)) - 86400] { return now; };
      TopBannerContentHolder content;
      content.m_Data = row;
      banner.UpdateView(content);
      const engine::Vec2 room = player.Find("Content/Words").RectSize();
      float height = 0;
      for (auto& text : {banner.e_Title, banner.e_Text, banner.e_Time})
        if (text->object().active()) height += text->PreferredHeight(room.x);
      EXPECT_LE(height, room.y) << row->text;
    }
  }
}

}  // namespace game

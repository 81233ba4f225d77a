// Where a new player is from, as the phone tells.
#include "game/scenes/title/nationality_window.h"

#include "engine/device/device.h"
#include "game/data/tables/club_tables.h"
#include "game/save/save_data.h"
#include "tests/game/ui/dialogs/stage.h"

namespace game {

struct Nationality : DialogTest {
  void SetUp() override {
    std::string regions = "id,country_code,publisher,asset_quality,name,time_correction,language_id,assistant_item_id,"
                          "use_agreement_version,time_zone_name,retry_count,timeout_read_write,timeout_open_stream\n";
    for (const char* region : {"1,GB,1,1", "2,gb,1,0", "3,GB,2,1", "4,OT,1,0", "5,XX,1,0"})
      regions += region + std::string(",,0,1,1,1,,0,0,0\n");
    std::string nationalities = "id,region_id,image,assetbundle_no,name,short_name,seq,home_uniform_image,"
                                "away_uniform_image,choice_flag,sort_flag\n";
    for (const char* nationality : {"7,2", "8,1", "9,3", "0,5"})
      nationalities += nationality + std::string(",,1,,,1,,,1,1\n");
    ASSERT_TRUE(RegionDataManager::Instance().Setup(regions, 1));
    ASSERT_TRUE(NationalityDataManager::Instance().Setup(nationalities, 1));
  }
  engine::Task<bool> Ask(const std::string& country) {
    engine::DeviceSettings phone;
    phone.country = country;
    engine::Device::Set(phone);
    SaveDataManager::SetData({});
    auto task = engine::GameObject::Root().AddChild("Nationality").Add<NationalityWindow>().Open();
    player->Run(3);
    return task;
  }
  static bool IsKnown(const engine::Task<bool>& task) {
    return task.finished() && task.operator co_await().await_resume();
  }
};

TEST_F(Nationality, IsTheFirstOfThePhonesCountry) {
  EXPECT_TRUE(IsKnown(Ask("gb")));
  EXPECT_EQ(SaveDataManager::Data().nationality_id, 8);
  EXPECT_EQ(SaveDataManager::Data().region_id, 1);
  EXPECT_EQ(SaveDataManager::Data().m_Resolution, 0) << "fine pictures";
  std::vector<int> candidates{7};
  NationalityWindow::AddNationalList("GB", candidates);
  EXPECT_EQ(candidates, (std::vector{7, 8}));
}

TEST_F(Nationality, StaysOpenWhereThereIsNoRegion) {
  for (const char* country : {"AQ", ""}) {
    EXPECT_TRUE(IsKnown(Ask(country)));
    EXPECT_EQ(SaveDataManager::Data().nationality_id, 0);
    EXPECT_EQ(SaveDataManager::Data().region_id, 4);
    EXPECT_EQ(SaveDataManager::Data().m_Resolution, 1);
  }
}

TEST_F(Nationality, ThatIsNoneSendsThePlayerBack) {
  const auto task = Ask("XX");
  EXPECT_TRUE(task.running());
  player->Tap("Ok");
  player->Run(3);
  EXPECT_FALSE(IsKnown(task));
}

}  // namespace game

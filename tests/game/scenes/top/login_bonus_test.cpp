// The windows of the days' bonuses, without a server. With PICTURES=/some/folder what they show stays there.
#include "engine/device/device.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"
#include "game/save/save_data.h"
#include "game/scenes/top/login_bonus_manager.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct LoginBonusWindow : DialogTest {
  LoginBonusWindow() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}
  void SetUp() override {
    testing_support::SetUpTables({"jqx_login_bonus_schedules", "jqx_login_bonus_presents", "jqx_login_bonus_items", "items", "regions", "game_constants"});
    TextDataManager::Instance().LocalSetup();
  }
};

TEST_F(LoginBonusWindow, OpensWhereTodaysStampLies) {
  constexpr int kSchedule = 2, kToday = 37;
  const auto schedule = JqxLoginBonusSchedulesDataManager::GetSchedule(kSchedule);
  std::vector<LoginBonuses> days;
  for (int day = 1; day <= schedule->period; ++day)
    days.push_back({.schedule_id = kSchedule, .day = day, .status = day < kToday ? "done" : day == kToday ? "now" : "yet",
                    .received_date = day <= kToday ? 1'767'300'000 + day * 86'400 : 0});
  engine::GameObject& window = player->Show("LoginBonus/Fortnight");
  window.Get<LoginBonusWindowUiPresenter>()->Initialize(*schedule, days);
  player->RunSeconds(3);
  Look("login_bonus_far_on");
  player->Tap("ItemGetEffect/Mask");
  player->RunSeconds(1);
  Look("login_bonus_today");
  for (auto* panel : window.AllBelow<LoginPanel>(false)) {
    if (panel->m_dayText->text != "Day " + std::to_string(kToday)) continue;
    const engine::Rect list = player->Find("Frame/List").LocalRect(), day = panel->object().LocalRect();
    const float y = engine::Touches::ToLocal(player->Find("Frame/List"), engine::Touches::ToPixel(panel->object(), day.center())).y;
    EXPECT_TRUE(list.y < y && y < list.top()) << y;
    return;
  }
  FAIL() << "no such day";
}

TEST_F(LoginBonusWindow, NamesAllThatADayWillBring) {
  const auto new_year = JqxLoginBonusSchedulesDataManager::GetSchedule(2701);
  engine::GameObject& window = player->Show("LoginBonus/FlatWeek");
  window.Get<LoginBonusWindowUiPresenter>()->Initialize(*new_year, {});
  Look("login_bonus_new_year");
  const auto* last = window.AllBelow<LoginPanel>(false).back();
  EXPECT_EQ(last->m_itemText->text, "Scout ticket ×1");
  EXPECT_EQ(last->m_stampText->text, "+ Goal token ×20");
}

TEST_F(LoginBonusWindow, NamesTheDaysOfTheClubsCalendar) {
  const auto august = JqxLoginBonusSchedulesDataManager::GetSchedule(2708);
  const std::pair<const char*, int> homes[] = {{"Asia/Tokyo", 1}, {"America/Sao_Paulo", 2}, {"Europe/London", 3}};   // and their regions
  for (auto& [zone, region] : homes) {
    engine::DeviceSettings device;
    device.time_zone = zone;
    engine::Device::Set(device);
    SaveDataManager::Data().region_id = region;
    auto* window = player->Show("LoginBonus/Weeks").Get<LoginBonusWindowUiPresenter>();
    window->Initialize(*august, {});
    EXPECT_EQ(window->e_schedule->text, "1 Aug – 30 Aug") << zone;
    window->object().Destroy();
  }
}

}  // namespace game

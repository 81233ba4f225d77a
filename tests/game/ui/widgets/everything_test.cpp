// Every control on one page, at three screen sizes.
#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "engine/ui/text.h"
#include "game/data/tables/club_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/ui/widgets/combo_box.h"
#include "game/ui/widgets/date_views.h"
#include "game/ui/widgets/scroll/page_scroll_rect.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"
#include "game/ui/widgets/switcher_toggle.h"
#include "game/ui/widgets/time_activation_button.h"
#include "game/ui/widgets/toggle_button.h"
#include "tests/support/pictures.h"

namespace game {

static void Fill(engine::Player& player) {
  auto& list = *player.Find("List").Get<ScrollGridViewControlReuseObject>();
  static const std::vector<std::string> clubs{"Copperfield", "Saltmarsh",    "Old Harbour", "Windmill Town",
                                              "Nine Elms",   "Fellside",     "Gull Rock",   "Long Barrow",
                                              "Teapot Lane", "Anchor Street"};
  auto show = [](engine::GameObject& row, const std::string& club) {
    row.FindBelow("Name")->Get<engine::Text>()->SetText(club);
  };
  list.Init({engine::kAlways, [=](const auto& cell) {
    if (auto* club = cell.mDataObject.template As<std::string>()) show(*cell.mViewObject, *club);
  }});
  for (auto& club : clubs) {
    if (list.IsPanelLimitOver()) {
      list.AddDataObject(&club);
      continue;
    }
    engine::GameObject& row = list.object().Find("Row")->Clone(list.mRectTransform());
    show(row, club);
    list.AddPanel(&row, &club);
    row.SetActive(true);
  }
  player.Find("Gold").Get<ListButton>()->Init(1, "Gold", false, true, true, {}, -1);
  player.Find("Country1").Get<ListButton>()->Init(2, "Brazil", false, false, true, {}, 2);
  player.Find("Smooth").Get<SwitcherToggle>()->Setup(true, "Smooth");
  player.Find("Period").Get<PeriodView>()->SetTime("2026/05/03 17:00", "2026/05/03 19:00");
  auto& combo = *player.Find("Country").Get<ExtUI::ComboBox>();
  combo.Add({"England", "Japan", "Brazil", "Egypt", "Norway"});
  combo.SetSelectIndex(1);
  player.Find("Log").Get<ActiveLogPanel>()->SetAllText(
      {.guild_notice_type = 1, .target_club_name = "Saltmarsh", .display_date = "2026/05/03 17:00"});
  player.Find("Start").Get<TimeActivationButton>()->InitSetting(true, "Play", "Closes in {0}", "Closed", {}, 0,
                                                                "2099/01/01", false);
  player.Find("Start").Get<TimeActivationButton>()->SetTimer(754, true);
  player.Find("Pages").Get<PageScrollRect>()->InitLockWindow(1);
}

TEST(Widgets, StandOnOnePageAtEverySize) {
  for (engine::Vec2 size : {engine::Vec2{1334, 750}, {2400, 1080}, {1334, 1000}}) {
    engine::Player player({.screen = size, .mode = engine::Screen::Mode::Offscreen});
    TextDataManager::Instance().LocalSetup();
    NationalityDataManager::Instance().Setup(*engine::ReadContent("tables/nationalities.en.csv"), 1);
    player.Show("Widgets/Everything");
    player.Run(3);
    Fill(player);
    player.RunSeconds(0.5);
    player.Tap("Country/PullDown");
    player.RunSeconds(0.5);
    testing_support::SavePicture(player, "widgets_" + std::to_string(int(size.x)) + "x" + std::to_string(int(size.y)));
  }
}

}  // namespace game

// Toggles and buttons, as a player meets them.
#include "engine/core/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/button_exclusive_control.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/tables/club_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/features.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/widgets/button_panel.h"
#include "game/ui/widgets/slide_toggle.h"
#include "game/ui/widgets/switcher_toggle.h"
#include "game/ui/widgets/time_activation_button.h"
#include "game/ui/widgets/toggle_button.h"
#include "game/ui/widgets/ui_button.h"
#include "tests/engine/ui/controls.h"

namespace game {

using engine::GameObject;
using engine::Text;

struct Toggles : testing_ui::Controls {
  std::string heard;
  ToggleButton::ValueChangeCallBack Listen() {
    return {engine::kAlways, [this](int id, bool is_on) { heard += std::to_string(id) + (is_on ? "+" : "-"); }};
  }
};

TEST_F(Toggles, TellEachChangeOnceWithTheNewestId) {
  auto& button = player.Show("Widgets/ListButton").Get<ListButton>()[0];
  player.Run();
  button.ToggleButton::Init(1, false, Listen());
  player.Tap("ListButton");
  button.ToggleButton::Init(7, true, Listen());   // the state it has: nothing to tell
  player.Tap("ListButton");
  button.Change(true);
  EXPECT_EQ(heard, "1+7-7+");
}
TEST_F(Toggles, ScrollTheListThatTheyStandIn) {
  auto& scroll = Control<engine::ScrollView>("List", {}, {400, 300});
  scroll.content = &Box(scroll.object(), "Content", {}, {400, 900});
  auto& toggle = Box(*scroll.content, "Entry", {}, {400, 80});
  toggle.Add<engine::Toggle>();
  toggle.Add<ToggleButton>().Init(1, false, Listen());
  player.Run();
  player.Drag("Entry", engine::Vec2{0, 120});
  EXPECT_NEAR(scroll.content->placement().position.y, 120, 20);
  EXPECT_EQ(heard, "");
}
TEST_F(Toggles, EntriesShowAWordOrACountry) {
  ASSERT_TRUE(NationalityDataManager::Instance().Setup(
      "id,region_id,image,assetbundle_no,name,short_name,seq,home_uniform_image,away_uniform_image,choice_flag,"
      "sort_flag\n3,1,flag_at,1,Austria,AUT,1,,,1,1\n4,1,no_flag,1,Nowhere,NOW,1,,,1,1\n", 1));
  auto& button = *player.Show("Widgets/ListButton").Get<ListButton>();
  player.Run();
  button.Init(1, "Gold", false, true, true, {}, -1);
  EXPECT_EQ(player.Read("ListButton/Label"), "Gold");
  EXPECT_FALSE(player.Sees("Nationality"));
  button.Init(1, "Austria", false, true, true, {}, 3);
  EXPECT_EQ(player.Read("Nationality/Text"), "Austria");
  auto& flag = *player.Find("Nationality").Get<engine::RawImage>();
  EXPECT_TRUE(flag.enabled() && flag.texture);
  EXPECT_FALSE(player.Sees("ListButton/Label"));
  button.Init(1, "Nowhere", false, true, true, {}, 4);
  EXPECT_FALSE(flag.enabled()) << "no flag rather than another country's";
  NationalityDataManager::Instance().Clear();
}
TEST_F(Toggles, HearTheirFirstTapAlsoWhenTheyWereFilledHidden) {
  GameObject& toggle = Box(canvas, "Entry", {}, {400, 80});
  toggle.SetActive(false);
  toggle.Add<engine::Toggle>();
  toggle.Add<ToggleButton>().Init(1, false, Listen());
  toggle.SetActive(true);
  player.Tap("Entry");
  EXPECT_EQ(heard, "1+");
}
TEST_F(Toggles, SlideToTheRightForOn) {
  auto& slide = *player.Show("Kit/Toggle").Get<SlideToggle>();
  auto place = [&] { return engine::Touches::ToPixel(*slide.e_slideObject, {}).x; };
  slide.Setup(true);
  const float on = place();
  EXPECT_EQ(slide.e_baseImage->color, slide.e_onBaseColor) << "at once";
  player.Tap("Toggle");
  EXPECT_FALSE(slide.IsOn());
  EXPECT_GT(place(), on - 40) << "still on its way";
  player.RunSeconds(0.5);
  EXPECT_EQ(place(), on - 44);
  EXPECT_EQ(slide.e_baseImage->color, slide.e_offBaseColor);
  slide.object().SetActive(false);
  slide.ChangeToggle(true);
  slide.object().SetActive(true);
  EXPECT_EQ(place(), on) << "changed while nobody saw it";
}

TEST_F(Toggles, OfASwitcherShowTheirStateFromTheStart) {
  auto& toggle = *player.Show("Widgets/SwitcherToggle").Get<SwitcherToggle>();
  toggle.OnValueChangedAsObservable().Subscribe(&toggle, [&](bool on) { heard += on ? "+" : "-"; });
  toggle.Setup(false, "Smooth");
  toggle.Setup(true);
  EXPECT_TRUE(player.Sees("SwitcherToggle/On"));
  player.Tap("SwitcherToggle");
  EXPECT_FALSE(player.Sees("SwitcherToggle/On"));
  EXPECT_EQ(player.Read("SwitcherToggle"), "Smooth");
  toggle.UpdateInteractable(false);
  player.Tap("SwitcherToggle");
  EXPECT_EQ(heard, "-+-");
}

TEST(Buttons, LetOneActionAtATimeBegin) {
  auto& control = ButtonExclusiveControl::GetInstance();
  constexpr auto kGlobal = ButtonExclusiveControl::Layer::Global;
  EXPECT_TRUE(control.Lock(kGlobal));
  EXPECT_FALSE(control.Lock(kGlobal));
  ButtonExclusiveControl::GetInstance().Unlock(ButtonExclusiveControl::Layer::Global);   // what every scene does when it begins
  EXPECT_TRUE(control.Lock(kGlobal));
  control.Unlock(kGlobal);
}

// Deadlines

struct Deadline : testing_ui::Controls {
  const std::function<double()> real_clock = GameTime::device_clock;
  double now = *ParseDateTime("2026/05/03 12:00");
  TimeActivationButton& button = *player.Show("Widgets/TimeButton").Get<TimeActivationButton>();
  int ends = 0;
  Deadline() { GameTime::device_clock = [this] { return now; }; }
  void TearDown() override {
    GameTime::device_clock = real_clock;
    Controls::TearDown();
  }
  void Begin(const std::string& end, int zone = 0, bool calls_at_once = false) {
    button.InitSetting(true, "Play", "In {0}", "Closed", {engine::kAlways, [this] { ++ends; }}, zone, end, calls_at_once);
    player.Run();
  }
  std::string After(double seconds) {
    now += seconds;
    player.Run();
    return player.Read("Limit");
  }
};
TEST_F(Deadline, CountsDownAndCallsBackOnce) {
  Begin("2026/05/03 12:01:30");
  EXPECT_EQ(player.Read("Limit"), "In 01:31");   // the last second counts as a whole
  EXPECT_EQ(After(90.5), "In 00:00");
  EXPECT_EQ(ends, 0);
  EXPECT_EQ(After(0.6), "In 00:00");
  After(5);
  EXPECT_EQ(ends, 1);
  EXPECT_TRUE(button.mIsEnd());
  EXPECT_TRUE(button.m_buttonObject->interactable) << "whoever is called decides";
  button.SetTimer(0, true);   // another deadline, another end; nothing is added to nothing
  After(0.1);
  EXPECT_EQ(ends, 2);
  button.SetTimeSpan(60, false);
  EXPECT_EQ(After(500), "In 01:00") << "does not count down";
}
TEST_F(Deadline, IsOverAtOnceWhenItHasPassed) {
  for (bool calls : {false, true}) {
    ends = 0;
    Begin("2026/05/03 11:59", 0, calls);
    player.Run(3);
    EXPECT_EQ(ends, calls);
    EXPECT_EQ(player.Read("Limit"), "Closed");
    EXPECT_FALSE(button.m_buttonObject->interactable);
  }
  EXPECT_EQ(TimeActivationButton::GetString(3725), "62:05");
  EXPECT_THROW(TimeActivationButton::GetString(0, "soon"), std::invalid_argument);
}
TEST_F(Deadline, FollowsTheClocksOfTheClubsRegion) {
  ASSERT_TRUE(RegionDataManager::Instance().Setup(
      "id,name,country_code,time_correction,publisher,language_id,assistant_item_id,use_agreement_version,"
      "time_zone_name,asset_quality,retry_count,timeout_read_write,timeout_open_stream\n"
      "7,Far,JP,540,1,1,0,1,JST,1,1,1,1\n", 1));
  SaveDataManager::Data().region_id = 7;
  Begin("2026/05/03 21:05", 1);
  EXPECT_EQ(player.Read("Limit"), "In 05:01");
  button.SetTime(1, "when it is over", false);
  EXPECT_EQ(After(1), "In 05:00") << "what is no time changes nothing";
  RegionDataManager::Instance().Clear();
  SaveDataManager::SetData({});
}

// The tutorial's spotlight

TEST_F(Toggles, TheSpotlightShowsACopyInItsPlaceAndDimsInSteps) {
  GameObject& parent = Box(canvas, "Parent", {10, 20}, {400, 400});
  GameObject& button = Box(parent, "Copied", {100, 50}, {80, 80});
  auto& panel = *player.Show("Guidance/ButtonPanel").Get<ButtonPanel>();
  GameObject& copy = panel.SetButton(button, true);
  player.Run();
  EXPECT_EQ(engine::Touches::ToPixel(copy, {}), engine::Touches::ToPixel(button, {}));
  auto* dim = panel.e_ParentObj->Get<engine::Graphic>();
  panel.StartAlphaFade(0.6f);
  player.Run(6);
  panel.StartAlphaFade(0.6f);   // goes on
  player.Run(5);
  EXPECT_LT(dim->color.a, 0.6f);
  player.Run(2);
  EXPECT_EQ(dim->color.a, 0.6f);
  panel.DeleteButton();
  player.Run();
  EXPECT_EQ(panel.e_ParentObj->ChildCount(), 0);
}

}  // namespace game

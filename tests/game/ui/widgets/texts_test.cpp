// Texts that slide or tell the time, labels, and boxes with a list.
#include "engine/device/device.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/text_data_manager.h"
#include "game/features.h"
#include "game/save/save_data.h"
#include "game/ui/widgets/combo_box.h"
#include "game/ui/widgets/date_views.h"
#include "game/ui/widgets/image_localize.h"
#include "game/ui/widgets/label.h"
#include "game/ui/widgets/label_set.h"
#include "game/ui/widgets/scroll_text.h"
#include "game/ui/widgets/text_widgets.h"
#include "tests/engine/ui/controls.h"
#include "tests/game/ui/bundles.h"

namespace game {

using engine::Component;
using engine::GameObject;
using engine::Text;

struct TextWidgets : testing_ui::Controls {
  TextWidgets() {
    SaveDataManager::Data().SetLanguage(DataBase::EN);
    TextDataManager::Instance().LocalSetup();
  }
  void TearDown() override {
    engine::Device::Set({});
    SaveDataManager::SetData({});
    Controls::TearDown();
  }
};

TEST_F(TextWidgets, SlideWhenTheyAreTooLong) {
  GameObject& marquee = player.Show("Widgets/Marquee");
  Text& text = *marquee.GetBelow<Text>();
  auto& slider = *marquee.Get<ScrollText>();
  auto place = [&] { return text.object().placement().position.x; };
  text.SetText("Short");
  player.RunSeconds(3);
  EXPECT_EQ(place(), 0);
  text.SetText("A line that is a good deal longer than the place that it has got on the screen");
  float beyond = text.PreferredWidth() - 400;
  slider.m_speed = beyond / 2;   // two seconds from end to end
  player.RunSeconds(0.9);
  EXPECT_EQ(place(), 0);
  player.RunSeconds(1.1);
  EXPECT_NEAR(place(), -beyond / 2, beyond * 0.1f);
  player.RunSeconds(1.5);
  EXPECT_NEAR(place(), -beyond, 0.01f);
  marquee.SetActive(false);
  marquee.SetActive(true);
  EXPECT_EQ(place(), 0);
  player.RunSeconds(2);
  EXPECT_LT(place(), 0) << "goes on after it was hidden";
}

TEST_F(TextWidgets, NamesEndInAnEllipsisWhereTheirPlaceDoes) {
  GameObject& place = canvas.AddChild("Name");
  place.SetSize({200, 30});
  auto& name = place.Add<TextTruncator>();
  name.SetText("Saltmarsh");
  EXPECT_EQ(name.Letters().back().end, name.text.size());
  name.SetText("Saltmarsh and Old Harbour Rovers");
  EXPECT_LT(name.Letters().back().end, name.text.size());
  EXPECT_EQ(name.LineCount(), 1);
  place.Add<TextUpdater>().ColorHandler({1, 0, 0, 1});
  EXPECT_EQ(name.color, (engine::Color{1, 0, 0, 1}));
}
TEST_F(TextWidgets, ComeBackInAnotherLanguage) {
  auto& label = canvas.AddChild("Word").Add<Text>().object().Add<CustomText>();
  label.textId = "MSG_COMMON_B_START";
  player.Run();
  const std::string before = label.view->text;
  label.object().SetActive(false);
  SaveDataManager::Data().SetLanguage(DataBase::JA);
  TextDataManager::Instance().LocalSetup();
  label.object().SetActive(true);
  EXPECT_NE(label.view->text, before);
}

TEST_F(TextWidgets, APeriodOfOneDayNamesItOnce) {
  engine::Device::Set({{.languages = {"ja"}, .time_zone = "Asia/Tokyo"}});
  const auto clock = std::exchange(GameTime::device_clock, [] { return double(*ParseDateTime("2026-05-01 12:00:00")); });
  auto& period = *player.Show("Widgets/Period").Get<PeriodView>();
  struct { const char *start, *end, *shown; bool names_end; } periods[] = {
      {"2025/12/31 14:00", "2025/12/31 16:00", "31 Dec 2025 23:00 1 Jan 1:00", true},
      {"2026/05/03 01:00", "2026/05/03 09:00", "3 May 10:00 3 May 18:00", false},
      {"2026/05/03 01:00", "2026/05/03 16:00", "3 May 10:00 4 May 1:00", true},
      {"soon", "2026/05/03 16:00", "3 May 10:00 4 May 1:00", true}};
  for (auto& each : periods) {
    period.SetTime(each.start, each.end);
    EXPECT_EQ(period.e_startDay->text + " " + period.e_startTime->text + " " + period.e_endDay->text + " " +
                  period.e_endTime->text,
              each.shown);
    EXPECT_EQ(player.Sees("EndDay"), each.names_end);
  }
  GameTime::device_clock = clock;
}

TEST_F(TextWidgets, AGuildsLogSaysWhatHappened) {
  ask::guilds.cup_name = [](int id) { return id == 4 ? std::optional<std::string>("Harbour Cup") : std::nullopt; };
  auto& line = *player.Show("Widgets/LogLine").Get<ActiveLogPanel>();
  struct {
    GuildNotice notice;
    const char* says;
  } notices[] = {{{.guild_notice_type = 2, .target_club_name = "Saltmarsh"}, "Saltmarsh has left."},
                 {{.guild_notice_type = 7, .guild_target_value1 = 4, .guild_target_value2 = 3},
                  "Harbour Cup is over. Our place: 3"},
                 {{.guild_notice_type = 7, .guild_target_value1 = 4}, ""},
                 {{.guild_notice_type = 7, .guild_target_value1 = 5, .guild_target_value2 = 3}, ""},
                 {{.guild_notice_type = 99}, ""}};
  for (auto& each : notices) {
    each.notice.display_date = "2026/05/03 01:00";
    line.SetAllText(each.notice);
    EXPECT_EQ(line.e_Text->text, each.says);
    EXPECT_EQ(line.e_Date->text.substr(0, 10), "3 May 2026");
  }
  line.SetAllText({.guild_notice_type = 1, .display_date = "yesterday"});
  EXPECT_EQ(line.e_Date->text, "");
  ask::guilds.cup_name = [](int) { return std::nullopt; };
}

// Labels

struct Values : Component, ParameterLabels {
  std::vector<int> FieldLabels() const override { return {1, 2, 3}; }
  std::vector<int> KeeperLabels() const override { return {9}; }
  std::vector<int> SkillLabels() const override { return {20, 21}; }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(Values, Component)

TEST_F(TextWidgets, ParametersAreNamedAndSurplusPlacesHidden) {
  ask::footballers.parameter_label = [](int label, bool) { return "p" + std::to_string(label); };
  GameObject& column = canvas.AddChild("Column");
  for (int i = 0; i < 7; ++i) column.AddChild("Content0" + std::to_string(i)).Add<Text>();
  auto& labels = canvas.AddChild("Labels").Add<LabelSet>();
  labels.eParent = &canvas.AddChild("Values").Add<Values>().object();
  labels.eField = &column;
  player.Run();
  std::string all;
  for (auto* child : column.Children()) all += child->active() ? child->Get<Text>()->text + " " : "- ";
  EXPECT_EQ(all, "p1 p2 p3 p20 p21 -  ") << "only the first of the surplus is hidden";
  ask::footballers.parameter_label = [](int, bool) { return std::string(); };
}

// The box with a list

TEST_F(TextWidgets, OneListIsOpenAtATime) {
  player.Show("Common/ExtUI/ComboBox").name = "First";
  GameObject& second = player.Show("Common/ExtUI/ComboBox");
  second.name = "Second";
  second.SetPosition({-500, 200});
  auto& first = *player.Find("First").Get<ExtUI::ComboBox>();
  for (auto* name : {"One", "Two", "Three", "Four", "Five"}) first.Add(name);
  player.Run();
  player.Tap("First/PullDown");
  player.Run();
  EXPECT_TRUE(player.Sees("First/List"));
  EXPECT_TRUE(player.Sees("First/List/Bar"));
  EXPECT_EQ(first._DropDownList->object().RectSize().y, 4 * 72);
  player.Tap("Second/PullDown");
  player.Run();
  EXPECT_FALSE(player.Sees("First/List"));
  player.Tap("First/PullDown");
  player.Run(2);
  player.Tap("Two");
  player.Run();
  EXPECT_FALSE(player.Sees("First/List"));
  EXPECT_EQ(first.GetSelectIndex(), 1);
  EXPECT_EQ(first.GetText(), "Two");
  first.Reset();
  EXPECT_EQ(first.GetSelectIndex(), 1);
  EXPECT_EQ(first.GetText(1), "");
}

TEST_F(TextWidgets, PicturesComeFromABundleWhenItHasThem) {
  GameObject& object = Box(canvas, "Picture", {}, {100, 100});
  auto& image = *object.Get<engine::Image>();
  image.SetSprite("icon_flag");
  const engine::Vec2 placeholder = image.NativeSize();
  auto& localize = object.Add<ImageLocalize>();
  localize.e_IsStartLoadTexture = false;
  PutBundle("campaign1", "summer");
  PutBundle("campaign", "icon_flag");
  EXPECT_FALSE(localize.LoadTexture("winter", 1));
  EXPECT_FALSE(localize.LoadTexture("summer", 2)) << "no such bundle";
  EXPECT_FALSE(localize.LoadTexture({}, 1)) << "nor one of the placeholder's name";
  EXPECT_EQ(image.NativeSize(), placeholder);
  EXPECT_TRUE(localize.LoadTexture());
  EXPECT_EQ(image.NativeSize(), (engine::Vec2{48, 32}));
  EXPECT_TRUE(localize.LoadTexture("summer", 1));
  EXPECT_TRUE(localize.LoadTexture({}, 1)) << "the one that is shown now";
  image.SetSprite("icon_flag");
  EXPECT_EQ(image.NativeSize(), placeholder);
}

}  // namespace game

// Lists to choose from: one entry at a time, and nothing that the player hasn't picked.
#include "engine/core/fields.h"
#include "tests/game/ui/dialogs/stage.h"

#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "game/app/scene_changer.h"
#include "game/ui/dialogs/choice_window.h"
#include "game/ui/dialogs/num_select_window.h"
#include "game/ui/dialogs/three_button_dialog.h"
#include "game/ui/dialogs/warning_dialog.h"

namespace game {

struct Choices : DialogTest {
  template <class T> T& Show(std::string_view path) { return *player->Show(path).GetBelow<T>(); }
};

using Select = SelectWindowDialog;
static const std::vector<Select::DataParam> kLanguages{
    {7, "English", "In English.", "en"}, {9, "日本語", "日本語で。", "ja"}, {11, "Klingon", "?", ""}};

TEST_F(Choices, PickOneEntryAndSpeakItsLanguage) {
  int picked = 0;
  Manager().CallSelectDialog(kLanguages, 0, Select::TitleType::Language, Select::ButtonType::OkClose,
                             {engine::kAlways, [&](Dialog& dialog, int) { picked = static_cast<Select&>(dialog).GetToggleId(); }});
  player->Run(2);
  EXPECT_EQ(player->Read("Sentence"), "In English.");
  auto& dialog = *Manager().object().GetBelow<Select>();
  auto entries = dialog.eContentsPanel->AllBelow<engine::Toggle>();
  ASSERT_EQ(entries.size(), 3u);
  EXPECT_FALSE(entries[0]->interactable) << "tapping it again must not switch it off";
  player->Tap("日本語");
  EXPECT_EQ(player->Read("Sentence"), "日本語で。");
  EXPECT_EQ(player->Read("Title"), TextDataManager::Change("MSG_LANGUAGE_T_TITLE_JA"));
  EXPECT_FALSE(entries[0]->on);
  player->Tap("Frame/Ok");
  player->Run(2);
  EXPECT_EQ(picked, 9);
}

TEST_F(Choices, KeepWhatWasChosenWhenNothingIsPicked) {
  struct { std::vector<Select::DataParam> entries; int marked; } cases[] = {{kLanguages, -1}, {kLanguages, 3}, {{}, -1}};
  for (auto& [entries, marked] : cases) {
    heard.clear();
    Manager().CallSelectDialog(entries, marked, Select::TitleType::Free, Select::ButtonType::OkClose, Listen(), true,
                               "Which?");
    player->Run(2);
    EXPECT_EQ(player->Read("Title"), "Which?");
    player->Tap("Frame/Ok");
    player->Run(2);
    EXPECT_TRUE(heard.empty()) << entries.size();
    player->Tap("Frame/Close");
    player->Run(2);
    EXPECT_EQ(heard, Pressed(Select::Result::Close));
  }
}

TEST_F(Choices, AskWhetherToLeaveOnlyInTheTitle) {
  Manager().CallSelectDialog(kLanguages, 0, Select::TitleType::Language, Select::ButtonType::Ok, Listen());
  player->Run(2);
  player->Back();
  player->Run(3);
  EXPECT_TRUE(heard.empty());
  engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
  player->Open("Title");
  engine::Scenes::SetActive(static_cast<int>(SceneName::TITLE));
  SceneChanger::Instance().Initialize();
  player->Back();
  player->Run(3);
  EXPECT_EQ(heard, Pressed(Select::Result::Back));
  EXPECT_TRUE(player->Sees("SelectLanguageDialog")) << "it stays open";
}

TEST_F(Choices, InWindowsCloseWithATapOrTheBackKey) {
  auto& window = Show<CustomChoiceWindow>("Common/GUI/ChoiceWindow");
  std::vector<int> told;
  window.SetSelectIndexCallback({engine::kAlways, [&](int index) { told.push_back(window.IsEnd() ? index : -index); }});
  for (bool closes : {true, false}) {
    window.SetForceCloseEnabled(closes);
    window.OpenWindow();
    window.Add({"a", "b", "c"});
    player->Run();
    player->Tap("c");
    EXPECT_EQ(window.IsEnd(), closes);
  }
  EXPECT_EQ(told, (std::vector{2, -2}));
  EXPECT_EQ(window.GetSelectedIndex(), 2);
  player->Back();
  EXPECT_TRUE(window.IsEnd() && window.IsCancel());
  EXPECT_EQ(BackButtonManager::Instance().GetActiveObjectCount(), 0);
  window.OpenWindow();
  player->Run();
  EXPECT_EQ(window.object().AllBelow<ChoicePanel>(false).size(), 0u) << "empty again";
}

TEST_F(Choices, WithAMarkAreConfirmedByOk) {
  auto& window = Show<ChoiceOkWindow>("Common/GUI/ChoiceOkWindow");
  std::string told;
  auto open = [&] {
    window.OpenWindow({engine::kAlways, [&](ChoiceOkWindow::ButtonType button, int index) {
      told += std::string(engine::EnumName(button)) + std::to_string(index) + " ";
    }});
    std::vector<std::string> towns;
    for (int i = 0; i < 30; ++i) towns.push_back("Town " + std::to_string(i));
    window.Add(towns);
    player->Run();
  };
  open();
  player->Tap("Frame/Ok");
  open();
  window.Select(20, false);
  window.SetScrollPosition();
  player->Run();
  auto entries = window.object().AllBelow<engine::Toggle>(false);
  EXPECT_TRUE(entries[20]->on);
  EXPECT_TRUE(player->Sees("Frame/Bar"));
  player->Tap("Town 21");
  EXPECT_FALSE(entries[20]->on);
  player->Tap("Town 21");
  EXPECT_TRUE(entries[21]->on) << "what OK takes is marked";
  player->Tap("Frame/Ok");
  open();
  window.SnsAdd({"Hull", "Leeds"});
  player->Run();
  EXPECT_FALSE(player->Sees("Town 0"));
  player->Tap("Leeds");
  player->Tap("Frame/Ok");
  open();
  player->Back();
  EXPECT_EQ(told, "OK0 OK21 OK1 CLOSE0 ");
}

struct Numbers : Choices {
  NumSelectWindow* window = &Show<NumSelectWindow>("Common/GUI/NumSelectWindow");
  // What the cells say from top to bottom, and that they stand without gaps within the list.
  std::vector<int> Cells() {
    std::map<float, int> by_place;
    for (auto& toggle : window->eToggles)
      if (toggle->object().active_self())
        by_place[-toggle->object().placement().position.y] =
            std::stoi(toggle->object().Find("Text")->Get<engine::Text>()->text);
    std::vector<int> numbers;
    for (auto& [y, number] : by_place) {
      if (!numbers.empty()) EXPECT_EQ(number, numbers.back() + 1);
      numbers.push_back(number);
    }
    return numbers;
  }
};

TEST_F(Numbers, ComeBackInOrderHoweverFarTheListIsFlung) {
  ASSERT_TRUE(window->init(1900, 2026, 2009));
  std::vector<int> told;
  window->mOnNumValueChange = {engine::kAlways, [&](int number) { told.push_back(number); }};
  for (float way : {-900.f, 3000.f, 200.f, -20000.f, 20000.f, 90.f, -90.f}) {
    engine::Vec3 at = window->eContentTrans->placement().position;
    window->eContentTrans->SetPosition({at.x, at.y + way});
    player->Run(2);
    auto cells = Cells();
    ASSERT_EQ(cells.size(), 8u);
    EXPECT_GE(cells.front(), 1900);
    EXPECT_LE(cells.back(), 2026);
  }
  EXPECT_TRUE(told.empty());
  window->OnClickToggle("1905");
  window->OnClickToggle("1905");
  EXPECT_EQ(told, std::vector{1905});
  EXPECT_EQ(window->getSelectNum(), 1905);
}

TEST_F(Numbers, ShowOnlyThoseOfTheRange) {
  struct {
    int from, to, now;
    bool good;
    std::vector<int> cells;
  } cases[] = {{1, 12, 12, true, {5, 6, 7, 8, 9, 10, 11, 12}},
               {1, 12, 1, true, {1, 2, 3, 4, 5, 6, 7, 8}},
               {3, 5, 4, true, {3, 4, 5}},
               {1, 12, 13, false, {}},
               {12, 1, 5, false, {}}};
  for (auto& [from, to, now, good, cells] : cases) {
    EXPECT_EQ(window->init(from, to, now), good);
    if (!good) continue;
    EXPECT_EQ(Cells(), cells);
    EXPECT_EQ(window->getSelectNum(), now);
  }
  ASSERT_TRUE(window->init(1, 12, 1));
  player->Drag("List", engine::Vec2{0, 200});   // past the end, where nothing may be tapped that isn't a month
  EXPECT_EQ(Cells().front(), 1);
}

TEST_F(Choices, OfAWarningCountOnce) {
  Manager().CallWarningDialog("He leaves for good.", Listen());
  player->Run(2);
  auto& dialog = *Manager().object().GetBelow<WarningDialog>();
  dialog.OnClickButtonYes();
  dialog.OnClickButtonCancel();
  player->Run(2);
  Manager().CallWarningDialog("Still.", Listen());
  player->Run(2);
  player->Back();
  player->Run(2);
  EXPECT_EQ(heard, Pressed(WarningDialog::Result::YES, WarningDialog::Result::CLOSE));
}

TEST_F(Choices, AmongThreeButtonsFadeInOneAtATime) {
  bool closes = false;
  auto ask = [&](const char* text, bool wait = false) {
    ThreeButtonDialog::Show(
        {.info = text, .btn1 = "a", .btn2 = "b", .btn3 = "c", .tapWait = wait, .callback = {engine::kAlways, [&](int button) {
           heard.push_back(button);
           return closes;
         }}});
    player->RunSeconds(0.5);
  };
  ask("Give up?");
  ask("Another");
  EXPECT_EQ(player->Read("Dialog_Text"), "Give up?");
  player->Tap("Second");
  closes = true;
  player->Tap("Cancel");
  player->Tap("First");
  player->RunSeconds(0.5);
  EXPECT_EQ(heard, (std::vector{1, -1})) << "presses while it fades don't count";
  EXPECT_FALSE(player->Sees("ThreeButtonDialog"));

  ask("Wait", true);
  player->Tap("ScreenButton");
  player->RunSeconds(0.5);
  player->Tap("Third");
  EXPECT_EQ(heard.back(), 2);

  player->RunSeconds(0.5);
  ask("Back?");
  player->Back();
  EXPECT_EQ(heard.back(), -1);

  player->RunSeconds(0.5);
  closes = false;
  ask("Tell more?");
  Manager().CallAppliDialogBase("More", Type::Ok);
  player->Run(2);
  player->Tap("MessageDialog/Frame/Buttons/Ok");
  closes = true;
  player->Run(2);
  player->Tap("Cancel");

  player->RunSeconds(0.5);
  ask("Leaves with its scene");
  engine::FindObject("ThreeButtonDialog(Clone)")->DestroyNow();
  ask("The next one comes");
  EXPECT_EQ(player->Read("Dialog_Text"), "The next one comes");
}

}  // namespace game

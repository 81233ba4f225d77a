// Every dialog on every kind of phone: nothing is logged, and whatever can be pressed is within the screen.
#include "tests/game/ui/dialogs/stage.h"

#include "engine/scene/templates.h"
#include "engine/ui/button.h"
#include "engine/ui/touch.h"
#include "game/ui/dialogs/choice_window.h"
#include "game/ui/dialogs/num_select_window.h"
#include "game/ui/dialogs/three_button_dialog.h"
#include "game/ui/loading/loading_circle.h"
#include "game/ui/loading/now_loading_image.h"

namespace game {

using Result = BaseDialog::Result;

struct Phone {
  const char* name;
  engine::Vec2 size;
  friend void PrintTo(const Phone& phone, std::ostream* to) { *to << phone.name; }
};

struct DialogLooks : DialogTest, testing::WithParamInterface<Phone> {
  // Drawn on one phone only, unless pictures are asked for.
  static engine::Screen::Mode Mode() {
    bool is_drawn = GetParam().name == std::string_view("usual") || std::getenv("PICTURES");
    return is_drawn ? engine::Screen::Mode::Offscreen : engine::Screen::Mode::None;
  }
  DialogLooks() : DialogTest({.screen = GetParam().size, .mode = Mode()}) {
    engine::Create("Kit/Everything", &engine::GameObject::Root());
  }
  void See(const std::string& name) {
    Look(name + "_" + GetParam().name);
    for (auto* button : Manager().object().AllBelow<engine::Button>(false)) {
      engine::Vec2 pixel = engine::Touches::ToPixel(button->object(), button->object().LocalRect().center());
      EXPECT_TRUE((engine::Rect{0, 0, GetParam().size.x, GetParam().size.y}).Has(pixel))
          << name << ": " << button->name();
    }
    Manager().AllClose();
    player->Run();
  }
};

TEST_P(DialogLooks, LeadThroughThreePagesUnderAnErrorWhileSomethingLoads) {
  engine::FindObject("Everything(Clone)")->DestroyNow();
  player->Open("Title");
  engine::FindObject("Title", true)->SetActive(true);   // its picture
  Manager().CallAppliDialogBase("One#%$p#Two#%$p#Three", Type::YesNo, Listen(), {.ok_name = "Yes"});
  player->Run(2);
  EXPECT_EQ(player->Read("Dialog_Text"), "One");
  EXPECT_FALSE(player->Sees("Yes"));
  player->Tap("Ok");
  Manager().CallAppliDialogGrpcError("Lost", Type::Ok, Listen(), 500);
  player->Run(2);
  EXPECT_EQ(player->Read("ErrorDialog/Frame/Message"), "Lost");
  EXPECT_THROW(player->Tap("MessageDialog/Frame/Buttons/Ok"), std::runtime_error) << "the error lies above it";
  Look(std::string("title_") + GetParam().name);

  NowLoadingImage::Instance().Enable();
  Manager().AddNetworkAccess();
  player->Run();
  EXPECT_FALSE(Manager().IsEnable()) << "no mark over the picture";
  player->Back();
  player->Run(2);
  EXPECT_THROW(player->Tap("ErrorDialog/Frame/Buttons/Ok"), std::runtime_error) << "a request blocks the screen";
  NowLoadingImage::Instance().Disable(false);
  EXPECT_TRUE(Manager().IsEnable());
  Manager().SubNetworkAccess();
  EXPECT_TRUE(heard.empty());

  player->Tap("ErrorDialog/Frame/Buttons/Ok");
  player->Run(2);
  EXPECT_EQ(heard, Pressed(Result::Ok));
  player->Tap("Ok");
  EXPECT_EQ(player->Read("Dialog_Text"), "Three");
  player->Tap("Yes");
  player->Run(2);
  EXPECT_EQ(heard, Pressed(Result::Ok, Result::Yes));
  EXPECT_FALSE(Manager().IsExistDialogAll());
  EXPECT_EQ(BackButtonManager::Instance().GetActiveObjectCount(), 0);
}

TEST_P(DialogLooks, Messages) {
  Manager().CallAppliDialogBase("You’ll have all five at once.\nThe next free one comes in 12:40.", Type::YesNo, {},
                                {.title = "Refill match points?", .ok_name = "Yes"});
  See("dialog");
  Manager().CallAppliDialogBase("One line.", Type::YesNoAdClose).Get<BaseDialog>()->SetButtonLabel(Result::Ad, "Watch");
  See("dialog_untitled");
  std::string long_message;
  for (int i = 0; i < 30; ++i)
    long_message += "The coach has more to say than a screen can hold, and he says it twice.\n";
  Manager().CallAppliDialogBase(long_message, Type::OkClose, {}, {.title = "The long way home"});
  See("dialog_long");
  Manager().CallAppliDialogBaseInput("What shall we call him?", "", "Name", Type::YesNo, 8, {});
  See("dialog_input");
  Manager().CallAppliDialogChangeButtonBase("Who kicks off?", "They do", "We do", {});
  static_cast<BaseDialog&>(*Manager().object().GetBelow<BaseDialog>()).SetTapHere(true);
  See("dialog_tap_here");
  Manager().CallAppliDialogBase("Your club will be gone for good.", Type::OkCancelRevers, {},
                                {.title = "Delete the club?"});
  See("dialog_danger");
  Manager().CallAppliDialogGrpcError("Something went wrong. Please try again.\nCode 500", Type::Ok, {}, 500);
  See("error_dialog");
}

TEST_P(DialogLooks, Lists) {
  std::vector<SelectWindowDialog::DataParam> cities;
  for (auto* city : {"Birmingham", "Bristol", "Hull", "Leeds", "Liverpool", "London", "Manchester", "Newcastle",
                     "Norwich", "Nottingham", "Plymouth", "Sheffield"})
    cities.push_back({static_cast<int>(cities.size()) + 1, city, "Your club will play here.", ""});
  Manager().CallSelectDialog(cities, 8, SelectWindowDialog::TitleType::City, SelectWindowDialog::ButtonType::OkClose,
                             {});
  See("selection_dialog");
  Manager().CallSelectDialog({{1, "English", "The game will be in English.", "en"}, {2, "日本語", "日本語で遊びます。", "ja"}}, 0,
                             SelectWindowDialog::TitleType::Language, SelectWindowDialog::ButtonType::Ok, {});
  See("language");
  Manager().CallWarningDialog("He’ll pack his boots and go. You won’t see him again.", {});
  See("warning_dialog");
}

TEST_P(DialogLooks, WindowsOfScreens) {
  auto& years = *player->Show("Common/GUI/NumSelectWindow").Get<NumSelectWindow>();
  ASSERT_TRUE(years.init(1920, 2026, 2007));
  Look(std::string("number_picker_") + GetParam().name);
  years.object().Destroy();

  auto& names = *player->Show("Common/GUI/ChoiceWindow").Get<ChoiceWindow>();
  names.OpenWindow();
  names.SetTitle(ChoiceWindow::TitleType::CLUB_NICKNAME);
  names.Add(std::vector<std::string>(15, "The Kettles"));
  Look(std::string("choice_") + GetParam().name);
  names.Close();

  auto& cities = *player->Show("Common/GUI/ChoiceOkWindow").Get<ChoiceOkWindow>();
  cities.OpenWindow({});
  cities.SetTitle(ChoiceOkWindow::TitleType::CITY);
  cities.Add({"Hull", "Leeds", "Norwich"});
  cities.Select(1, false);
  Look(std::string("choice_ok_") + GetParam().name);
  cities.OnClickCloseBtn();

  ThreeButtonDialog::Show(
      {.info = "You’re 0–3 down. What now?", .btn1 = "Play on", .btn2 = "Give up", .btn3 = "Pause"});
  Look(std::string("three_buttons_") + GetParam().name);
}

TEST_P(DialogLooks, SignsOfBeingBusy) {
  Manager().AddNetworkAccess();
  Look(std::string("request_") + GetParam().name);
  Manager().SubNetworkAccess();
  LoadingCircle::SetLoadingCircle(true);
  LoadingCircle::Instance().SetProgressActive(true);
  LoadingCircle::Instance().SetProgress(42);
  Look(std::string("circle_") + GetParam().name);
  auto& image = NowLoadingImage::Instance();
  image.SetTipsActive(true);
  image.Enable();
  Look(std::string("loading_") + GetParam().name);
  image.Disable(false);
  image.Enable();
  image.SetProgressActive(true);
  image.SetProgress(42);
  Look(std::string("download_") + GetParam().name);
}

INSTANTIATE_TEST_SUITE_P(Phones, DialogLooks,
                         testing::Values(Phone{"usual", {1334, 750}}, Phone{"wide", {2400, 1080}},
                                         Phone{"high", {1334, 1000}}),
                         [](auto& phone) { return std::string(phone.param.name); });

}  // namespace game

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

// Takes a picture of dialogs, windows and busy signs on each phone of the list, whose size and
// mode set up the stage. Dialogs opened through the manager go through See, which also checks
// their buttons and then closes them. The windows and signs that are not dialogs of the manager
// are pictured with Look alone, and the tests put most of them away by hand before the next
// picture. The phone's name ends each picture's name, so that the phones don't overwrite one
// another.
struct DialogLooks : DialogTest, testing::WithParamInterface<Phone> {
  DialogLooks() : DialogTest({.screen = GetParam().size, .mode = GetParam().Mode()}) {
    engine::Create("Kit/Everything", &engine::GameObject::Root());
  }
  void See(const std::string& name) {
    Look(name + "_" + GetParam().name);
    for (auto* button : Manager().object().AllBelow<engine::Button>(false)) {
      // The button's centre is turned into pixels and must lie within the phone's screen. An edge
      // that sticks out is not noticed here.
      engine::Vec2 pixel = engine::Touches::ToPixel(button->object(), button->object().LocalRect().center());
      EXPECT_TRUE((engine::Rect{0, 0, GetParam().size.x, GetParam().size.y}).Has(pixel))
          << name << ": " << button->name();
    }
    // See closes what it has shown, so the next message in a test is not refused as a second of
    // its kind.
    Manager().AllClose();
    player->Run();
  }
};

TEST_P(DialogLooks, Messages) {
  Manager().CallAppliDialogBase("You’ll have all five at once.\nThe next free one comes in 12:40.", Type::YesNo, {},
                                {.title = "Refill match points?", .ok_name = "Yes"});
  See("dialog");
  // The label of the Ad button is set on the open dialog, before See runs the frames for the
  // picture.
  Manager().CallAppliDialogBase("One line.", Type::YesNoAdClose).Get<BaseDialog>()->SetButtonLabel(Result::Ad, "Watch");
  See("dialog_untitled");
  std::string long_message;
  // Thirty lines are more than a message shows without scrolling.
  for (int i = 0; i < 30; ++i)
    long_message += "The coach has more to say than a screen can hold, and he says it twice.\n";
  Manager().CallAppliDialogBase(long_message, Type::OkClose, {}, {.title = "The long way home"});
  See("dialog_long");
  Manager().CallAppliDialogBaseInput("What shall we call him?", "", "Name", Type::YesNo, 8, {});
  See("dialog_input");
  Manager().CallAppliDialogChangeButtonBase("Who kicks off?", "They do", "We do", {});
  // This factory is given no options, so the mode is switched on afterwards, on the dialog found
  // below the manager.
  static_cast<BaseDialog&>(*Manager().object().GetBelow<BaseDialog>()).SetTapHere(true);
  See("dialog_tap_here");
  Manager().CallAppliDialogBase("Your club will be gone for good.", Type::OkCancelRevers, {},
                                {.title = "Delete the club?"});
  See("dialog_danger");
  Manager().CallAppliDialogBase("Rub out for good?\nEnjoy it V", Type::YesNoClose, {}, {.is_for_good = true});
  See("dialog_final");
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
  // The picker has to accept its range and the year to start with; otherwise the test ends here
  // instead of picturing an empty window.
  ASSERT_TRUE(years.init(1920, 2026, 2007));
  Look(std::string("number_picker_") + GetParam().name);
  // The window isn't one of the manager's dialogs, so AllClose is no help; left alone it would be
  // in the next picture.
  years.object().Destroy();

  auto& names = *player->Show("Common/GUI/ChoiceWindow").Get<ChoiceWindow>();
  names.OpenWindow();
  names.SetTitle(ChoiceWindow::TitleType::CLUB_NICKNAME);
  // Fifteen entries make a long list, and equal names have to stand side by side.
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

  // Comes last in its test, so nothing has to clear it away for another picture.
  ThreeButtonDialog::Show(
      {.info = "You’re 0–3 down. What now?", .btn1 = "Play on", .btn2 = "Give up", .btn3 = "Pause"});
  Look(std::string("three_buttons_") + GetParam().name);
}

TEST_P(DialogLooks, SignsOfBeingBusy) {
  Manager().AddNetworkAccess();
  Look(std::string("request_") + GetParam().name);
  // Ends the request begun above, or its mask would still lie over the pictures of the circle and
  // the loading image.
  Manager().SubNetworkAccess();
  LoadingCircle::SetLoadingCircle(true);
  LoadingCircle::Instance().SetProgressActive(true);
  LoadingCircle::Instance().SetProgress(42);
  Look(std::string("circle_") + GetParam().name);
  auto& image = NowLoadingImage::Instance();
  image.SetTipsActive(true);
  image.Enable();
  Look(std::string("loading_") + GetParam().name);
  // Taken down and put up again, so that the second picture shows the image opened afresh, now
  // with progress.
  image.Disable(false);
  image.Enable();
  image.SetProgressActive(true);
  image.SetProgress(42);
  Look(std::string("download_") + GetParam().name);
}

// Runs each of the tests above once for each phone, with the phone's name in the name of the test.
INSTANTIATE_TEST_SUITE_P(Phones, DialogLooks, testing::ValuesIn(kPhones), Phone::NameOf);

}  // namespace game

// Dialogs over the game's own title, which waits below them.
#include "game/ui/loading/now_loading_image.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/pictures.h"

namespace game {

// Follows one long course over the real title: a message of three pages, an error above it, then a
// request under a loading picture. Each step checks which layer takes the tap or the back key and
// that those below are out of reach. The answers of both dialogs go into the same list, so their
// order can be compared too.
struct OverTheTitle : TitleTest, testing::WithParamInterface<Phone> {
  using Type = BaseDialog::ButtonType;
  using Result = BaseDialog::Result;
  std::vector<Result> heard;
  OverTheTitle() : TitleTest(GetParam().Mode(), "", GetParam().size) {}
  Dialog::Callback Listen() {
    return {engine::kAlways, [this](Dialog&, int button) { heard.push_back(static_cast<Result>(button)); }};
  }
  void Look(const std::string& name) {
    // Gives whatever was just opened or closed 0.4 seconds to settle before the picture is taken.
    player.RunSeconds(0.4);
    testing_support::SavePicture(player, "title_" + name + "_" + GetParam().name);
  }
};

TEST_P(OverTheTitle, ThreePagesAnErrorAndARequestComeInTheirOrder) {
  OpenGame();
  tour.GoToTitle();
  auto& manager = DialogManager::Instance();
  // The three pages are parted by "#%$p#". Yes and No belong to the last page; until then there is
  // an Ok, which turns the page and reports nothing.
  manager.CallAppliDialogBase("One#%$p#Two#%$p#Three", Type::YesNo, Listen(), {.title = "Kick-off", .ok_name = "Yes"});
  Look("first_page");
  EXPECT_EQ(player.Read("Dialog_Text"), "One");
  EXPECT_FALSE(player.Sees("MessageDialog/Frame/Buttons/Yes"));
  EXPECT_THROW(player.Tap("Controls/Start"), std::runtime_error) << "the title is out of reach";
  player.Tap("MessageDialog/Frame/Buttons/Ok");
  // Opened while the message is on its second page, which has to wait there unchanged until the
  // error is gone.
  manager.CallAppliDialogGrpcError("Lost", Type::Ok, Listen(), 500);
  Look("error");
  EXPECT_EQ(player.Read("ErrorDialog/Frame/Message"), "Lost");
  EXPECT_THROW(player.Tap("MessageDialog/Frame/Buttons/Ok"), std::runtime_error) << "the error lies above it";

  NowLoadingImage::Instance().Enable();
  manager.AddNetworkAccess();
  Look("loading");
  EXPECT_FALSE(manager.IsEnable()) << "no mark over the picture";
  player.Back();
  player.Run(2);
  EXPECT_TRUE(heard.empty()) << "nobody presses back into a picture";
  NowLoadingImage::Instance().Disable(false);
  // The picture is gone and the request still runs, but now the error keeps the mark away.
  EXPECT_FALSE(manager.IsEnable()) << "nor any over an error";
  Look("request");

  player.Back();   // the error first
  player.Run(3);
  EXPECT_EQ(heard, std::vector{Result::Ok});
  manager.SubNetworkAccess();
  // On a page before the last, back turns the page instead of answering No, so "Three" follows
  // "Two".
  player.Back();   // then the next page
  player.Run(2);
  EXPECT_EQ(player.Read("Dialog_Text"), "Three");
  Look("last_page");
  player.Tap("MessageDialog/Frame/Buttons/Yes");
  player.Run(2);
  // Two answers in all: the Ok of the error and the final Yes. The two turned pages have left no
  // trace.
  EXPECT_EQ(heard, (std::vector{Result::Ok, Result::Yes}));
  EXPECT_FALSE(manager.IsExistDialogAll());
  player.Press("Controls/Start");   // the title is there again
}

INSTANTIATE_TEST_SUITE_P(Phones, OverTheTitle, testing::ValuesIn(kPhones), Phone::NameOf);

}  // namespace game

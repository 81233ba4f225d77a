// What a player relies on: which dialog is on top, what the back key closes, and that each press counts once.
#include "engine/core/fields.h"
#include "engine/ui/canvas.h"
#include "game/net/server_error.h"
#include "game/render/fader.h"
#include "tests/game/ui/dialogs/stage.h"

#include "engine/ui/scroll_view.h"
#include "game/app/game_common_manager.h"
#include "game/features.h"
#include "game/net/server_error.h"
#include "tests/support/errors.h"

namespace game {

using Result = BaseDialog::Result;

// Plays the dialogs through a simulated player and checks what their callers hear and which masks
// are left. The usual course is to call a factory on the manager, run a few frames until the
// dialog can be pressed, tap or go back, and run again, since answers are told in a later frame.
// Listen() collects the answers in heard, and Masks() shows which layers still block the screen.
// As a second dialog of the same kind is refused, tests that open several close each one first or
// open the next from a callback.
struct Dialogs : DialogTest {
  // Gives the visible masks in the fixed order of the list, parted by single spaces, and an empty
  // string if there are none. The order in which dialogs were opened doesn't matter to it.
  std::string Masks() {
    std::string shown;
    for (auto* canvas : {"CanvasBackScreenMask", "CanvasBack2ScreenMask", "CanvasSkillScreenMask", "CanvasScreenMask",
                         "CanvasSecretaryScreenMask", "CanvasErrorScreenMask", "CanvasNetworkAccessMask"})
      if (player->Sees(std::string(canvas) + "/Mask")) shown += std::string(shown.empty() ? "" : " ") + canvas;
    return shown;
  }
};

TEST_F(Dialogs, RefuseASecondOfTheirKindAndShowNothingOfIt) {
  Manager().CallAppliDialogBase("First", Type::Ok, Listen());
  try {
    Manager().CallAppliDialogBase("Second", Type::Ok);
    // Reached only if the call didn't throw; without it the test would pass when nothing is
    // refused.
    ADD_FAILURE() << "not refused";
  } catch (const std::logic_error& e) {
    EXPECT_STREQ(e.what(), "DialogManager#StartDialog exist type=Base");
  }
  player->Run(2);
  EXPECT_EQ(player->Read("Dialog_Text"), "First");
  player->Tap("Ok");
  player->Run(2);
  EXPECT_FALSE(player->Sees("MessageDialog"));
}

TEST_F(Dialogs, AnswerTheBackKeyAsTheirButtonsSay) {
  // An empty list means that the back key brings no answer for that type. Where there is a close
  // button, back counts as Close, even beside Yes and No; YesNo without one gives No.
  struct { Type type; std::vector<int> reported; } cases[] = {
      {Type::Ok, Pressed(Result::Ok)}, {Type::OkClose, Pressed(Result::Close)}, {Type::YesNo, Pressed(Result::No)},
      {Type::YesNoClose, Pressed(Result::Close)}, {Type::LeftRight, {}}, {Type::LeftRightClose, Pressed(Result::Close)},
      {Type::YesNoAd, Pressed(Result::No)}, {Type::YesNoAdClose, Pressed(Result::Close)}, {Type::OkCancelRevers, {}}};
  for (auto& [type, reported] : cases) {
    // With is_tap_here set, the back key is expected to report nothing, whatever the type.
    for (bool tap_here : {false, true}) {
      heard.clear();
      Manager().CallAppliDialogBase("?", type, Listen(), {.is_tap_here = tap_here});
      player->Run(2);
      player->Back();
      player->Run(3);
      EXPECT_EQ(heard, tap_here ? std::vector<int>() : reported) << engine::EnumName(type);
      // The cases that ignore the back key are still open here, and the next call in the loop
      // would be refused.
      Manager().AllClose();
      player->Run();
    }
  }
}

TEST_F(Dialogs, ReportEachPressOnce) {
  auto& dialog = *Manager().CallAppliDialogBase("?", Type::YesNo, Listen()).Get<BaseDialog>();
  // No frame has run since the dialog was made, so this press has to be dropped rather than kept
  // for later.
  dialog.OnButtonClickYes();
  player->Run(3);
  EXPECT_TRUE(heard.empty()) << "pressed before it was there";
  // Kind is no button, and asking for it throws instead of returning null.
  EXPECT_THROW(dialog.GetButton(Result::Kind), std::exception);
  // Two presses within one frame: the first one counts, so No is reported and the Yes after it is
  // lost.
  dialog.OnButtonClickNo();
  dialog.OnButtonClickYes();
  EXPECT_TRUE(heard.empty()) << "told in the next frame";
  player->Run(3);
  EXPECT_EQ(heard, Pressed(Result::No));
}

TEST_F(Dialogs, BindTheReversedButtonsToYesAndNo) {
  // OkRevers has to report Yes and CancelRevers No, in the order in which they are tapped here.
  for (auto* button : {"OkRevers", "CancelRevers"}) {
    Manager().CallAppliDialogBase("Gone for good?", Type::OkCancelRevers, Listen());
    player->Run(2);
    player->Tap(button);
    player->Run(2);
  }
  EXPECT_EQ(heard, Pressed(Result::Yes, Result::No));
}

TEST_F(Dialogs, CanOpenTheNextOfTheirKindFromTheCallback) {
  // The place of this kind must already be free when the callback runs, or the second call would
  // throw as a duplicate. The first dialog has no listener, so the one Ok in heard comes from the
  // second.
  Manager().CallAppliDialogBase("First", Type::Ok,
                                {engine::kAlways, [&] { Manager().CallAppliDialogBase("Second", Type::Ok, Listen()); }});
  player->Run(2);
  player->Tap("Ok");
  player->Run(2);
  EXPECT_EQ(player->Read("Dialog_Text"), "Second");
  player->Back();
  player->Run(3);
  EXPECT_EQ(heard, Pressed(Result::Ok));
  EXPECT_FALSE(Manager().IsModal());
}

TEST_F(Dialogs, StayWhenTheirCallerSaysSo) {
  int presses = 0;
  // SetClose(false) on the first two presses keeps the dialog, and the third passes true and lets
  // it go. The decision is taken anew at each press, so a dialog that stays must accept further
  // presses.
  Manager().CallAppliDialogBase("Again?", Type::Ok, {engine::kAlways, [&](Dialog& dialog, int) { dialog.SetClose(++presses == 3); }});
  player->Run(2);
  for (int i = 1; i <= 3; ++i) {
    // Looked at before the tap, so in the third round it shows that the dialog outlived two
    // presses.
    EXPECT_TRUE(Manager().IsExistBaseDialog());
    EXPECT_EQ(Masks(), "CanvasScreenMask");
    player->Tap("Ok");
    player->Run(2);
    EXPECT_EQ(presses, i);
  }
  EXPECT_FALSE(player->Sees("MessageDialog"));
  EXPECT_FALSE(Manager().IsModal());

  Manager().CallAppliDialogBase("Kept", Type::Ok, [&](Dialog& dialog, int) {
    // Although the dialog asks to stay, opening another of its kind from its own callback replaces
    // it. Outside a callback the same call is refused.
    dialog.SetClose(false);
    Manager().CallAppliDialogBase("In its place", Type::Ok);
  });
  player->Run(2);
  player->Tap("Ok");
  player->Run(2);
  EXPECT_EQ(player->Read("Dialog_Text"), "In its place") << "there is room for one";
}

TEST_F(Dialogs, OfErrorsMayStayOpenAfterTheirButton) {
  // With closes = false the button reports at each press and the dialog remains, until
  // DestroyDialog takes it away along with its hold on the screen.
  Manager().CallAppliDialogError("Maintenance", Type::Ok, Listen(), 7, {.closes = false, .ok_name = "Try again"});
  player->Run(2);
  EXPECT_EQ(player->Read("Ok"), "Try again");
  player->Tap("Ok");
  player->Run(3);
  player->Tap("Ok");
  player->Run(3);
  EXPECT_EQ(heard, Pressed(Result::Ok, Result::Ok));
  Manager().DestroyDialog(Kind::Error);
  player->Run();
  EXPECT_FALSE(player->Sees("ErrorDialog"));
  EXPECT_FALSE(Manager().IsModal());
}

TEST_F(Dialogs, ThatWereClosedByOthersSayNothingForTheNextOne) {
  auto& first = *Manager().CallAppliDialogBase("First", Type::YesNo, Listen()).Get<BaseDialog>();
  player->Run(2);
  first.OnButtonClickYes();
  // The Yes has been pressed but not yet told. Closing has to drop it, or it would be heard after
  // the second dialog has opened, or even close that one.
  Manager().AllClose();
  Manager().CallAppliDialogBase("Second", Type::Ok, Listen());
  player->Run(3);
  EXPECT_TRUE(heard.empty());
  EXPECT_TRUE(Manager().IsExistBaseDialog());
  EXPECT_EQ(Masks(), "CanvasScreenMask");
}

TEST_F(Dialogs, EndOnceEvenIfTheirCallerFails) {
  // The exception must not leave the dialog half closed: it is expected once among the errors,
  // while the dialog and its modal hold are gone all the same.
  Manager().CallAppliDialogBase("?", Type::Ok, [](Dialog&, int) { throw std::runtime_error("the screen has gone"); });
  player->Run(2);
  player->Tap("Ok");
  player->Run(3);
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("the screen has gone")));
  EXPECT_FALSE(player->Sees("MessageDialog"));
  EXPECT_FALSE(Manager().IsModal());
}

TEST_F(Dialogs, LeaveTheBackKeyToTheScreenWhenAllAreClosed) {
  engine::GameObject& screen = engine::GameObject::Make("Screen");
  BackButtonManager::Instance().AddList(&screen, false);
  Manager().CallAppliDialogBase("?", Type::Ok, Listen());
  Manager().CallAppliDialogError("!", Type::Ok, Listen(), 1);
  player->Run(2);
  // The two kinds lie on different canvases, each with its own mask, so both can be open at once.
  EXPECT_EQ(Masks(), "CanvasScreenMask CanvasErrorScreenMask");
  Manager().AllClose();
  player->Run();
  EXPECT_EQ(Masks(), "");
  player->Back();
  // With the dialogs gone, the key reaches the screen that was registered before them. Neither
  // dialog reports an answer, as AllClose is not a press.
  EXPECT_TRUE(BackButtonManager::Instance().IsBackKey(&screen));
  EXPECT_TRUE(heard.empty());

  // Destroyed without going through the closing calls of the manager, which still has to notice
  // within a frame and take the mask away.
  Manager().CallAppliDialogBase("?", Type::Ok).Destroy();
  player->Run();
  EXPECT_EQ(Masks(), "") << "nor does one that somebody else destroyed stand in the way";
}

TEST_F(Dialogs, AskAgainForTablesUntilSomebodyAnswers) {
  std::string answers;
  auto ask = [&] {
    // This callback is also told when the dialog is closed without a press, with false, so that
    // the asker isn't left waiting. Closing the first and tapping Ok on the second gives "closed
    // yes ".
    ask::dialogs.ask_again("Slow line", "Try again",
                                      {engine::kAlways, [&](bool pressed) { answers += pressed ? "yes " : "closed "; }});
  };
  ask();
  player->Run(2);
  Manager().AllClose();
  player->Run();
  ask();
  player->Run(2);
  player->Tap("Ok");
  player->Run(2);
  EXPECT_EQ(answers, "closed yes ");
}

TEST_F(Dialogs, TellOfServerErrorsAndLeadOn) {
  ask::waiting.raise();
  EXPECT_TRUE(ask::waiting.is_marked());
  ask::waiting.lower();
  int pressed = 0;
  ask::dialogs.tell_server_error({.message = "No connection", .code = 14, .pressed = {engine::kAlways, [&] { ++pressed; }}});
  // True at once, before a frame has run, so a caller can rely on it straight after telling the
  // error.
  EXPECT_TRUE(ask::dialogs.is_error_open());
  player->Run(2);
  EXPECT_EQ(player->Read("Dialog_Text"), "No connection");
  player->Tap("Ok");
  player->Run(2);
  EXPECT_EQ(pressed, 1);
  EXPECT_FALSE(ask::dialogs.is_error_open());
}

TEST_F(Dialogs, CountRequestsAndForgiveOneTooMany) {
  // Requests are counted: two begun and one ended leave one, so the mask must stay.
  Manager().AddNetworkAccess();
  Manager().AddNetworkAccess();
  Manager().SubNetworkAccess();
  player->Run();
  EXPECT_EQ(Masks(), "CanvasNetworkAccessMask");
  EXPECT_TRUE(player->Sees("CanvasNetworkAccessMask/Mark"));
  Manager().SubNetworkAccess();
  // The call throws at zero and must leave the count there. If it fell to -1, the next
  // AddNetworkAccess would bring it to 0 and show no mask.
  EXPECT_THROW(Manager().SubNetworkAccess(), std::logic_error);
  EXPECT_THROW(Manager().SubModal(), std::logic_error);
  Manager().AddNetworkAccess();
  player->Run();
  EXPECT_EQ(Masks(), "CanvasNetworkAccessMask") << "the next request blocks the screen as ever";
}

TEST_F(Dialogs, CanBeAnsweredWhileARequestIsUnderWay) {
  const struct {
    const char* name;
    std::function<void()> call;
  } messages[] = {{"error", [&] { Manager().CallAppliDialogError("Lost", Type::Ok, Listen(), 1); }},
                  {"question", [&] { Manager().CallAppliDialogBase("Go on?", Type::Ok, Listen()); }}};
  for (auto& [name, call] : messages) {
    SCOPED_TRACE(name);
    heard.clear();
    call();
    // In the first half the request begins after the dialog has opened, in the second the dialog
    // opens during the request. Either way the dialog must be within reach above the request's
    // mask.
    Manager().AddNetworkAccess();
    player->Run(2);
    player->Tap("Ok");
    player->Run(2);
    // The answered dialog takes its own mask with it, and the one of the request is left alone.
    EXPECT_EQ(Masks(), "CanvasNetworkAccessMask") << "the screen waits on";
    call();
    player->Run(2);
    // IsEnable is false while a dialog lies over the request, although the request itself is still
    // counted.
    EXPECT_FALSE(Manager().IsEnable()) << "no mark over it";
    player->Back();
    player->Run(3);
    EXPECT_EQ(heard, Pressed(Result::Ok, Result::Ok));
    Manager().SubNetworkAccess();
  }
}

// Else it would be bright once more before the next screen.
TEST_F(Dialogs, LeaveTheScreenDarkWhileTheirAnswerIsCarriedOut) {
  // Gives the mask's alpha, or 0 if the mask is switched off, so that an alpha left over on a
  // hidden mask doesn't count as dark.
  const auto dark = [] {
    const auto& mask = *Manager().object().Find("CanvasLeavingMask/Mask");
    return mask.active_self() ? mask.Get<engine::Group>()->alpha : 0;
  };
  // The callback begins a request, and that is what keeps the screen dark well after the dialog
  // has gone.
  Manager().CallAppliDialogBase("Enter?", Type::YesNo, {engine::kAlways, [](Dialog&, int) { Manager().AddNetworkAccess(); }});
  player->Run(3);
  player->Tap("Yes");
  player->RunSeconds(1);
  EXPECT_EQ(dark(), 1) << "the server is asked";
  // The end of the request doesn't brighten the screen at once; two frames later it is still dark,
  // which leaves time for a next step to begin.
  Manager().SubNetworkAccess();
  player->Run(2);
  EXPECT_EQ(dark(), 1) << "somebody may ask on";
  // The fade takes 0.25 seconds. After 0.2 the mask must still be there, and after 0.4 the cover
  // is complete and the mask can go unseen.
  Fader::Instance().FadeStart(Fader::Type::FADE_OUT, 0.25, false);
  player->RunSeconds(0.2);
  EXPECT_EQ(dark(), 1) << "the cover comes";
  player->RunSeconds(0.2);
  EXPECT_EQ(dark(), 0) << "and is there";

  // A fade of no length takes the cover away, so that the second half starts from a bright screen.
  Fader::Instance().FadeStart(Fader::Type::FADE_IN, 0, true);
  Manager().CallAppliDialogBase("Enter?", Type::YesNo);
  player->Run(3);
  player->Tap("No");
  player->RunSeconds(0.4);
  EXPECT_EQ(dark(), 0) << "nothing follows";
}

TEST_F(Dialogs, LieUnderAMaskOnceAnotherIsInFront) {
  std::vector<SelectWindowDialog::DataParam> entries{{1, "Left", "", ""}, {2, "Right", "", ""}};
  // A selection and a message are different kinds, so the second call is not refused but lies in
  // front.
  Manager().CallSelectDialog(entries, 0, SelectWindowDialog::TitleType::Free, SelectWindowDialog::ButtonType::OkClose,
                             Listen(), true, "Which?");
  Manager().CallAppliDialogBase("Sure?", Type::Ok);
  player->Run(2);
  // Tap throws when something lies over its target, here the mask between the two dialogs.
  EXPECT_THROW(player->Tap("SelectWindowDialog/Frame/Close"), std::runtime_error);
  player->Tap("MessageDialog/Frame/Buttons/Ok");
  player->Run(2);
  player->Tap("SelectWindowDialog/Frame/Close");
  player->Run(2);
  // Just the selection was given a listener, so this one answer is its Close.
  EXPECT_EQ(heard.size(), 1u);
  EXPECT_FALSE(player->Sees("MaskBetween"));
}

TEST_F(Dialogs, TakeWhatIsWrittenAndCutItToItsLength) {
  // The limit is 5, and of the eight characters typed the first five are kept.
  Manager().CallAppliDialogBaseInput("Name?", "", "Name", Type::Ok, 5, Listen());
  player->Run(2);
  player->Tap("InputField");
  player->Type("キックオフの時間");
  player->Run(2);
  EXPECT_EQ(Manager().object().GetBelow<BaseDialog>()->GetInputText(), "キックオフ");
  // The limit counts full-width characters, and a narrow one takes half a place. With 5, ten of
  // the eleven letters in "Wanderers!!" remain, while two wide and six narrow ones make 2 + 3 = 5
  // and just fit. Line breaks and the four-byte emoji are taken out.
  struct {
    const char *typed, *kept;
  } cases[] = {{"Wanderers!!", "Wanderers!"},
               {"a\nb\r\nc", "abc"},
               {"\xF0\x9F\xA6\x86 duck", " duck"},
               {"九人123456", "九人123456"},
               {"", ""}};
  for (auto& [typed, kept] : cases) EXPECT_EQ(GameCommonManager::ConvertDialogInputString(typed, 5), kept);
}

TEST_F(Dialogs, BeginEachPageAtItsTop) {
  auto lines = [](int count) {
    std::string text = "First";
    for (int i = 0; i < count; ++i) text += "\nanother";
    return text;
  };
  // The mark "#%$p#" parts the pages. Both are long enough to scroll, with 21 and 61 lines, and
  // are shown in the same view, one after the other.
  auto& dialog = Manager().CallAppliDialogBase(lines(20) + "#%$p#" + lines(60), Type::Ok, Listen());
  auto& view = *dialog.GetBelow<engine::ScrollView>();
  player->Run(2);
  // A normalized y of 1 is the top, and it falls as the player scrolls down.
  EXPECT_FLOAT_EQ(view.NormalizedPosition().y, 1);
  player->Fling("Message", engine::Vec2{0, 150});
  EXPECT_LT(view.NormalizedPosition().y, 0.9f);
  // On a page that isn't the last, Ok turns the page. The view must not keep the place to which
  // the first page was flung.
  player->Tap("Ok");
  player->Run(5);
  EXPECT_FLOAT_EQ(view.NormalizedPosition().y, 1);
}

TEST_F(Dialogs, GrowWithTheirWordsAndThenScroll) {
  // From three to ten lines the height fits 10 + 36 for each line: 118 and 370. A single line
  // would need 46 but gets 86, and twenty would need 730 but stop at 400, where the bar appears.
  struct {
    int lines;
    float height;
    bool scrolls;
  } cases[] = {{1, 86, false}, {3, 118, false}, {10, 370, false}, {20, 400, true}};
  for (auto& [lines, height, scrolls] : cases) {
    std::string text = "A line";
    for (int i = 1; i < lines; ++i) text += "\nA line";
    auto& dialog = Manager().CallAppliDialogBase(text, Type::Ok);
    player->Run(2);
    EXPECT_NEAR(dialog.Find("Frame/Message")->RectSize().y, height, 0.5f) << lines;
    EXPECT_FLOAT_EQ(dialog.Find("Frame/Message")->RectSize().x, 590);
    EXPECT_EQ(player->Sees("Bar"), scrolls) << lines;
    Manager().AllClose();
    player->Run();
  }
}

}  // namespace game

// The frame around the screens, as a club uses it that has all of the game before it.
#include "engine/motion/tween.h"
#include "game/app/alpha_animation.h"
#include "game/features.h"
#include "game/render/fader.h"
#include "game/ui/menu/compulsory_notices_telop_manager.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct Menu : GrownClub {
  static float EdgeOf(const engine::GameObject& object, float share) {   // 0: the left one, 1: the right one; in pixels
    const engine::Rect rect = object.LocalRect();
    return engine::Touches::ToPixel(object, {rect.x + rect.width * share, rect.y}).x;
  }
  void AwaitLastQuestionOfHome() {   // its answer brings the club once more, as the server knows it
    ASSERT_TRUE(Comes([this] { return player.Read("AwayDays/Content/Line") == "Choose a league"; }));
  }
};

TEST_F(Menu, LeadsToEveryScreenAndBack) {
  GoHome();
  Look("menu_home");
  GameStateManager::mCompulsoryNotice = "The kettle is being descaled.";
  const std::pair<const char*, SceneName> ways[] = {{"Team", SceneName::FORMATION},
                                                    {"Squad", SceneName::PLAYER_LIST},
                                                    {"Scout", SceneName::SCOUT},
                                                    {"Shop", SceneName::ITEM_SHOP}};
  for (auto [button, scene] : ways) {
    player.Tap("Buttons/" + std::string(button));
    ASSERT_TRUE(IsAt(scene)) << button << ": " << Told();
    Look("menu_" + std::string(button));
    player.Run(2);
    EXPECT_EQ(engine::HasTweens(MenuCommon::Instance().notices->sign->object()), scene == SceneName::FORMATION) << "where notices blink";
    if (scene == SceneName::FORMATION)
      EXPECT_LE(EdgeOf(MenuCommon::Instance().notices->object(), 1), EdgeOf(player.Find("Everybody/Power"), 0)) << "and hide nothing";
    player.Tap("Header/Safe/Title");
    ASSERT_TRUE(IsAt(SceneName::TOP)) << button;
    EXPECT_FALSE(MenuCommon::Instance().IsFooterMenuOpen());
  }
}

TEST_F(Menu, ReopensTheSheetThroughWhichOneWent) {
  GoHome();
  player.Tap("Buttons/Game");
  Look("menu_sheet");
  player.Tap("Buttons/Community");
  player.RunSeconds(1);
  EXPECT_FALSE(player.Sees("Sheets/Game"));
  Look("menu_community");
  player.Back();
  player.RunSeconds(1);
  EXPECT_FALSE(MenuCommon::Instance().IsFooterMenuOpen());

  UnlockContentStageManager::mAnnounced = 6;   // the assistant has told it
  server->RaiseClubs(5);   // rivals are open to it
  GameStateManager::mUserData.mValue()->level = 5;
  player.Tap("Buttons/Game");
  player.RunSeconds(1);
  player.Tap("Tiles/Rivals");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS));
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::PVP_PVE_SELECTION));
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::TOP));
  player.RunSeconds(1);
  EXPECT_TRUE(player.Sees("Sheets/Game"));
  player.Tap("Sheets/Game/Close");
  player.RunSeconds(1);
  EXPECT_FALSE(MenuCommon::Instance().IsFooterMenuOpen());
}

TEST_F(Menu, StaysWhereItIsWhenTheTablesOfAScreenCannotBeFetched) {
  GoHome();
  server->Behave({.only = "GetMasterVersions", .refuse = ResultCode::UnknownError});
  player.Tap("Buttons/Shop");
  ASSERT_TRUE(Comes([&] { return DialogManager::Instance().IsExistErrorDialog(); }));
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::TOP);
  EXPECT_TRUE(Comes([] { return Fader::Instance().GetState() == Fader::State::FADE_NONE; })) << "home is seen again";
  server->Behave({});
  DialogManager::Instance().AllClose();
  player.RunSeconds(0.5);
  player.Tap("Buttons/Shop");
  EXPECT_TRUE(IsAt(SceneName::ITEM_SHOP)) << "nothing waits for the first press any more";
}

TEST_F(Menu, HasNoButtonThatLeadsNowhere) {
  GoHome();
  AwaitLastQuestionOfHome();
  player.Tap("Buttons/Community");
  player.RunSeconds(1);
  EXPECT_FALSE(player.Sees("Others/Tiles/Guild")) << "the club has none, and there is no way into one";
  player.Tap("Others/Tiles/Survey");
  EXPECT_TRUE(engine::Device::Asked().back().ends_with("/en/survey/")) << engine::Device::Asked().back();
  player.Tap("Others/Tiles/Support");
  ASSERT_TRUE(player.Until([this] { return player.Sees("List/Content/Help centre"); }, 1000));
  Look("support");
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("List/Content/Help centre"));
}

// Home points at the button again when one comes back to it and the sheet is still open.
TEST_F(Menu, PointsAtOneThingAtATime) {
  GoHome();
  AwaitLastQuestionOfHome();
  GameStateManager::mUserData.mValue()->v260_tutorial_status =
      EventFlagExtensions::ToID(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_PLAY_GACHA);
  ask::menu.lead_to(ask::FooterMenu::GAME);
  EXPECT_TRUE(player.Sees("Buttons/Game/TapHere"));
  player.Tap("Buttons/Game");
  player.RunSeconds(1);
  ask::menu.lead_to(ask::FooterMenu::GAME);
  EXPECT_FALSE(player.Sees("Buttons/Game/TapHere"));
  EXPECT_TRUE(player.Sees("Tiles/Away/TapHere"));
}

TEST(MenuClock, TellsHowFullTheBatteryIsWhereThereIsOne) {
  engine::Player player({.mode = engine::Screen::Mode::Offscreen});
  player.Show("Common/MenuCommon/MenuCommon");
  player.Run(2);
  EXPECT_FALSE(player.Sees("Row/Battery"));
  engine::DeviceSettings phone;
  phone.battery = 18;
  engine::Device::Set(phone);
  player.RunSeconds(1.1);
  EXPECT_EQ(player.Read("Row/Battery"), "18");
  testing_support::SavePicture(player, "menu_battery");
}

// A notice that has to be read runs along until there is none, in place of what stands there otherwise.
TEST(MenuNotices, RunFromRightToLeftAgainAndAgain) {
  engine::Player player;
  player.Show("Common/MenuCommon/MenuCommon");
  auto& notices = *player.Find("Header").GetBelow<CompulsoryNoticesTelopManager>();
  auto* clock = player.Find("Header").Find("AtHome/Clock");
  notices.SetNoticesTelopMessage("The kettle is being descaled.", clock);
  using State = CompulsoryNoticesTelopManager::STATE;
  std::vector<State> states;
  for (int i = 0; i < 1000 && states.size() < 6; ++i) {
    notices.Update();
    if (states.empty() || states.back() != notices.state()) states.push_back(notices.state());
    player.Run();
  }
  EXPECT_EQ(states, (std::vector{State::IN, State::WAIT, State::MOVE, State::INIT, State::IN, State::WAIT}));
  EXPECT_FALSE(clock->active());
  notices.SetNoticesTelopMessage("The kettle is being descaled.", clock);
  EXPECT_EQ(notices.state(), State::WAIT) << "the same words again change nothing";
  notices.SetNoticesTelopMessage("", clock);
  EXPECT_TRUE(clock->active());
  EXPECT_EQ(notices.state(), State::NONE);
  clock->parent()->SetActive(false);   // elsewhere
  notices.SetNoticesTelopMessage("The kettle is back.", clock);
  player.Run(2);
  notices.SetNoticesTelopMessage("", clock);
  EXPECT_FALSE(clock->active()) << "it lies over no other screen";
}
TEST(MenuNotices, PassOnceOverScreensThatHaveNoPlaceForThem) {
  engine::Player player;
  player.Show("Common/MenuCommon/MenuCommon");
  auto& notices = *player.Find("Header").GetBelow<CompulsoryNoticesTelopManager>();
  auto* clock = player.Find("Header").Find("AtHome/Clock");
  clock->parent()->SetActive(false);
  for (int screen = 0; screen < 2; ++screen) {
    screen == 0 ? notices.SetNoticesTelopMessage("The kettle is being descaled.", clock) : notices.ReStart();
    EXPECT_TRUE(notices.object().active());
    for (int i = 0; i < 1000 && notices.object().active(); ++i) notices.Update(), player.Run();
    notices.SetNoticesTelopMessage("The kettle is being descaled.", clock);   // as after each reply
    EXPECT_FALSE(notices.object().active());
  }
}

}  // namespace game

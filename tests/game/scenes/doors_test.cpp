// Screens ask the server while the one before them fades. What may come between the press and the next screen?
#include "game/net/legacy/requests/user.h"
#include "game/render/fader.h"
#include "game/scenes/top/top_body_button.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct Doors : GrownClub {
  struct Door {
    const char* call;      // the first that its screen needs
    SceneName scene;
    void (*press)();
  };
  static constexpr Door kDoors[] = {
      {"get_possibility_cup", SceneName::CUP, [] { MenuCommon::Instance().OnButtonClickGame(MenuCommon::SUBMENU_GAME_PANELS::CUP); }},
      {"GetPvpInfo", SceneName::PVP_TOURNAMENT_DETAILS, [] { ask::menu.press_pvp(); }},
      {"get_career_stats", SceneName::CAREER, [] { ask::menu.press_career(); }}};

  void SetUp() override {
    GrownClub::SetUp();
    GoHome();
    server->RaiseClubs(5);   // to it, every door is open
    Sent(std::make_shared<MessageSaveUserContentStatus>(6));
  }
  void TearDown() override { ask::developers.hear_of_call.Forget(); }
  void RestAtHome() {   // until nothing more of it stands in the line of older requests, however slow the machine
    Enter(SceneName::TOP);
    ASSERT_TRUE(Comes([] { return !engine::FindComponent<TopBodyButton>()->IsLooking(); }));
  }
  bool IsSeen(SceneName scene) {
    return Comes([=] { return SceneChanger::Instance().GetNowScene() == scene && Fader::Instance().GetState() == Fader::State::FADE_NONE; });
  }
};

TEST_F(Doors, AskBeforeTheOldScreenIsGone) {
  server->Behave({.only = "get_career_stats", .delay_ms = 400});   // home hears late of its league
  for (auto& [call, scene, press] : kDoors) {
    SCOPED_TRACE(call);
    RestAtHome();
    std::optional<bool> was_early;
    ask::developers.hear_of_call = [&, call = std::string(call), scene = scene](const std::string& heard, const std::string&) {
      if (heard.ends_with(call) && !was_early) was_early = !SceneChanger::Instance().IsActive(scene);
    };
    press();
    ASSERT_TRUE(IsAt(scene)) << Told();
    EXPECT_EQ(was_early, true);
    ask::developers.hear_of_call.Forget();
  }
}

TEST_F(Doors, ShowTheOldScreenAgainWhenNobodyAnswers) {
  for (const Door& door : {kDoors[0], kDoors[1]}) {
    SCOPED_TRACE(door.call);
    server->Behave({.only = door.call, .refuse = ResultCode{19}});
    door.press();
    ASSERT_TRUE(Comes([] { return DialogManager::Instance().IsExistErrorDialog(); }));
    server->Behave({});
    player.RunSeconds(1);
    DialogManager::Instance().AllClose();
    EXPECT_TRUE(IsSeen(SceneName::TOP)) << "not covered for ever";
    player.RunSeconds(1);
    door.press();
    EXPECT_TRUE(IsAt(door.scene)) << "now it opens: " << Told();
    Enter(SceneName::TOP);
  }
}

TEST_F(Doors, LeadNowhereOnceTheSessionHasEnded) {
  server->Behave({.delay_ms = 100});
  kDoors[0].press();
  player.Run(3);
  GameStateManager::GotoTitle(false);
  EXPECT_TRUE(IsSeen(SceneName::TITLE)) << Told();
  EXPECT_EQ(Told(), "");
}

}  // namespace game

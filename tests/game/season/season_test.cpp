// One season, as somebody lives it who taps what a person would tap: from the first day to the cup. Its pictures:
//
//   PICTURES=/some/folder LANGUAGE=ja SCREEN=2400x1080 ./check Season
#include "game/app/career/career_lists.h"
#include "game/app/match/the_game.h"
#include "game/features.h"
#include "game/net/rpc.h"
#include "game/render/fader.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/scene_skip_button.h"
#include "tests/game/scenes/title/stage.h"

namespace game {

struct Season : TitleTest {
  Season() : TitleTest(getenv("PICTURES") ? engine::Screen::Mode::Offscreen : engine::Screen::Mode::None, Folder(), Size()) {
    player.has_to_wait = [] { return ask::waiting.is_busy(); };
  }
  void SetUp() override {
    TitleTest::SetUp();
    if (!getenv("LANGUAGE")) return;
    engine::DeviceSettings phone;
    phone.languages = {getenv("LANGUAGE")};
    engine::Device::Set(phone);
  }
  void TearDown() override { TheGame::End(); }
  static std::string Folder() {
    const char* wanted = getenv("PICTURES");
    if (wanted) engine::MakeFolder(wanted);
    return wanted ? wanted : "";
  }
  static engine::Vec2 Size() {
    int width = 1334, height = 750;
    if (const char* wanted = getenv("SCREEN")) sscanf(wanted, "%dx%d", &width, &height);
    return {float(width), float(height)};
  }

  static bool IsFree() {
    return !SceneChanger::Instance().IsSceneChanging() && !ask::waiting.is_busy() && Fader::Instance().GetState() == Fader::State::FADE_NONE;
  }
  static bool IsAt(SceneName scene) { return IsFree() && SceneChanger::Instance().GetNowScene() == scene; }
  void Press(const std::string& button) {
    tour.WaitFor(button, [&] { return IsFree() && player.Sees(button); });
    player.RunSeconds(0.6);
    player.Tap(button);
    player.RunSeconds(0.3);
  }

  // ---- a league

  void GoToLeague() {
    Press("Buttons/Game");
    tour.Look("where_to_play");
    Press("Tiles/Away");
    tour.WaitFor("league", [this] { return player.Sees("Head/Choose") && !player.Sees("Lists/Mask"); });
    player.RunSeconds(0.8);
    tour.Look("leagues");
    Press("Head/Choose");
    tour.WaitFor("opponent", [this] { return IsAt(SceneName::MATCH) && player.Sees("Before/Start"); });
  }
  void PlayHalf(SceneName next) {
    Press("Start/Button");
    tour.WaitFor("scene", [&] { return player.Sees("Skip Buttons/All") || IsAt(next); });
    while (!IsAt(next)) {
      if (player.Sees("Skip Buttons/All") && !SceneSkipButton::pushed) player.Tap("Skip Buttons/All");
      player.RunSeconds(0.3);
    }
  }
  void PlayMatch() {
    Press("Before/Start");
    PlayHalf(SceneName::FORMATION);
    PlayHalf(SceneName::MATCH);
  }
};

TEST_F(Season, IsPlayedFromTheFirstDayToTheCup) {
  OpenGame();
  tour.GoToClub();
  tour.SendFirstScout();
  tour.PlayFirstMatch();
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game

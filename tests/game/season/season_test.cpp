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

  // ---- a league

  void GoToLeague() {   // where the club left it
    tour.Press("Buttons/Game", "Tiles/Away", "where_to_play");
    tour.Press("Tiles/Away", "MessageDialog/Frame/Buttons/Yes", "carry_on");
    tour.Press("MessageDialog/Frame/Buttons/Yes", "Before/Start", "next_opponent");
  }
  void PlayHalf(SceneName next) {
    tour.Press("Start/Button");
    tour.WaitFor("kick-off", [] { return IsCutScene(SceneChanger::Instance().GetNowScene()); });
    const auto can_skip = [this] { return Tour::IsFree() && player.Sees("Skip Buttons/All") && !SceneSkipButton::pushed; };
    while (!Tour::IsAt(next)) {
      tour.WaitFor("scene", [&] { return can_skip() || Tour::IsAt(next); });
      player.RunSeconds(0.5);   // the curtain goes up
      if (can_skip()) player.Tap("Skip Buttons/All");
    }
  }
  void PlayMatch() {
    tour.Press("Before/Start");
    PlayHalf(SceneName::FORMATION);
    PlayHalf(SceneName::MATCH);
  }
  void PlayLeague() {   // up to its table
    GoToLeague();
    PlayMatch();
    tour.PressOn([this] { return player.Sees("Before/Start"); });
    tour.GoHome();   // that's enough for a day
    GoToLeague();
    const char* table = "Table/Own/Ok";
    do {
      PlayMatch();
      tour.PressOn([&] { return player.Sees(table) || player.Sees("Before/Start"); });
    } while (!player.Sees(table));
    tour.Look("league_table");
    tour.Press(table);
    tour.GoHome();
  }
};

TEST_F(Season, IsPlayedFromTheFirstDayToTheCup) {
  OpenGame();
  tour.GoToClub();
  tour.SendFirstScout();
  tour.PlayFirstMatch();
  tour.GoHome();
  tour.TakeGifts();
  tour.Scout();
  tour.LineUp();
  tour.Train();
  tour.Chat("Anyone for a friendly?");
  tour.UseBag();
  PlayLeague();
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game

// One season, as somebody lives it who taps what a person would tap: from the first day to the cup. Its pictures:
//
//   PICTURES=/some/folder LANGUAGE=ja SCREEN=2400x1080 ./check Season
#include "engine/testing/reading.h"
#include "game/app/career/career_lists.h"
#include "game/app/match/the_game.h"
#include "game/data/date_text.h"
#include "game/features.h"
#include "game/models/cup_info.h"
#include "game/net/rpc.h"
#include "game/render/fader.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/scene_skip_button.h"
#include "tests/game/scenes/title/stage.h"

namespace game {

struct Season : TitleTest {
  Season() : TitleTest(getenv("PICTURES") ? engine::Screen::Mode::Offscreen : engine::Screen::Mode::None, Folder()) {
    player.has_to_wait = [] { return ask::waiting.is_busy(); };
  }
  void SetUp() override {
    TitleTest::SetUp();
    tour.on_look = [](const std::string& screen) { EXPECT_EQ(engine::WhatReadsBadly(), "") << "at " << screen; };
  }
  void TearDown() override { TheGame::End(); }
  static std::string Folder() {
    const char* wanted = getenv("PICTURES");
    if (wanted) engine::MakeFolder(wanted);
    return wanted ? wanted : "";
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

// ---- other days

struct Calendar : Season {
  void TearDown() override {
    Season::TearDown();
    GameTime::device_clock = clock_;
  }
  void SetUp() override {
    Season::SetUp();
    MoveTo("2027-01-02 12:00:00");
  }
  void MoveTo(const std::string& time) {
    const int64_t wanted = *ParseDateTime(time) - std::time(nullptr);
    server->MoveClock(wanted - std::exchange(ahead_, wanted));
    GameTime::device_clock = [wanted] { return double(std::time(nullptr) + wanted); };
  }
  void ComeBack(const std::string& time) {   // the game starts anew
    MoveTo(time);
    player.Restart();
    OpenGame();
    tour.GoToClub();
  }

  void SignUpForCup() {
    GoToCups();
    tour.Press("Screen/Safe/Next");
    tour.PressOn([] { return GameStateManager::mCurrentCupData.mPossibilityCup.IsEntry(); });
    tour.Look("cup_entered");
    tour.GoHome();
  }
  void PlayCup() {
    GoToCups();
    tour.Press("Screen/Safe/Next", "Before/Start", "cup_match");
    PlayMatch();
    tour.PressOn([] { return Tour::IsAt(SceneName::CUP); });
    tour.Look("cup_after_a_match");
    tour.GoHome();
  }
  void GoToCups() {
    tour.GoHome();
    tour.Press("Buttons/Game", "Tiles/Cups", "where_to_play");
    tour.Press("Tiles/Cups", "Screen/Safe/Next", "cup");
  }

  void AgreeUntil(const std::string& thing) {   // to all that is asked
    const char* yes = "MessageDialog/Frame/Buttons/Yes";
    const auto is_asked = [&] { return player.Sees(yes) || player.Sees(thing); };
    for (tour.PressOn(is_asked); player.Sees(yes); tour.PressOn(is_asked)) tour.Press(yes);
  }
  void EnterTournament() {
    tour.GoHome();
    tour.Press("Buttons/Game", "Tiles/Rivals", "where_to_play");
    tour.Press("Tiles/Rivals", "Open/View/Content/Tournament", "tournaments");
    tour.Press("Tournament/Buttons/Go");
    AgreeUntil("Start/Button");
    tour.Look("tournament_line_up");
    tour.Press("Start/Button");
    AgreeUntil("Tabs/Second");
    tour.Press("Tabs/Second", "Entered/View/Content/Tournament", "tournaments_entered");
    tour.GoHome();
  }
  void SeeTournament() {   // once it is on, he is invited at home
    AgreeUntil("Right/Play");
    tour.Look("tournaments");
    tour.Press("Right/Play");
    tour.PressOn([] { return Tour::IsAt(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY); });
    tour.Look("tournament_table");
    tour.GoHome();
  }

 private:
  int64_t ahead_ = 0;
  const std::function<double()> clock_ = GameTime::device_clock;
};

TEST_F(Calendar, IsPlayedFromTheFirstDayToTheCup) {
  OpenGame();
  tour.GoToClub();
  tour.SendFirstScout();
  tour.SpendFirstDay();
  PlayLeague();
  server->RaiseClubs(12);   // everything is open to it now
  ComeBack("2027-01-03 12:00:00");
  EnterTournament();
  ComeBack("2027-01-04 12:00:00");
  SeeTournament();
  SignUpForCup();
  ComeBack("2027-01-07 12:00:00");
  PlayCup();
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game

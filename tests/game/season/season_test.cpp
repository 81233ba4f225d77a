// One season, as somebody lives it who taps what a person would tap: from the first day to the cup that he wins. Its pictures:
//
//   PICTURES=/some/folder LANGUAGE=ja SCREEN=2400x1080 ./check SeasonsDays
#include <set>

#include "engine/testing/reading.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/match/the_game.h"
#include "game/data/date_text.h"
#include "game/features.h"
#include "game/models/cup_info.h"
#include "game/models/cup_schedules.h"
#include "game/net/legacy/requests/guild.h"
#include "game/session/team_manager.h"
#include "game/stage/scene_skip_button.h"
#include "tests/game/scenes/title/stage.h"

namespace game {

struct Season : TitleTest {
  Season() : TitleTest(getenv("PICTURES") ? engine::Screen::Mode::Offscreen : engine::Screen::Mode::None, Folder()) {}
  void SetUp() override {
    TitleTest::SetUp();
    tour.on_look = [touched = std::set<std::string>()](const std::string& screen) mutable {
      EXPECT_EQ(engine::WhatReadsBadly(), "") << "at " << screen;
      if (touched.insert(screen).second) EXPECT_EQ(engine::WhatIsHardToTouch(60), "") << "at " << screen;
    };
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
    tour.Press("Tiles/Away");
    const char *yes = "MessageDialog/Frame/Buttons/Yes", *league = "Head/ChooseOpen";   // after a match he isn't asked
    tour.PressOn([&] { return player.Sees(yes) || player.Sees(league); });
    tour.Look("carry_on");
    tour.Press(player.Sees(yes) ? yes : league, "Before/Start", "next_opponent");
  }
  void PlayHalf(SceneName next) {
    const char* yes = "MessageDialog/Frame/Buttons/Yes";   // tournaments ask once more
    const auto has_begun = [] { return IsCutScene(SceneChanger::Instance().GetNowScene()); };
    tour.Press("Start/Button");
    tour.WaitFor("kick-off", [&] { return has_begun() || player.Sees(yes); });
    if (!has_begun()) tour.Press(yes);
    tour.WaitFor("kick-off", has_begun);
    const auto can_skip = [this] { return Tour::IsFree() && player.Sees("Skip Buttons/All") && !SceneSkipButton::pushed; };
    while (!Tour::IsAt(next)) {
      tour.WaitFor("scene", [&] { return can_skip() || Tour::IsAt(next); });
      player.RunSeconds(0.5);   // the curtain goes up
      if (can_skip()) player.Tap("Skip Buttons/All");
    }
  }
  void PlayMatch() {
    tour.Press("Before/Start");
    PlayHalves();
  }
  void PlayHalves() {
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
    VisitRival();
    tour.Press(table);
    tour.GoHome();
  }
  void VisitRival() {   // from the table, and back to it
    const auto& all = CareerDataManager::Instance().mLeagueRanking;   // his own comes first
    const auto rival = std::min_element(all.begin() + 1, all.end(), [](auto& a, auto& b) { return a.ranking < b.ranking; });
    tour.Press("Table/List/Content/" + rival->club_name, "ClubInformation/Window", "rival");
    tour.Press("Basic/LineUp");
    tour.PressOn([] { return Tour::IsAt(SceneName::FORMATION); });
    tour.Look("rivals_line_up");
    tour.Press("Header/Safe/Title");
    tour.Press("ClubInformation/Window/Frame/Close");
  }
};

// ---- other days

struct SeasonsDays : Season {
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

  // ---- a guild. No screen founds one.

  void SeeGuild() {
    auto founding = std::make_shared<MessageGuildSignUp>(MessageGuildSignUp::Founding{
        .guild_name = "The Long Table", .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 51000, .guild_stance_id = 1});
    const auto asking = Network::Ask(founding);
    tour.WaitFor("guild", [&] { return !asking.running(); });
    ASSERT_TRUE(founding->mIsSuccess);
    tour.Press("Buttons/Community");
    tour.Press("Tiles/Guild", "Diary/Frame", "guild");
    tour.Press("Diary/Frame/Other", "Member/Content/Club", "guild_members");
    tour.Press("Diary/Frame/Ok");
    tour.GoHome();
  }

  // ---- a cup

  void GoToCups() {
    tour.GoHome();
    tour.Press("Buttons/Game", "Tiles/Cups", "where_to_play");
    tour.Press("Tiles/Cups", "Screen/Safe/Next", "cup");
  }
  void SignUpForCup() {
    GoToCups();
    tour.Press("Screen/Safe/Next");
    tour.PressOn([] { return GameStateManager::mCurrentCupData.mPossibilityCup.IsEntry(); });
    tour.Look("cup_entered");
    tour.GoHome();
  }
  // So good that they win. The cup has chosen rivals for the club as it was.
  static void Strengthen() {
    for (auto& [key, footballer] : GameStateManager::mOwnedFootballerData.mValue()) {
      footballer->level = footballer->levelMax;
      footballer->AfterSetup();
    }
    TeamManager::GetInstance().LoadDefaultPlayerTeam();
  }
  void PlayRound() {
    GoToCups();
    while (tour.CanPress("Screen/Safe/Next")) {
      Strengthen();
      tour.Press("Screen/Safe/Next", "Before/Start", "cup_match");
      PlayMatch();
      tour.PressOn([] { return Tour::IsAt(SceneName::CUP); });
      tour.Look("cup_after_a_match");
    }
    tour.GoHome();
  }
  // Whoever has won the last round celebrates before he gets his prizes. He stays until its board is there.
  void WinCup() {
    std::string celebrated;
    const auto look = tour.on_look;
    tour.on_look = [&](const std::string& screen) {
      look(screen);
      if (screen != "ceremony") return;
      tour.WaitFor("board", [this] { return player.Sees("Front/Board/Cup"); });
      player.RunSeconds(1);
      celebrated = player.Read("Front/Board/Cup");
    };
    PlayRound();
    tour.on_look = look;
    const auto cup = CupScheduleDataManager::Get(GameStateManager::mCurrentCupData.mSelectCupScheId);
    EXPECT_EQ(celebrated, cup->name);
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
    tour.Press("Tournament/Prizes", "Awards/Frame", "tournament_prizes");
    tour.Press("Awards/Frame/Ok");
    tour.Press("Tournament/Go");
    AgreeUntil("Start/Button");
    tour.Look("tournament_line_up");
    tour.Press("Start/Button");
    AgreeUntil("Tabs/Second");
    tour.Press("Tabs/Second", "Entered/View/Content/Tournament", "tournaments_entered");
    tour.GoHome();
  }
  void PlayInTournament() {   // once it is on, he is invited at home
    const auto is_at_table = [] { return Tour::IsAt(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY); };
    AgreeUntil("Right/Play");
    tour.Look("tournaments");
    tour.Press("Right/Play");
    tour.PressOn(is_at_table);
    tour.Look("tournament_table");
    tour.Press("Screen/Safe/Next", "Before/Start", "tournament_match");
    PlayMatch();
    tour.PressOn(is_at_table);
    tour.Look("tournament_table_after_a_match");
    tour.GoHome();
  }
  void HearOfTournament() {   // how it has ended, and what he finds of it later
    tour.Press("Buttons/Game");
    tour.Press("Tiles/Rivals", "Right/Past", "tournaments");
    tour.Press("Right/Past", "Past/View/Content/Panel", "tournaments_past");
    tour.Press("Past/View/Content/Panel");
    tour.PressOn([] { return Tour::IsAt(SceneName::PVP_RANKING_DETAILS); });
    tour.Look("tournament_final_table");
    tour.Press("Header/Safe/Title");
    tour.Press("Safe/Board");
    tour.PressOn([] { return Tour::IsAt(SceneName::PVP_LEADER_BOARD_SCENE); });
    tour.Look("leader_board");
    tour.GoHome();
  }

  // ---- a tournament of one day

  void EnterOneDay() {
    tour.Press("Safe/OneDay", "EntryPage/Play", "one_day");
    tour.Press("EntryPage/Play");
    AgreeUntil("Start/Button");
    tour.Press("Start/Button");
    AgreeUntil("EntryPage/Play");
    tour.Look("one_day_entered");
    tour.GoHome();
  }
  void PlayOneDay() {
    const auto is_over = [] { return Tour::IsAt(SceneName::PVP_1DAY); };
    tour.Press("Safe/OneDay", "Page/Play", "one_day_is_on");
    tour.Press("Page/Play");
    do {
      tour.Press("Next/Play");
      PlayHalves();
      tour.PressOn([&] { return is_over() || player.Sees("Next/Play"); });
      tour.Look("one_day_after_a_match");
    } while (!is_over());
    tour.Press("Page/History", "History/Frame", "one_day_history");
    tour.Press("History/Frame/Close");
    tour.GoHome();
  }
  void HearOfOneDay() {
    tour.Press("Safe/OneDay");
    tour.PressOn([] { return Tour::IsAt(SceneName::PVP_1DAY); });
    tour.Look("one_day_is_over");
    tour.GoHome();
  }

 private:
  int64_t ahead_ = 0;
  const std::function<double()> clock_ = GameTime::device_clock;
};

TEST_F(SeasonsDays, ArePlayedFromTheFirstDayToTheCup) {
  OpenGame();
  tour.GoToClub();
  tour.SendFirstScout();
  tour.SpendFirstDay();
  PlayLeague();
  server->RaiseClubs(12);   // everything is open to it now
  ComeBack("2027-01-03 12:00:00");
  SeeGuild();
  EnterTournament();
  ComeBack("2027-01-04 13:00:00");
  PlayInTournament();
  SignUpForCup();
  EnterOneDay();
  ComeBack("2027-01-07 12:00:00");
  PlayRound();
  ComeBack("2027-01-09 13:00:00");
  PlayOneDay();
  PlayRound();
  ComeBack("2027-01-11 12:00:00");
  HearOfOneDay();
  HearOfTournament();
  PlayRound();
  ComeBack("2027-01-13 12:00:00");
  WinCup();
}

}  // namespace game

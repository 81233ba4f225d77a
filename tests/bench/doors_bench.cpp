// How long a player waits at each door of the game: from the press to the first moment in which a finger meets what the
// screen is for, with a server that takes 125 ms for each answer. It counts the game's frames, 60 to a second, so that a busy
// machine changes little.
//
//   build/play/tests/benchmarks --benchmark_filter=Door
#include <benchmark/benchmark.h>

#include <thread>

#include "game/net/legacy/requests/user.h"
#include "game/scenes/top/one_day_way.h"
#include "tests/game/scenes/grown_club.h"

namespace game {
namespace {

using Team = MenuCommon::SUBMENU_TEAM_PANELS;

struct Door {
  const char* name;
  void (*press)();
  const char* content;   // the end of a path
};
constexpr Door kDoors[] = {
    {"Squad", [] { MenuCommon::Instance().OnButtonClickTeam(Team::STOCKYARD); }, "Content/Panel"},
    {"LineUp", [] { MenuCommon::Instance().OnButtonClickTeam(Team::USER_TEAM); }, "Field/P1"},
    {"Items", [] { MenuCommon::Instance().OnButtonClickTeam(Team::ITEM); }, "Tabs/Items"},
    {"Scout", [] { ask::menu.press(ask::FooterMenu::SCOUT); }, "Tabs/Tickets"},
    {"Shop", [] { ask::menu.press(ask::FooterMenu::SHOP); }, "Content/Cell"},
    {"Training", [] { ask::menu.press_daily_training(); }, "Content/Card"},
    {"AwayDays", [] { ask::menu.press_career(); }, "Head/ChooseOpen"},
    {"Cups", [] { MenuCommon::Instance().OnButtonClickGame(MenuCommon::SUBMENU_GAME_PANELS::CUP); }, "Content/Cell"},
    {"Tournaments", [] { ask::menu.press_pvp(); }, "Right/Rules"},
    {"Settings", [] { MenuCommon::Instance().OnButtonClickOthers(MenuCommon::SUBMENU_OTHERS_PANELS::OPTION); }, "Music/Switch"},
    {"OneDay", [] { OneDayWay::Enter(); }, "HowTo"},
    {"PastTournaments", [] { SceneChanger::Instance().SceneChange(SceneName::PVP_RANKING_TOURNAMENT_SELECTION, true); }, "Safe/Board"},
    {"LeaderBoards", [] { SceneChanger::Instance().SceneChange(SceneName::PVP_LEADER_BOARD_SCENE, true); }, "Header/Tabs"},
    {"League", [] { ask::menu.press_career(); }, "Buttons/Yes"},   // the offer to go on there
    {"Home", [] { ask::menu.press(ask::FooterMenu::TOP); }, "Safe/Emblem"},
};

struct Guest : GrownClub {
  Guest() {
    SetUp();
    GoHome();
    server->RaiseClubs(5);   // to it, every door is open
    Sent(std::make_shared<MessageGetBadge>(0));
    player.frame_seconds = 1 / 60.0;
  }
  void TestBody() override {}
  void Rest(SceneName scene) {
    server->Behave({});
    player.RunSeconds(1);   // until the last change is over
    if (SceneChanger::Instance().GetNowScene() != scene) Enter(scene);
    player.RunSeconds(4);
    DialogManager::Instance().AllClose();
    player.RunSeconds(1);
    server->Behave({.delay_ms = 125});
  }
  void BeInLeague() {
    if (std::exchange(is_in_league_, true)) return;
    server->Behave({});
    EnterLeague();
    server->Behave({.delay_ms = 125});
  }
  bool Meets(const char* content) {
    if (!player.Sees(content)) return false;
    engine::GameObject& thing = player.Find(content);
    const auto* met = engine::Touches::At(engine::Touches::ToPixel(thing, thing.LocalRect().center()));
    return met && (met->IsBelow(thing) || thing.IsBelow(*met));
  }
  void WaitFor(const char* content) {
    const double end = engine::Clock::Real() + 20;
    for (double next = engine::Clock::Real(); !Meets(content) && next < end;) {
      next += player.frame_seconds;
      player.Run();
      if (const double early = next - engine::Clock::Real(); early > 0) std::this_thread::sleep_for(std::chrono::duration<double>(early));
      else next = engine::Clock::Real();
    }
  }

 private:
  bool is_in_league_ = false;
};

void Opens(benchmark::State& state, const Door& door) {
  Guest guest;
  const bool leads_home = std::string_view(door.name) == "Home";
  for (auto _ : state) {
    guest.Rest(leads_home ? SceneName::OTHERS : SceneName::TOP);
    if (std::string_view(door.name) == "League") guest.BeInLeague();
    const double pressed = engine::Clock::unscaled;
    door.press();
    guest.WaitFor(door.content);
    state.SetIterationTime(engine::Clock::unscaled - pressed);
  }
}

const bool registered = [] {
  for (const Door& door : kDoors)
    benchmark::RegisterBenchmark((std::string("Door/") + door.name).c_str(), Opens, door)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);
  return true;
}();

}  // namespace
}  // namespace game

// Whatever a thumb does that doesn't know the game, on a network that comes and goes: nothing falls over, every screen has
// a way on, and one finds home. For longer walks:
//
//   WANDER=3600 SEED=7 ./check Wandering     # seconds of the game's time; without a seed, each day has its own
#include <malloc.h>

#include "engine/ui/touch.h"
#include "game/app/career/career_road.h"
#include "game/render/avatar/render_player.h"
#include "game/scenes/match/tournament_ways.h"
#include "game/ui/debug/debug_trainings.h"
#include "game/ui/profile/profile_window.h"
#include "tests/game/wandering/clubs.h"
#include "tests/game/wandering/thumb.h"

extern "C" size_t __sanitizer_get_current_allocated_bytes() __attribute__((weak));   // where memory is guarded

namespace game {

struct Wandering : WanderersClub {
  static int Asked(const char* name, int otherwise) { return getenv(name) ? atoi(getenv(name)) : otherwise; }
  const unsigned seed = Asked("SEED", int(std::time(nullptr) / 86400));
  Thumb thumb{player, seed};
  size_t signed_in = 0;   // pages of the sign-in that have been filled in

  std::string Where() {
    return "with seed " + std::to_string(seed) + ", after:\n" + thumb.Diary() + "told: " + Told();
  }
  // What a person does outside the game, when it sends him there.
  void SignInIfAsked() {
    NetworkManager::Instance().mApiURL = calls;   // the title begins with the build's own
    const auto asked = engine::Device::Asked();
    const size_t pages = std::ranges::count_if(asked, [](auto& line) {
      return line.starts_with("OpenBrowser ") && line.find("state=") != line.npos;
    });
    if (pages > signed_in) tour.SignInWithBrowser();
    signed_in = pages;
  }
  void Worsen() {
    switch (thumb.Draw(6)) {
      case 0: return server->Behave({.silent = true});
      case 1: return server->Behave({.delay_ms = 1500});
      case 2: return server->Behave({.fail = 14});
      case 3: return server->EndSessions();
      case 4: return RestartServer();
      case 5: Sleep(3600 * thumb.Draw(40));   // cups go on
    }
  }
  bool IsAtRest() {
    auto& changer = SceneChanger::Instance();
    return changer.GetNowScene() == SceneName::TOP && !changer.IsSceneChanging() && !DialogManager::Instance().IsExistBaseDialog();
  }
  static double Held() {   // by the game, in megabytes
    return double(__sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes() : mallinfo2().uordblks) / (1 << 20);
  }
  // Where a banner or a link may lead.
  using enum SceneName;
  static constexpr SceneName kPlaces[] = {
      CUP, DAILY_TRAINING, FORMATION, PLAYER_LIST, SCOUT, ITEM_SHOP, OTHERS, CAREER, ITEM, PVP_TOURNAMENT_DETAILS,
      PVP_RANKING_TOURNAMENT_SELECTION, PVP_PVE_SELECTION, PVP_LEADER_BOARD_SCENE, PVP_1DAY};
  void BeginElsewhere(Kind kind) {
    const unsigned place = thumb.Draw(2 * std::size(kPlaces));
    if (place < std::size(kPlaces)) return (void)SceneChanger::Instance().SceneChange(kPlaces[place], true);
    switch (thumb.Draw(5)) {
      case 0: return DebugTrainingMenu().OpenJustMeet();   // no screen leads to these two yet
      case 1: return DebugTrainingMenu().OpenHardChaser();
      default: GoOn(kind);
    }
  }
  void GoOn(Kind kind) {   // with what the club is in the middle of
    const auto& club = GameStateManager::mUserData.mValue();
    if (kind == IN_GUILD && club) ask::guilds.open(club->guild_id);
    if (kind == IN_TOURNAMENTS) {
      GameStateManager::mCurrentPvpTournamentData.mSelectCupScheId = kTournament;
      const bool is_one_day = thumb.Draw(2);
      GameStateManager::mGameMode = is_one_day ? GameStateManager::GameMode::Pvp1Day : GameStateManager::GameMode::PvpTournament;
      GoOnInTournament(is_one_day);
    }
    if (kind == NEAR_LEAGUE_END) CareerRoad::GetLeagueInfo();
  }
  // Windows of a profile that no button leads to yet.
  void OpenWhatHasNoButton() {
    auto* profile = engine::FindComponent<ProfileWindow>();
    const auto* in_front = engine::Touches::At(engine::Screen::size() * 0.5f);
    if (!profile || !in_front || !in_front->IsBelow(profile->object()) || thumb.Draw(4)) return;
    switch (thumb.Draw(3)) {
      case 0: return profile->OnClickAwakeButton();
      case 1: return profile->OnClickSpilitButton();
      case 2: profile->OnClickUseSkillBallButton();
    }
  }
  static size_t Objects() {
    return std::ranges::count_if(engine::slots, [](auto& slot) { return slot.object != nullptr; });
  }
  // For long walks: what it has met and what not.
  void PrintMet(const char* kind) {
    for (auto* type : engine::Type::All())
      printf("%s %s\n", thumb.met().contains(type->name) ? "met" : "never met", std::string(type->name).c_str());
    for (int i = 0; i < SCENE_NAME_MAX; ++i)
      if (!thumb.been_at().contains(SceneName(i))) printf("never at %s\n", std::string(SCENE_NAME_TBL[i]).c_str());
    printf("a club that was %s\n", kind);
  }
  double start = 0;
  std::vector<double> held;   // each time at home
  void FindHome() {
    const double end = engine::Clock::unscaled + 900;
    while (!IsAtRest() && engine::Clock::unscaled < end) thumb.SeekWayOut(), SignInIfAsked();
    ASSERT_TRUE(IsAtRest()) << "there is no way home " << Where();
    held.push_back(Held());
    if (getenv("WANDER"))
      printf("at home with %.1f MB, %zu objects, after %.0f s\n", held.back(), Objects(), engine::Clock::unscaled - start);
  }
};

TEST_F(Wandering, AlwaysFindsAWayOn) {
  printf("SEED=%u\n", seed);   // also for whoever finds no more than a crash
  fflush(stdout);
  const Kind kind = Kind(seed % KINDS);
  Begin(kind);
  if (HasFailure()) return;
  SignInIfAsked();
  thumb.tells = getenv("WANDER");
  if (thumb.tells) setvbuf(stdout, nullptr, _IOLBF, 0);   // a crash keeps its last words
  start = engine::Clock::unscaled;
  FindHome(), GoOn(kind);
  const double seconds = Asked("WANDER", 120);
  for (int act = 1; engine::Clock::unscaled < start + seconds; ++act) {
    if (act % 50 == 40) Worsen();
    if (act % 50 == 0) server->Behave({});
    thumb.Act();
    OpenWhatHasNoButton();
    SignInIfAsked();
    ASSERT_LT(thumb.StuckFor(), 70) << "nothing leads on " << Where();   // longer than any call is waited for
    if (act % 150 == 0) FindHome(), BeginElsewhere(kind);
    if (HasFatalFailure()) return;
  }
  server->Behave({});
  FindHome();
  EXPECT_LT(held.back(), held.front() + 80) << "kept screens and footballers take 40 at most";
  if (getenv("WANDER")) PrintMet(kNames[kind]);
}

// Where answers take their time, they come to screens that are gone.
TEST_F(Wandering, LeavesEveryScreenBeforeItsAnswersCome) {
  GoHome();
  auto& changer = SceneChanger::Instance();
  const auto is_there = [&](SceneName place) { return changer.GetNowScene() == place && !changer.IsSceneChanging(); };
  for (int delay : {150, 600})
    for (SceneName place : kPlaces) {
      SCOPED_TRACE(SceneChanger::GetSceneString(place) + " with answers after " + std::to_string(delay) + " ms");
      server->Behave({.delay_ms = delay});
      changer.SceneChange(place, true);
      ASSERT_TRUE(Comes([&] { return is_there(place); })) << Told();
      changer.SceneChange(SceneName::TOP, true);
      ASSERT_TRUE(Comes([&] { return is_there(SceneName::TOP); })) << Told();
      const double later = engine::Clock::Real() + delay / 500.0;
      ASSERT_TRUE(Comes([=] { return engine::Clock::Real() > later; }));
      DialogManager::Instance().AllClose();
    }
  server->Behave({});
  FindHome();
}

// The first rounds fill what the game keeps on purpose, as tables and pictures.
TEST_F(Wandering, LeavesNothingBehind) {
  GoHome();
  std::vector<size_t> objects;
  const auto is_done = [] { return RestsAtHome() && !engine::FindComponent<RenderPlayer>(); };   // which sleeps without work
  for (int round = 0; round < Asked("ROUNDS", 5); ++round) {
    for (SceneName place : kPlaces) {
      Enter(place);
      player.RunSeconds(1.5);
      DialogManager::Instance().AllClose();
      Enter(SceneName::TOP);
      player.RunSeconds(1);
      DialogManager::Instance().AllClose();
    }
    player.RunSeconds(0.5);
    ASSERT_TRUE(Comes(is_done));
    DialogManager::Instance().AllClose();   // home may have had news
    player.RunSeconds(0.5);
    held.push_back(Held());
    objects.push_back(Objects());
    if (getenv("ROUNDS")) printf("at home with %.2f MB, %zu objects\n", held.back(), objects.back());
  }
  EXPECT_LT(held.back(), held[1] + 2);
  EXPECT_LT(objects.back(), objects[1] + 20);
}

}  // namespace game

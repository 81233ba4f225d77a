// Whatever a thumb does that doesn't know the game, on a network that comes and goes: nothing falls over, every screen has
// a way on, and one finds home. For longer walks:
//
//   WANDER=3600 SEED=7 ./check Wandering     # seconds of the game's time
#include <malloc.h>

#include "tests/game/scenes/grown_club.h"
#include "tests/game/wandering/thumb.h"

namespace game {

struct Wandering : GrownClub {
  static int Asked(const char* name, int otherwise) { return getenv(name) ? atoi(getenv(name)) : otherwise; }
  const unsigned seed = Asked("SEED", 1);
  Thumb thumb{player, seed};
  size_t signed_in = 0;   // pages of the sign-in that have been filled in

  std::string Where() {
    return "with seed " + std::to_string(seed) + ", after:\n" + thumb.Diary() + "told: " + Told();
  }
  // What a person does outside the game, when it sends him there.
  void SignInIfAsked() {
    NetworkManager::Instance().mApiURL = calls;   // the title begins with the build's own
    const auto asked = engine::Device::Asked();
    const size_t pages = std::ranges::count_if(asked, [](auto& line) { return line.find("OpenBrowser ") == 0 && line.find("step=") != line.npos; });
    if (pages > signed_in) tour.SignInWithBrowser();
    signed_in = pages;
  }
  void Worsen() {
    switch (thumb.Draw(5)) {
      case 0: return server->Behave({.silent = true});
      case 1: return server->Behave({.delay_ms = 1500});
      case 2: return server->Behave({.fail = 14});
      case 3: return server->EndSessions();
      case 4: server.reset(), Serve();
    }
  }
  bool IsAtRest() {
    auto& changer = SceneChanger::Instance();
    return changer.GetNowScene() == SceneName::TOP && !changer.IsSceneChanging() && !DialogManager::Instance().IsExistBaseDialog();
  }
  // What the game holds, in megabytes; 0 in builds whose memory is guarded.
  static double Held() { return double(mallinfo2().uordblks) / (1 << 20); }
  std::vector<double> held;   // each time at home
  void FindHome() {
    const double end = engine::Clock::unscaled + 900;
    while (!IsAtRest() && engine::Clock::unscaled < end) thumb.SeekWayOut(), SignInIfAsked();
    ASSERT_TRUE(IsAtRest()) << "there is no way home " << Where();
    held.push_back(Held());
    if (getenv("WANDER")) printf("at home with %.1f MB\n", held.back());
  }
};

TEST_F(Wandering, AlwaysFindsAWayOn) {
  GoHome();
  SignInIfAsked();
  const double start = engine::Clock::unscaled, seconds = Asked("WANDER", 120);
  for (int act = 1; engine::Clock::unscaled < start + seconds; ++act) {
    if (act % 50 == 40) Worsen();
    if (act % 50 == 0) server->Behave({});
    thumb.Act();
    SignInIfAsked();
    ASSERT_LT(thumb.StuckFor(), 70) << "nothing leads on " << Where();   // longer than any call is waited for
    if (act % 300 == 0) FindHome();
    if (HasFatalFailure()) return;
  }
  server->Behave({});
  FindHome();
}

}  // namespace game

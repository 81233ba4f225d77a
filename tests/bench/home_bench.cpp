// What home costs a frame while nothing happens, and how long a player waits who comes back to it, without drawing.
#include <benchmark/benchmark.h>

#include "engine/core/log.h"
#include "engine/device/device.h"
#include "game/app/scene_changer.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/tour/tour.h"
#include "server/local_server.h"

namespace game {

namespace {
struct AtHome {
  AtHome() : server({.data = server_folder.path()}) {
    Tour tour("", player);
    tour.OpenGame();
    NetworkManager::Instance().mApiURL = server.calls_address();
    Network::NetworkDefine::URL_API_BASE = server.commands_address() + "api/v100/";
    tour.GoToClub();
    player.RunSeconds(5);
  }
  void GoTo(SceneName scene) {
    auto& changer = SceneChanger::Instance();
    changer.SceneChange(scene, true);
    while (changer.GetNowScene() != scene || changer.IsSceneChanging()) player.Run();
  }
  engine::TemporaryFolder server_folder;
  server::LocalServer server;
  engine::Player player;
};
}  // namespace

static void HomeAtRest(benchmark::State& state) {
  engine::PrintFrom(engine::LogLevel::Error);
  engine::Device::Set({});
  AtHome home;
  if (!home.player.Sees("Buttons/Scout")) state.SkipWithError("nobody is at home");
  for (auto _ : state) home.player.Run();
}
BENCHMARK(HomeAtRest)->Unit(benchmark::kMicrosecond);

static void BackHome(benchmark::State& state) {
  engine::PrintFrom(engine::LogLevel::Error);
  engine::Device::Set({});
  AtHome home;
  for (auto _ : state) {
    state.PauseTiming();
    home.GoTo(SceneName::OTHERS);
    state.ResumeTiming();
    home.GoTo(SceneName::TOP);
  }
}
BENCHMARK(BackHome)->Unit(benchmark::kMillisecond)->Iterations(5)->UseRealTime();

}  // namespace game

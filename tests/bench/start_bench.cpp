// How long the player of a second start waits for the first picture, without drawing it.
#include <benchmark/benchmark.h>

#include "engine/core/log.h"
#include "engine/device/device.h"
#include "game/net/network_manager.h"
#include "game/tour/tour.h"
#include "server/local_server.h"

namespace game {

static void FirstPictureOfSecondStart(benchmark::State& state) {
  engine::PrintFrom(engine::LogLevel::Error);
  engine::TemporaryFolder phone, server_folder;
  engine::Device::Set({});
  const server::LocalServer server({.data = server_folder.path()});
  {
    engine::Player player({.own_data = false});
    Tour tour("", player);
    tour.OpenGame();
    NetworkManager::Instance().mApiURL = server.calls_address();
    tour.GoToTitle();
  }
  for (auto _ : state) {
    engine::Player player({.own_data = false});
    Tour("", player).OpenGame();
    state.PauseTiming();
    player.RunSeconds(0.1);
    state.ResumeTiming();
  }
}
BENCHMARK(FirstPictureOfSecondStart)->Unit(benchmark::kMillisecond);

}  // namespace game

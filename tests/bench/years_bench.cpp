// What a club costs the server that has been playing for three years, call by call, beside a new one. Everybody waits while
// the database works: the slowest calls are told, and how much the years have added.
#include <benchmark/benchmark.h>

#include "engine/core/log.h"
#include "tests/server/old_club.h"

namespace game::server {
namespace {

void Everything(benchmark::State& state) {
  engine::PrintFrom(engine::LogLevel::Error);
  OldClub club(static_cast<int>(state.range(0)));
  std::map<std::string, double> took;   // the best of all rounds
  for (auto _ : state)
    club.AskEverything([&](const std::string& call, double ms) {
      const auto [known, is_new] = took.emplace(call, ms);
      if (!is_new) known->second = std::min(known->second, ms);
    });
  std::vector<std::pair<double, std::string>> slowest;
  for (auto& [call, ms] : took) slowest.emplace_back(ms, call);
  std::ranges::sort(slowest, std::greater());
  for (size_t i = 0; i < 10; ++i) printf("%8.2f ms  %s\n", slowest[i].first, slowest[i].second.c_str());
}
BENCHMARK(Everything)->ArgName("years")->Arg(0)->Arg(3)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game::server

// A whole match without a picture, and a chance of it: a season of hundreds has to fit into a test.
#include <benchmark/benchmark.h>

#include "game/match/remembered_side.h"
#include "tests/game/match/clubs.h"

using namespace testing_match;

static void PlayMatch(benchmark::State& state) {
  auto home = Clubs::Make(9), away = Clubs::Make(26);
  const RememberedSide fresh_home(*home), fresh_away(*away);
  uint32_t seed = 0;
  for (auto _ : state) {
    Match match(home, away, GameRandom(++seed));
    PlayBothHalves(match);
    fresh_home.PutBack(), fresh_away.PutBack();
  }
}
BENCHMARK(PlayMatch)->Unit(benchmark::kMicrosecond);

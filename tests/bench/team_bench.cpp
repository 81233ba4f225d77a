// How long it takes until a deck of 18 is a side that is ready for kick-off.
#include <benchmark/benchmark.h>

#include "game/team/deck_power.h"
#include "game/team/effects.h"
#include "game/team/line_up.h"
#include "game/team/npc_param_correction.h"
#include "tests/game/team/sides.h"

using namespace testing_team;

namespace {
struct Club {   // a deck of 18, and everybody in it
  TeamData deck;
  OwnedFootballers squad;
  Club() {
    const auto side = MakeSide();
    side->UpdateTeamData(deck);
    for (Player* player : side->MatchPlayers()) {
      auto footballer = std::make_shared<OwnedFootballerData>(
          Footballer(player->m_PcFootballerID, {.level = 20, .passive_skill = player->mPassiveSkill.ID}));
      squad.emplace(footballer->OwnedFootballerInfo(), footballer);
    }
  }
};
}  // namespace

static void ADeckBecomesASide(benchmark::State& state) {
  const Club club;
  int power = 0;
  for (auto _ : state) {
    Team team(RealRules());
    LineUp(team, club.deck, club.squad);
    team.UpdateFieldAndSubUniformNumber();
    team.SetupAll();
    ApplyFieldEffectToPlayers(team, 1);
    ApplyPassiveSkill(team, nullptr);
    team.SetupPosition();
    team.SumTheTotal();
    power = team.mTotalParameter;
  }
  state.counters["power"] = power;
}
BENCHMARK(ADeckBecomesASide)->Unit(benchmark::kMicrosecond);

static void ADeckIsJudged(benchmark::State& state) {
  const Club club;
  int power = 0;
  for (auto _ : state) power = GetPower(*RealRules(), club.deck, club.squad, true).Total();
  state.counters["power"] = power;
}
BENCHMARK(ADeckIsJudged)->Unit(benchmark::kMicrosecond);

static void AClubOfTheComputerGetsItsPower(benchmark::State& state) {
  NpcParamCorrectionData club{.m_clubPower = int(state.range(0))};
  std::ranges::copy(FootballersOf(FootballerPositionType::MF, 10), club.m_footballerID.begin());
  club.m_footballerIDKeeper = FootballersOf(FootballerPositionType::GK, 1)[0];
  for (auto _ : state) {
    NpcParamCorrectionData corrected = club;
    SetNpcParamCorrection(*RealRules(), corrected, 1, 1);
    benchmark::DoNotOptimize(corrected.m_goalKeeperLevel);
  }
}
BENCHMARK(AClubOfTheComputerGetsItsPower)->Arg(4200)->Arg(13400)->Unit(benchmark::kMillisecond);

// How long it takes until a deck of 18 is a side that is ready for kick-off.
#include <benchmark/benchmark.h>

#include "game/team/effects.h"
#include "game/team/npc_param_correction.h"
#include "tests/game/team/sides.h"

using namespace testing_team;

static void ADeckBecomesASide(benchmark::State& state) {
  std::vector<OwnedFootballerData> squad;
  const auto side = MakeSide();
  for (Player* player : side->MatchPlayers())
    squad.push_back(Footballer(player->m_PcFootballerID, {.level = 20, .passive_skill = player->mPassiveSkill.ID}));
  for (auto _ : state) {
    Team team(RealRules());
    team.mFormationID = 1;
    team.mGoalKeeper = std::static_pointer_cast<GoalKeeper>(Player::Make(RealRules(), squad[0]));
    for (int i = 0; i < 10; ++i)
      team.mFieldPlayers[i] = std::static_pointer_cast<FieldPlayer>(Player::Make(RealRules(), squad[1 + i]));
    for (int i = 0; i < 7; ++i) team.mSubPlayers[i] = Player::Make(RealRules(), squad[11 + i]);
    team.SetupRole(6, 1, 10, 11, -1, 5);
    team.UpdateFieldAndSubUniformNumber();
    team.SetupAll();
    ApplyFieldEffectToPlayers(team, 1);
    ApplyPassiveSkill(team, nullptr);
    team.SetupPosition();
    team.SumTheTotal();
    benchmark::DoNotOptimize(team.mTotalParameter);
  }
}
BENCHMARK(ADeckBecomesASide)->Unit(benchmark::kMicrosecond);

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

#include "game/team/npc_param_correction.h"

#include <numeric>

#include <gtest/gtest.h>

#include "tests/game/team/sides.h"

namespace game {

using namespace testing_team;

struct ClubsOfTheComputer : testing::Test {
  static NpcParamCorrectionData Corrected(int power, int seed = 3) {
    using enum FootballerPositionType;
    NpcParamCorrectionData club{.m_clubPower = power};
    std::ranges::copy(FootballersOf(MF, 10), club.m_footballerID.begin());
    club.m_footballerIDKeeper = FootballersOf(GK, 1)[0];
    SetNpcParamCorrection(*RealRules(), club, 1, seed);
    return club;
  }
  // As the footballers then play.
  static std::vector<int> Abilities(const NpcParamCorrectionData& club) {
    std::vector<int> abilities;
    auto add = [&](Player&& player, int id, int slot) {
      player.SetNPCParameter(*RealRules()->pc_footballers.Find(id), club, slot);
      for (auto& ability : player.mParameters) abilities.push_back(ability.value);
    };
    for (int slot = 0; slot < 10; ++slot) add(FieldPlayer(RealRules()), club.m_footballerID[slot], slot);
    add(GoalKeeper(RealRules()), club.m_footballerIDKeeper, -1);
    return abilities;
  }
};

TEST_F(ClubsOfTheComputer, AreExactlyAsStrongAsTheyShallBe) {
  for (int power : {4200, 7000, 9001, 12345, 15000}) {
    const auto abilities = Abilities(Corrected(power));
    EXPECT_EQ(std::accumulate(abilities.begin(), abilities.end(), 0), power);
    EXPECT_GE(std::ranges::min(abilities), 1) << power;
    EXPECT_LE(std::ranges::max(abilities), 200) << power;
  }
  EXPECT_EQ(Abilities(Corrected(9001)), Abilities(Corrected(9001))) << "the same for everybody";
  EXPECT_NE(Abilities(Corrected(9001)), Abilities(Corrected(9001, 4)));
}

TEST_F(ClubsOfTheComputer, StayAsTheyAreWithoutAPower) {
  const auto usual = Abilities(NpcParamCorrectionData(Corrected(0)));
  EXPECT_EQ(Abilities(Corrected(-1)), usual);
  EXPECT_GT(std::accumulate(usual.begin(), usual.end(), 0), 4000);
}

}  // namespace game

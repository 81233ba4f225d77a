/*
 * Checks how a footballer's free ability points are shared out, against real tables. Each test
 * makes an owned footballer with some unspent points, asks PlayerAbilityAllocator for a proposal
 * and looks at its sum or its slots. A proposal holds points to add and leaves the footballer as
 * he was.
 */
#include "game/models/player_ability_allocator.h"

#include <numeric>

#include "tests/support/real_tables.h"

namespace game {

struct FreePoints : testing::Test {
  void SetUp() override {
    testing_support::SetUpTables({"game_constants", "pc_footballers", "footballer_levels", "limit_breaks", "rarities",
                                  "ability_allocations"});
  }
  static OwnedFootballerData Make(int footballer_id, int points) {
    OwnedFootballerData footballer(900, 7, OwnedFootballerType::Pc, footballer_id);
    footballer.level = 10;
    footballer.ability_bonus_point = points;
    footballer.AfterSetup();
    return footballer;
  }
  static AbilityArray Proposed(const OwnedFootballerData& footballer, bool to_max_level = false) {
    // Having no proposal becomes a sum of -1, which can't pass for the proposal of zero points
    // that the cap test expects.
    return PlayerAbilityAllocator::CalcAbilityAllocation(&footballer, to_max_level).value_or(AbilityArray{-1});
  }
  static int Sum(const AbilityArray& points) { return std::accumulate(points.begin(), points.end(), 0); }
};

TEST_F(FreePoints, GoWhereHisPlaceAsksForThem) {
  const OwnedFootballerData striker = Make(1, 12), keeper = Make(14, 12);
  EXPECT_EQ(Sum(Proposed(striker)), 12);
  EXPECT_EQ(Proposed(striker), Proposed(striker));
  const AbilityArray goal = Proposed(keeper);
  // Taking the first twelve slots from the sum leaves slots 12 and up; with slot 10 added back
  // they hold all 12 points, so none went to slots 0 to 9 or 11.
  EXPECT_EQ(goal[10] + Sum(goal) - std::accumulate(goal.begin(), goal.begin() + 12, 0), 12) << "toughness, and keepers' own";
  EXPECT_EQ(PlayerAbilityAllocator::CalcAbilityAllocation(nullptr, true), std::nullopt);
  const OwnedFootballerData done = Make(1, 0);
  EXPECT_EQ(PlayerAbilityAllocator::CalcAbilityAllocation(&done, false), std::nullopt);
  EXPECT_EQ(Sum(Proposed(done, true)), done.GetMaxAllocatableAbility());
}

// Who allocates one after the other, ends with the same as who allocates all at once.
TEST_F(FreePoints, DontDependOnWhenTheyAreAllocated) {
  const AbilityArray at_once = Proposed(Make(1, 20));
  OwnedFootballerData striker = Make(1, 20);
  for (; striker.ability_bonus_point > 0; --striker.ability_bonus_point) {
    OwnedFootballerData next = striker;
    // One point per round, whatever is left: the striker's own count runs from 20 down to 1 and
    // just drives the loop, while the copy carries the points given so far.
    next.ability_bonus_point = 1;
    const AbilityArray one = Proposed(next);
    striker.ability_finish += one[0], striker.ability_heading += one[1], striker.ability_control += one[2];
    striker.ability_assist += one[3], striker.ability_vision += one[4], striker.ability_deffense += one[5];
    striker.ability_tackle += one[6], striker.ability_kick_power += one[7], striker.ability_kick_accuracy += one[8];
    striker.ability_speed += one[9], striker.ability_toughness += one[10], striker.ability_stamina += one[11];
  }
  EXPECT_EQ(striker.GetAbilityArray(), at_once);
}

TEST_F(FreePoints, StopAtTheCap) {
  OwnedFootballerData striker = Make(1, 5);
  const int cap = striker.commonData->GetRarityData()->ability_cap;
  // Assigning through the base replaces the ability columns alone and keeps the five free points,
  // so there is still a proposal, with nothing to add.
  static_cast<AbilityColumns&>(striker) = {cap, cap, cap, cap, cap, cap, cap, cap, cap, cap, cap, cap, cap, cap, cap, cap, cap};
  EXPECT_EQ(Sum(Proposed(striker)), 0);
}

}  // namespace game

/*
 * Checks that each ability is the sum of a footballer's stored points and what his level gives,
 * using a stand-alone type with the expected members.
 */
#include "engine/core/fields.h"
#include "game/models/dynamic_footballer_data.h"

#include <gtest/gtest.h>

namespace game {

// Ability n holds n points and gives 100 * n by level, so its sum is 101 * n and shows which
// ability it came from.
#define ABILITY(field, Name, n) \
  int ability_##field = n;      \
  int Ability##Name() const { return 100 * n; }
struct Striker {
  ABILITY(kick_power, KickPower, 1)
  ABILITY(kick_accuracy, KickAccuracy, 2)
  ABILITY(heading, Heading, 3)
  ABILITY(speed, Speed, 4)
  ABILITY(toughness, Toughness, 5)
  ABILITY(finish, Finish, 6)
  ABILITY(assist, Assist, 7)
  ABILITY(control, Control, 8)
  ABILITY(vision, Vision, 9)
  ABILITY(tackle, Tackle, 10)
  ABILITY(deffense, Deffense, 11)
  ABILITY(stamina, Stamina, 12)
  ABILITY(jump, Jump, 13)
  ABILITY(saving, Saving, 14)
  ABILITY(positioning, Positioning, 15)
  ABILITY(reaction, Reaction, 16)
  ABILITY(coaching, Coaching, 17)
};

TEST(Abilities, AreTheAllocatedPointsAndWhatTheLevelGives) {
  const Striker striker;
  DynamicFootballerData abilities(&striker);
  // A null footballer must leave the values from the constructor as they are.
  abilities.Setup(static_cast<const Striker*>(nullptr));
  EXPECT_EQ(abilities.kick_power, 101);
  EXPECT_EQ(abilities.defense, 1111);
  EXPECT_EQ(abilities.coarching, 1717);
  int sum = 0;
  for (auto& field : engine::FieldsOf<DynamicFootballerData>()) sum += *static_cast<const int*>(field.In(&abilities));
  // 1 to 17 add up to 153, times 101 is 15453; a field left out would lower it.
  EXPECT_EQ(sum, 101 * 17 * 18 / 2) << abilities.ToString();
}

}  // namespace game

/*
 * Checks how fixed values are tied to enumerators: a Carried specialisation holds the list for one
 * attribute and one enumeration, and the getters look the enumerator up there.
 */
#include "game/save/edition.h"

#include <gtest/gtest.h>

namespace game {

enum class Side { Left, Right };
// Side::Right has no entry in this list, which is why GetLabel throws for it below.
template <> struct Carried<LabelAttribute, Side> {
  static inline const Listed<LabelAttribute, Side> list{{Side::Left, {{"left"}}}};
};
template <> struct Carried<LabelArrayAttribute, Side> {
  static inline const Listed<LabelArrayAttribute, Side> list{{Side::Right, {{{"right", "east"}}}}};
};

TEST(Enumerations, CarryLabels) {
  EXPECT_EQ(LabelAttributeExtensions::GetLabel(Side::Left), "left");
  EXPECT_THROW(LabelAttributeExtensions::GetLabel(Side::Right), std::out_of_range);
  EXPECT_EQ(LabelArrayAttributeBase::Get<LabelArrayAttribute>(Side::Right).size(), 2u);
}
TEST(Enumerations, CarryFixedValues) {
  using enum Network::PUBLISHER;
  EXPECT_EQ(GetStringValue(ORBELA), "orBela");
  // A missing value is nullopt for GetStringValue and GetUuid, whereas GetTestAnimName throws, as
  // GetLabel does.
  EXPECT_EQ(GetStringValue(MAX), std::nullopt);
  EXPECT_EQ(GetUuid(QUILL), std::nullopt) << "of another kind";
  EXPECT_THROW(GetTestAnimName(QUILL), std::out_of_range);
}

}  // namespace game

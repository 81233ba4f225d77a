#include "game/save/edition.h"

#include <gtest/gtest.h>

namespace game {

TEST(Enumerations, CarryFixedValues) {
  using enum Network::PUBLISHER;
  EXPECT_EQ(GetStringValue(ORBELA), "orBela");
  EXPECT_EQ(GetStringValue(MAX), std::nullopt);
  EXPECT_EQ(GetUuid(QUILL), std::nullopt) << "of another kind";
  EXPECT_THROW(GetTestAnimName(QUILL), std::out_of_range);
}

}  // namespace game

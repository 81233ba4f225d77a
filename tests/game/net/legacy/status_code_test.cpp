#include "game/net/legacy/status_code.h"

#include <gtest/gtest.h>

namespace game::Network {

TEST(StatusCodes, ThatNobodyKnowsAreUnknownErrors) {
  for (int known : {-1, 0, 7, 139, 317, 10000, 11101, 13305, 24002, 26000})
    EXPECT_EQ(StatusCodeUtil::Change(known), known);
  for (int unknown : {-2, 134, 201, 318, 9999, 10001, 13306, 24003, 25999, 26001})
    EXPECT_EQ(StatusCodeUtil::Change(unknown), 1) << unknown;
}

}  // namespace game::Network

#include "game/net/result_code.h"

#include <gtest/gtest.h>

namespace game {

TEST(ResultCodes, AreFoundInTheTextOfAFailedCall) {
  const std::pair<const char*, int> cases[] = {
      {"KWT_SESSION_ERROR: signed in elsewhere", 3},
      {"KWT_BIG_PVP_MATCH_OUT_OF_PERIOD: too late", 3004},
      {"KWT_PVP_ENTRY_ALREADY_ENTRIED_MULTIPLE: twice", 308},
      {"KWT_PVP_ENTRY_ALREADY_ENTRIED: again", 301},
      {"rpc failed with KWT_NG_WORD: KWT_MAINTENANCE: x", 1001},
      {"KWT_SESSION_ERROR", 9999},
      {"connection reset: by peer", 9999},
      {"KWT_SUCCESS: odd", 9999},
      {"", 9999},
  };
  for (auto& [detail, code] : cases) EXPECT_EQ(static_cast<int>(NamedResult(detail)), code) << detail;
}

TEST(ResultCodes, HaveTheServersNames) {
  EXPECT_EQ(ResultName(ResultCode::ZqbridgeMfaRequierdErr), "ZQBRIDGE_MFA_REQUIERD_ERR");
  EXPECT_EQ(ResultName(ResultCode{2}), "2");
}

}  // namespace game

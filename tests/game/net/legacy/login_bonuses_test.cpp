#include "game/net/legacy/requests/login_bonuses.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

namespace game {

static LoginBonusParts Told(const char* reply) { return LoginBonusParts::Read(engine::Json::parse(reply)); }

TEST(OlderLoginBonuses, AreWholeOrNotThereAtAll) {
  const auto none = Told(R"({"login_bonuses": null})");
  EXPECT_FALSE(none.mTodayFirstPlay);
  EXPECT_FALSE(none.mNormal);

  const auto second = Told(R"({"login_bonuses": {"login_bonus_five_days": [], "get_login_bonus_day": 2}})");
  EXPECT_TRUE(second.mTodayFirstPlay);
  ASSERT_TRUE(second.mNormal);
  EXPECT_EQ(second.mNormal->get_login_bonus_day, 2);

  EXPECT_FALSE(Told(R"({"login_bonuses": {"login_bonus_five_days": []}})").mNormal) << "which day?";
  EXPECT_FALSE(Told(R"({"login_bonuses": {"login_bonus_five_days": [{"login_bonus_items": []}], "get_login_bonus_day": 1}})")
                   .mNormal);
}

TEST(OlderLoginBonuses, OfOneKindDoNotDependOnTheOthers) {
  const auto all = Told(R"({"login_specials": 7, "login_comebacks": {"present_reason_id": 16, "login_comeback_items":
      [{"target_type": 2, "target_value": 105, "cnt": 5}]}, "login_continues": [{"continue_day": 3, "login_continue_items": null}]})");
  EXPECT_FALSE(all.mSpecial);
  ASSERT_TRUE(all.mComeback);
  EXPECT_EQ(all.mComeback->login_comeback_items.at(0).target_value, 105);
  ASSERT_TRUE(all.mContinue);
  EXPECT_EQ(all.mContinue->at(0).continue_day, 3);
}

}  // namespace game
